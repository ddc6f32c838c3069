// What stands around the farmhouse: its mailbox, and in December a snowman with presents.
import { Group } from 'three';
import { farmhousePos } from '../../core/ground/places';
import { farmScene } from '../../core/stage';
import { makeArtModel } from '../models/artModels';
import { bakeStatic } from '../models/baking';
import { modelInstance } from '../models/packs';

const december = 11;

export function buildDecorations(): void {
  const { x, z } = farmhousePos;
  const mailbox = makeArtModel('bi_mailbox', 0.9, { byH: true });
  if (mailbox) {
    mailbox.position.set(x + 1.5, 0, z + 1.6);
    farmScene.add(mailbox);
  }
  if (new Date().getMonth() === december) farmScene.add(snowman(x, z));
}

function snowman(x: number, z: number): Group {
  const group = new Group();
  const place = (name: string, size: number, placeX: number, placeZ: number): void => {
    const model = modelInstance('hk', name, size);
    model.position.set(placeX, 0, placeZ);
    group.add(model);
  };
  place('snowman', 1.2, x - 2, z + 2);
  for (let k = 0; k < 3; k++) place('present', 0.4, x - 1.2 + 0.4 * k, z + 2.4);
  bakeStatic(group);
  return group;
}
