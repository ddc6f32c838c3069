// The figures of the enemies, with the movements that are recorded of them.
import { type AnimationMixer, Group, MeshStandardMaterial, type Object3D, SkinnedMesh, Vector3 } from 'three';
import { boxAnimals } from '../world/life/boxAnimals';
import { makeBoxFigure } from '../world/life/boxFigures';
import type { SkinKey } from '../world/life/characterFiles';
import { makeFigure, putOnHead } from '../world/life/figures';
import { critterModels } from '../world/models/animalKinds';
import { hasArtModel, makeArtModel } from '../world/models/artModels';
import { addBox, paintedMaterial } from '../world/models/boxes';
import { type Crowd, type Move, recordCrowd } from './crowds';
import type { FoeKind } from './foes';
import { type Headgear, makeHeadgear } from './headgear';

/**
 * Each enemy figure is built once, from bones, a model or plain boxes, put through its movements
 * and kept as a crowd that can be drawn many times. crowdOf is the way in: it picks a recorder by
 * kind and look, and runs it only if its crowd isn't known yet. The recorder hands recordCrowd a
 * figure and its moves, whose order counts, because showInCrowd picks a move by its place in that
 * list.
 */
const steps = 10;
/**
 * An even number, so that the lowest point of the blow, at part 0.5, is itself one of the recorded
 * poses.
 */
const blows = 6;
const orcaSize = 1.8;
const wingOpacity = 0.6;

/** Hungry animals, as far as there are models of them; without any, the first three are drawn with boxes. */
const beasts = ['fox', 'raccoon', 'boar', 'wolf', 'hyena', 'coyote'];
const boxBeasts = 3;

/** They still wear what they worked in. */
const nightFarmers: readonly { readonly clothes: SkinKey; readonly headgear: Headgear }[] = [
  { clothes: 'zA', headgear: 'bucket' },
  { clothes: 'zC', headgear: 'cone' },
  { clothes: 'zA', headgear: 'pan' },
  { clothes: 'zC', headgear: 'pumpkin' },
];
/** A little taller than whoever works here. */
const zombieSize = 1.12;

/** How the arms hang at rest, of one who stands as his bones were made, and how he holds them out before him. */
const armAtRest = { x: 0.67, y: -0.74 };
/**
 * Height for each 1 forward: 0.8 points the arms nearly 40 degrees up, -0.7 about 35 degrees down.
 */
const armHeight = { walk: 0.05, raised: 0.8, down: -0.7 };

/** What each kind's figures are recorded by, and the crowds of those that were. */
const recorders = new Map<FoeKind, readonly (() => Crowd)[]>();
/**
 * The key is the recorder function itself. recordersOf makes new functions at each call, so its
 * list has to be kept in `recorders`, or the same figure would be recorded again.
 */
const crowds = new Map<() => Crowd, Crowd>();

/** The crowd of all that look like that; recorded when the first of them comes. */
export function crowdOf(kind: FoeKind, look: number): Crowd {
  let known = recorders.get(kind);
  if (!known) {
    known = recordersOf(kind);
    recorders.set(kind, known);
  }
  // The looks go round: with four night farmers, look 5 gives number 1, the one with the cone.
  const record = known[look % known.length] ?? recordRat;
  let crowd = crowds.get(record);
  if (!crowd) {
    crowd = record();
    crowds.set(record, crowd);
  }
  return crowd;
}

/**
 * Only those recorded so far; asking for them records nothing.
 */
export function knownCrowds(): Iterable<Crowd> {
  return crowds.values();
}

function recordersOf(kind: FoeKind): (() => Crowd)[] {
  switch (kind) {
    case 'zumbi':
      return nightFarmers.map(
        ({ clothes, headgear }) =>
          () =>
            recordZombie(clothes, headgear),
      );
    case 'rato':
      return [recordRat];
    case 'gafanhoto':
      return [recordLocust];
    case 'bicho': {
      // Asked once, when the first of them comes; the list then stays as it is.
      const known = beasts.filter(name => hasArtModel(critterModels[name]?.model ?? ''));
      return (known.length > 0 ? known : beasts.slice(0, boxBeasts)).map(name => () => recordBeast(name));
    }
    case 'orca':
      return [recordOrca];
  }
}

