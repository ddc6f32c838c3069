// Arithmetic with animals: an app for small children, in which numbers are groups of animal pictures.
import { Group, Vector3 } from 'three';
import type { GameRoom } from '../module';

export const createModule: GameRoom['createModule'] = () => ({
  root: new Group(),
  focus: new Vector3(),
  viewH: 10,
  ownsBack: true,
  idle: () => {},
  begin: () => {},
  update: () => {},
  updateVisual: () => {},
  dispose: () => {},
});
