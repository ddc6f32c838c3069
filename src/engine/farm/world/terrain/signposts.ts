// The wooden signs with the names of the zones.
import { Group, Mesh, MeshBasicMaterial, PlaneGeometry } from 'three';
import { hitsFootprint } from '../../core/ground/footprints';
import type { Point } from '../../core/math';
import { farmState } from '../../core/save/state';
import { farmScene } from '../../core/stage';
import { bakeStatic } from '../models/baking';
import { addBox } from '../models/boxes';
import { emojiTexture } from '../models/signs';
import type { Zone } from './zone';
import { isOwned } from './zones';

const postColour = '#7a4a22';
const boardColour = '#b8743a';

/** Puts up the sign of a bought zone, unless a building stands in its place. */
export function zoneSignpost(zone: Zone): void {
  const isStart = zone.i === 0 && zone.j === 0;
  if (isStart || zone.signDone || !isOwned(zone)) return;
  zone.signDone = true;
  const { x, z } = signPlace(zone);
  if (hitsFootprint(x, z, 0.4)) return;
  const sign = new Group();
  addBox(0.1, 1, 0.1, postColour, 0, 0.5, -0.06, sign);
  const board = new Group();
  addBox(1.3, 0.42, 0.08, boardColour, 0, 0, 0, board);
  addBox(1.38, 0.06, 0.1, postColour, 0, 0.22, 0, board);
  board.add(makeNamePlate(farmState.signs?.[zone.key] ?? zone.name));
  board.position.y = 1.05;
  // It lies back, for it is read from above.
  board.rotation.x = -0.7;
  sign.add(board);
  sign.position.set(x, 0, z);
  bakeStatic(sign);
  farmScene.add(sign);
  zone.objs.push(sign);
}

function makeNamePlate(name: string): Mesh {
  const material = new MeshBasicMaterial({ map: emojiTexture(name), transparent: true });
  const plate = new Mesh(new PlaneGeometry(1.06, 0.4), material);
  plate.position.z = 0.05;
  return plate;
}

/** On the beach of an island; elsewhere beside the beginning of the road, or in the corner of the zone. */
function signPlace({ x, z, w, d, road, road2, island, rect }: Zone): Point {
  if (island && !rect) return { x, z: z - 4.2 };
  const way = road ?? road2;
  if (!way) return { x: x - w / 2 + 1.2, z: z - d / 2 + 1.2 };
  if (way.w > way.d) return { x: way.x - way.w / 2 + 1.5, z: way.z + way.d / 2 + 0.6 };
  return { x: way.x + way.w / 2 + 0.6, z: way.z - way.d / 2 + 1.5 };
}
