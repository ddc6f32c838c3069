// The people of the farm: each is a record, and a figure that shows it.
import { Group } from 'three';
import { releaseTree } from '../../../base/shared';
import { frameClock } from '../../core/clock';
import type { BagItem } from '../../core/save/state';
import { farmScene } from '../../core/stage';
import { strawColour } from '../models/strawHat';
import type { SkinKey } from './characterFiles';
import { type Figure, keepStep, makeFigure, makeVillager, setMoving } from './figures';
import { poseInTurns, poseStep } from './poses';

export interface FarmCharacter extends Figure {
  /** Its place is the character's place. */
  o: Group;
  /** What it carries on its back. */
  stack: Group;
  bag: BagItem[];
  moving: boolean;
  setMoving(on: boolean): void;
}

/** Somebody in one of the clothes, standing at the world's origin. */
export function makeCharacter(skin: SkinKey, hat: string | null = null): FarmCharacter {
  return embody(makeFigure(skin, hat));
}

/** A villager by the name of the model; the farmer with a hat when there is none, and for her own name. */
export function makeNpc(skin?: string, hat = strawColour): FarmCharacter {
  return embody(makeNpcFigure(skin, hat));
}

export function makeNpcFigure(skin?: string, hat = strawColour): Figure {
  return (skin && skin !== 'lunavi' && makeVillager(skin)) || makeFigure('farmer', hat);
}

/** Gives a character another body; all else about it stays as it is. */
export function changeFigure(character: FarmCharacter, figure: Figure): void {
  character.o.remove(character.figure);
  releaseTree(character.figure);
  Object.assign(character, figure, { moving: false });
  assemble(character);
}

function assemble({ o, figure, stack, size }: FarmCharacter): void {
  stack.position.set(0, 0.85, -0.38).multiplyScalar(size);
  o.add(figure, stack);
  poseInTurns(o);
}

/** The step of every frame: breathing, walking, and the sway of what is carried. */
export function tickCharacter(character: FarmCharacter, dt: number): void {
  const { o, mixer, moving, figure, stack } = character;
  const step = poseStep(o, dt);
  if (!step) return;
  if (mixer) {
    keepStep(character, o.position, step);
    mixer.update(step);
  } else figure.position.y = moving ? 0.1 * Math.abs(Math.sin(14 * frameClock.time)) : 0;
  stack.rotation.z = moving ? 0.04 * Math.sin(10 * frameClock.time) : 0;
}

function embody(figure: Figure): FarmCharacter {
  const character: FarmCharacter = {
    ...figure,
    o: new Group(),
    stack: new Group(),
    bag: [],
    moving: false,
    setMoving(on) {
      setMoving(this, on);
    },
  };
  assemble(character);
  farmScene.add(character.o);
  return character;
}
