// The farm's first morning: a meadow in bloom with its house, its animals and the farmer.
import { CircleGeometry, Color, Group, InstancedMesh, Matrix4, Mesh, MeshLambertMaterial, type Scene } from 'three';
import { AnimatedModel } from '../../base/models';
import { seededRandom } from '../../level/random';

const meadowRadius = 110;
const patchColors = ['#93c654', '#84b94a', '#9acb5c'];
const patchCount = 90;

/** What stands there: the model, its place, its size as a part of the drawn one, and how far it is turned. */
const things: readonly [key: string, x: number, z: number, scale: number, turn: number][] = [
  ['bi_farmer-woman', 0, 0.6, 1, 0.1],
  ['bi_cow', 1.9, -0.5, 0.85, -0.7],
  ['bi_hen', -1.2, 1.2, 0.8, 0.9],
  ['bi_hen', -1.9, 0.4, 0.75, 2.4],
  ['bi_sheepdog', -0.9, -0.5, 0.8, 0.5],
  ['bi_farmhouse', -2.6, -7, 1.6, Math.PI + 0.2],
  ['bi_windmill', 9.6, -15, 1.7, Math.PI - 0.4],
  ['bi_apple-tree', 1.9, -7.4, 1.7, 0],
  ['bi_apple-tree', -7.6, -6, 1.8, 2],
  ['tree_oak', 3.8, -14, 1.8, 1],
  ['tree_default', -9.5, -10, 2.4, 0],
  ['tree_pineRoundA', 10.4, -8, 1.8, 0],
  ['plant_bushDetailed', 3.9, -3.2, 0.9, 0],
  ['flower_redA', 2.9, 1.3, 0.8, 0],
  ['flower_yellowA', -3, 1.6, 0.8, 1],
  ['flower_purpleA', -3.3, -1.6, 0.8, 2],
  ['crops_dirtDoubleRow', 4.6, -1.4, 1.5, 0],
  ['crops_cornStageD', 4.6, -1.4, 1.5, 0],
  ['crops_dirtDoubleRow', 6.1, -1.4, 1.5, 0],
  ['crops_cornStageD', 6.1, -1.4, 1.5, 0],
];

/** Adds the meadow with all that lives there to the scene, and gives what moves. */
export function addMeadow(scene: Scene): AnimatedModel[] {
  const ground = new Mesh(
    new CircleGeometry(meadowRadius, 48).rotateX(-Math.PI / 2),
    new MeshLambertMaterial({ color: '#8cbf4f' }),
  );
  ground.receiveShadow = true;
  scene.add(ground, patches());
  return things.map(([key, x, z, scale, turn]) => {
    const model = new AnimatedModel(key);
    model.play('idle');
    if (!model.current) model.play('*');
    const holder = new Group();
    holder.add(model.root);
    holder.position.set(x, 0, z);
    holder.scale.setScalar(scale);
    holder.rotation.y = turn;
    scene.add(holder);
    return model;
  });
}

/** Lighter and darker grass. */
function patches(): InstancedMesh {
  const random = seededRandom(1);
  // They overlap at one height: without a depth of its own, the later patch simply covers the earlier.
  const material = new MeshLambertMaterial({ depthWrite: false });
  const grass = new InstancedMesh(new CircleGeometry(2.6, 9).rotateX(-Math.PI / 2), material, patchCount);
  grass.receiveShadow = true;
  const place = new Matrix4();
  const color = new Color();
  for (let i = 0; i < patchCount; i++) {
    const angle = random() * Math.PI * 2;
    const distance = Math.sqrt(random()) * 42;
    const size = 0.7 + random() * 0.6;
    place.makeScale(size, size, size).setPosition(Math.sin(angle) * distance, 0.01, Math.cos(angle) * distance);
    grass.setMatrixAt(i, place);
    grass.setColorAt(i, color.set(patchColors[i % patchColors.length] ?? 'white'));
  }
  return grass;
}