/** He walks as everybody does, but with his arms held out, and swaying. */
function recordZombie(clothes: SkinKey, headgear: Headgear): Crowd {
  const zombie = makeFigure(clothes, null);
  const { figure, mixer, run, idle } = zombie;
  putOnHead(zombie, makeHeadgear(headgear));
  figure.scale.setScalar(zombieSize);
  // Without both clips he is recorded once as he stands, in flat colours, since none of his parts
  // wears the material given here.
  if (!mixer || !run || !idle) return recordCrowd(figure, [still], paintedMaterial());
  // Sets the clips' weights and times by hand; an update by 0 seconds then puts the bones there
  // without moving time on.
  const play = (walk: number, part: number): void => {
    run.setEffectiveWeight(walk);
    idle.setEffectiveWeight(1 - walk);
    run.time = part * run.getClip().duration;
    idle.time = 0;
    mixer.update(0);
  };
  const walk: Move = {
    poses: steps,
    pose(part) {
      play(1, part);
      const sway = Math.sin(2 * Math.PI * part);
      // After the clips, so that whatever they do with the arms is replaced. At part 0.25 the left
      // arm is at 0.17, the right at -0.07.
      holdArms(figure, armHeight.walk + 0.12 * sway, armHeight.walk - 0.12 * sway);
      figure.getObjectByName('head')?.rotateZ(0.22 * sway);
    },
  };
  const strike: Move = {
    poses: blows,
    pose(part) {
      play(0, part);
      // From 0.8 at part 0 down to -0.7 at 0.5 and up again, so the round closes without a jump.
      const height = armHeight.down + (armHeight.raised - armHeight.down) * (0.5 + 0.5 * Math.cos(2 * Math.PI * part));
      holdArms(figure, height, height);
    },
  };
  return recordCrowd(figure, [walk, strike], clothesOf(figure) ?? paintedMaterial());
}

/**
 * Turns each arm from its rest direction to the one ahead and straightens the elbow. Both turns
 * are set outright, so nothing adds up from pose to pose. The directions must have length 1 for
 * setFromUnitVectors.
 */
function holdArms(figure: Object3D, left: number, right: number): void {
  for (const [side, height] of [
    ['Left', left],
    ['Right', right],
  ] as const) {
    const out = side === 'Left' ? 1 : -1;
    const rest = new Vector3(out * armAtRest.x, armAtRest.y, 0).normalize();
    const ahead = new Vector3(out * 0.12, height, 1).normalize();
    figure.getObjectByName(`arm${side}`)?.quaternion.setFromUnitVectors(rest, ahead);
    figure.getObjectByName(`elbow${side}`)?.quaternion.identity();
  }
}

/**
 * The first skinned part's material itself, not a copy: recordCrowd compares by identity to tell
 * which parts show the picture.
 */
function clothesOf(figure: Object3D): MeshStandardMaterial | undefined {
  let clothes: MeshStandardMaterial | undefined;
  figure.traverse(part => {
    if (part instanceof SkinnedMesh && part.material instanceof MeshStandardMaterial) clothes ??= part.material;
  });
  return clothes;
}

const still: Move = { poses: 1, pose() {} };

