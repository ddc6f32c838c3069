// The lanternfish: a dark shape whose lure looks like one of the lights that the player collects.
import {
  type BufferGeometry,
  ConeGeometry,
  Group,
  MathUtils,
  Mesh,
  MeshBasicMaterial,
  type Object3D,
  QuadraticBezierCurve3,
  SphereGeometry,
  TubeGeometry,
  Vector3,
} from 'three';
import { mergeGeometries } from 'three/examples/jsm/utils/BufferGeometryUtils.js';
import { AnimatedModel, hasModel } from '../base/models';
import type { EntityDef } from '../level/definition';
import { numberOf } from '../level/values';
import { paintedToonMaterial } from '../scene/voxels';
import { Entity } from './entity';
import { glow, painted, sharedLook } from './looks';

const modelKey = 'lightFish';

/** Where the lure hangs on a fish without an antenna to hang from. */
const lureHome = new Vector3(0, 1.4, 1.8);

export class Lanternfish extends Entity {
  readonly model = new AnimatedModel(modelKey);
  readonly home: Vector3;
  readonly at: Vector3;
  /** Radians about the vertical. */
  heading: number;
  /** Seconds that the player has spent too near. */
  danger = 0;
  alert = false;
  attacking = false;
  private readonly lure = sharedLook('lure', buildLure);
  private readonly antenna: Object3D | undefined;

  constructor(def: EntityDef) {
    super(def);
    this.home = new Vector3(...this.pos);
    this.at = this.home.clone();
    this.heading = MathUtils.degToRad(numberOf(def, 'rot', 0));
    const body = hasModel(modelKey) ? this.model.root : sharedLook('lanternfish', buildBody);
    this.antenna = findAntenna(body);
    this.lure.position.copy(lureHome);
    this.obj.add(body, this.lure);
    this.model.play('Idle');
    this.place();
  }

  override center(out: Vector3): Vector3 {
    return out.copy(this.at);
  }

  /** Moves what is seen to where the fish is. */
  place(): void {
    this.obj.position.copy(this.at);
    this.obj.rotation.y = this.heading;
  }

  /** Where the lure is in the world. */
  lureWorld(out: Vector3): Vector3 {
    return this.lure.getWorldPosition(out);
  }

  setAlert(on: boolean): void {
    this.alert = on;
    if (!this.attacking) this.model.play(on ? 'attacking' : 'Idle');
  }

  override update(dt: number, camYaw: number): void {
    super.update(dt, camYaw);
    this.model.update(dt);
    if (this.antenna) this.obj.worldToLocal(this.antenna.getWorldPosition(this.lure.position));
  }
}

/** The tip of the model's antenna, or its last joint. */
function findAntenna(body: Object3D): Object3D | undefined {
  let antenna: Object3D | undefined;
  body.traverse(part => {
    const name = part.name.toLowerCase();
    if (name.includes('antena7') && (!antenna || name.includes('end'))) antenna = part;
  });
  return antenna;
}

function buildLure(): Group {
  const light = new Mesh(new SphereGeometry(0.16, 12, 8), new MeshBasicMaterial({ color: '#d8f4ff' }));
  return new Group().add(light, glow(0.3, '#7fd4ff', 0.4));
}

/** For a game without a model of the fish. */
function buildBody(): Mesh {
  const skin = '#3a2a4a';
  const stalk = new QuadraticBezierCurve3(new Vector3(0, 1, 0.5), new Vector3(0, 2.1, 1.1), lureHome);
  const eye = (x: number): BufferGeometry =>
    painted(new SphereGeometry(0.15, 8, 6).translate(x, 0.72, 0.85), '#ffe9a8');
  const geometry = mergeGeometries([
    painted(new SphereGeometry(0.9, 20, 14).scale(1, 0.8, 1.3).translate(0, 0.4, 0), skin),
    painted(
      new ConeGeometry(0.6, 1, 4)
        .scale(0.2, 1, 1)
        .rotateX(Math.PI / 2)
        .translate(0, 0.45, -1.4),
      skin,
    ),
    painted(new TubeGeometry(stalk, 10, 0.04, 5), skin),
    eye(-0.5),
    eye(0.5),
  ]);
  const body = new Mesh(geometry, paintedToonMaterial());
  body.castShadow = true;
  return body;
}