function recordRat(): Crowd {
  const rat = new Group();
  const pink = '#f2a7b6';
  addBox(0.5, 0.32, 0.75, '#7a7a82', 0, 0.2, 0, rat);
  addBox(0.36, 0.3, 0.34, '#8a8a92', 0, 0.3, 0.42, rat);
  for (const side of [-1, 1]) {
    addBox(0.14, 0.14, 0.05, pink, side * 0.12, 0.5, 0.4, rat);
    addBox(0.06, 0.06, 0.04, '#111111', side * 0.08, 0.36, 0.6, rat);
    for (const z of [-0.22, 0.26]) addBox(0.12, 0.06, 0.16, pink, side * 0.2, 0.03, z, rat);
  }
  addBox(0.1, 0.08, 0.08, pink, 0, 0.26, 0.61, rat);
  // Its last meal goes along.
  addBox(0.2, 0.18, 0.46, '#ffd84a', 0, 0.44, -0.06, rat).rotation.y = 0.5;
  addBox(0.26, 0.08, 0.2, '#5aa02a', -0.13, 0.42, -0.28, rat).rotation.y = 0.5;
  const tail = new Group();
  tail.position.set(0, 0.15, -0.32);
  addBox(0.05, 0.05, 0.6, pink, 0, 0, -0.3, tail);
  rat.add(tail);
  const run: Move = {
    poses: 4,
    // Four poses suffice: they catch the tail at 0, 0.5, 0 and -0.5, and the drawing blends
    // between them.
    pose(part) {
      tail.rotation.y = 0.5 * Math.sin(2 * Math.PI * part);
    },
  };
  return recordCrowd(rat, [run], paintedMaterial());
}

function recordLocust(): Crowd {
  const locust = new Group();
  addBox(0.24, 0.2, 0.6, '#6ab83a', 0, 0.35, 0, locust);
  addBox(0.2, 0.2, 0.2, '#5aa02a', 0, 0.4, 0.35, locust);
  for (const side of [-1, 1]) addBox(0.04, 0.3, 0.04, '#4a8a2a', side * 0.14, 0.15, -0.2, locust);
  // The wings come after all other boxes, because seeThrough counts from the end. Each box starts
  // at its group's middle, so that the wing turns about its root.
  const wings = [-1, 1].map(side => {
    const wing = new Group();
    wing.position.set(0, 0.5, -0.05);
    addBox(0.5, 0.02, 0.25, '#e8f8d0', side * 0.25, 0, 0, wing);
    locust.add(wing);
    return { wing, side };
  });
  const fly: Move = {
    poses: 4,
    pose(part) {
      for (const { wing, side } of wings) wing.rotation.z = side * 0.7 * Math.sin(2 * Math.PI * part);
    },
  };
  const crowd = recordCrowd(locust, [fly], paintedMaterial());
  seeThrough(crowd, wings.length);
  return crowd;
}

/** The last of its boxes let the light through. */
function seeThrough({ mesh }: Crowd, boxes: number): void {
  const colours = mesh.geometry.getAttribute('color');
  const cornersOfBox = 24;
  // A box has 6 sides with 4 corners each, so two wings are the last 48 corners.
  for (let i = colours.count - boxes * cornersOfBox; i < colours.count; i++) colours.setW(i, wingOpacity);
  // This material is the crowd's own clone, so other crowds stay solid.
  mesh.material.transparent = true;
}

function recordBeast(name: string): Crowd {
  const { model = '', size = 1 } = critterModels[name] ?? {};
  return (
    recordModel(model, size) ?? recordCrowd(makeBoxFigure(boxAnimals[name] ?? []).group, [still], paintedMaterial())
  );
}

function recordOrca(): Crowd {
  const known = recordModel('qk_orca', orcaSize);
  if (known) return known;
  const back = new Group();
  addBox(0.5, 0.3, 1.4, '#3a4a5a', 0, 0, 0, back);
  return recordCrowd(back, [still], paintedMaterial());
}

/** An animal as its first clip moves it; null when the build lacks the model. */
function recordModel(name: string, size: number): Crowd | null {
  const animal = makeArtModel(name, size, { flip: false });
  if (!animal) return null;
  const mixer: AnimationMixer | undefined = animal.userData.mixer;
  const act = animal.userData.act;
  const move: Move = {
    poses: mixer ? steps : 1,
    pose(part) {
      if (!mixer) return;
      // The last pose is at part 0.9, as recordCrowd closes the round with the first one again.
      act.time = part * act.getClip().duration;
      mixer.update(0);
    },
  };
  return recordCrowd(animal, [move], paintedMaterial());
}
