// The level map: an island for each level, hanging bridges between them, and the heroine who walks from one to the next.
import { type Camera, Group, type Intersection, type Object3D, Raycaster, type Vector2, Vector3 } from 'three';
import { releaseTree } from '../base/shared';
import type { Entity } from '../entities/entity';
import { type BlockCell, BlockWorld } from '../level/blockWorld';
import type { EntityDef, LevelDef } from '../level/definition';
import { nearestEntity, roundCell, screenSide } from '../level/views';
import { type AvatarState, AvatarView } from '../player/avatarView';
import { buildEntity } from '../run/load/buildEntity';
import { WorldRenderer } from '../scene/worldRenderer';
import { buildBridge, buildGems, buildIsland, buildStars } from './overworldLooks';
import { fitMapLevel, type IslandPlace, type OverworldLevel, placeIslands, toVec3, wayBetween } from './overworldPlan';

const heroineHalfHeight = 0.45;
/** Units a second. */
const walkingSpeed = 7;

/** Heights over an island's top. */
const gemsUp = 2.4;
const starsUp = 4;
/** What floats over the islands moves in steps of this size. */
const floatStep = 1 / 24;

/** How far from an island's middle a click still means it. */
const pickReach = 7;

type Stance = { -readonly [Part in keyof AvatarState]: AvatarState[Part] };

export class Overworld {
  readonly levels: readonly OverworldLevel[];
  readonly root = new Group();
  /** The top middle of each level's island. */
  readonly centers: readonly Vector3[];
  /** The level chosen, and the one whose island the heroine stands on or last passed. */
  selected: number;
  at: number;
  /** The level whose island is under the pointer, or -1. */
  hover = -1;

  private readonly places: readonly IslandPlace[];
  /** Where the heroine stands on each island. */
  private readonly tops: readonly Vector3[];
  /** As her pictures show her, or in a build without them as the picture of the hero. */
  private readonly heroine = new AvatarView('tiri', heroineHalfHeight);
  private readonly stance: Stance = {
    pose: 'idle',
    moving: false,
    facing: 1,
    speed: 5,
    vy: 0,
    invuln: 0,
    heading: 0,
    casting: false,
    camYaw: 0,
  };
  private readonly ground: WorldRenderer;
  private readonly things: readonly Entity[];
  private readonly gems: readonly Group[];
  private readonly stars: readonly Group[];
  private readonly pickables: Object3D[];
  private readonly raycaster = new Raycaster();
  private readonly hits: Intersection[] = [];
  private readonly focusPoint = new Vector3();
  private readonly step = new Vector3();
  /** The points of the walk, and how many of them lie behind her. */
  private way: readonly Vector3[] = [];
  private passed = 0;
  private t = 0;

  /** The heroine starts on the island of the level `selected`. */
  constructor(levels: readonly OverworldLevel[], selected: number, mapLevel: LevelDef) {
    const places = placeIslands(levels.length, mapLevel);
    const map = fitMapLevel(mapLevel, places);
    this.levels = levels;
    this.places = places;
    this.centers = places.map(({ center }) => center);
    this.tops = this.centers.map(({ x, y, z }) => new Vector3(x, y + heroineHalfHeight, z));
    this.selected = this.at = Math.max(0, Math.min(selected, levels.length - 1));

    const stops = places.map(({ center }, i) => ({ locked: levels[i]?.locked === true, pos: toVec3(center) }));
    const isLocked = ({ x, y, z }: BlockCell): boolean => nearestEntity(stops, x, y, z)?.locked === true;
    this.ground = new WorldRenderer(new BlockWorld(map), isLocked);
    const islands = places.flatMap(({ center, generated }, i) =>
      generated ? [buildIsland(center, levels[i]?.locked === true)] : [],
    );
    this.gems = levels.map(buildGems);
    this.stars = levels.map(buildStars);
    this.things = this.buildThings(map);
    this.pickables = [this.ground.root, ...this.gems, ...islands];
    const bridges = places.slice(1).flatMap((place, i) => {
      const before = places[i];
      return before ? [buildBridge(before, place, levels[i + 1]?.locked === false)] : [];
    });
    this.root.add(...this.pickables, ...bridges, ...this.stars, this.heroine.root);
    for (const { obj } of this.things) this.root.add(obj);
    for (const [i, center] of this.centers.entries()) {
      this.gems[i]?.position.copy(center);
      this.stars[i]?.position.copy(center);
    }
    this.heroine.root.position.copy(this.top(this.selected));
  }

  get walking(): boolean {
    return this.passed < this.way.length;
  }

  /** Where the heroine stands on the level's island. */
  top(index: number): Vector3 {
    return this.tops[index] ?? this.heroine.root.position;
  }

  /** Sends the heroine to a level's island; false when there is none or it is locked. A walk is never turned round. */
  go(index: number): boolean {
    const level = this.levels[index];
    if (!level || level.locked) return false;
    if (this.walking) return true;
    this.selected = index;
    this.way = wayBetween(this.places, this.tops, this.at, index);
    this.passed = 0;
    return true;
  }

  /** The level whose island lies under a pointer (both axes from -1 to 1), or -1. */
  pick(pointer: Vector2, camera: Camera): number {
    if (Math.abs(pointer.x) > 1 || Math.abs(pointer.y) > 1) return -1;
    this.raycaster.setFromCamera(pointer, camera);
    this.hits.length = 0;
    const [hit] = this.raycaster.intersectObjects(this.pickables, true, this.hits);
    let nearest = -1;
    let least = pickReach ** 2;
    for (let i = 0; hit && i < this.centers.length; i++) {
      const distance = this.centers[i]?.distanceToSquared(hit.point) ?? least;
      if (distance >= least) continue;
      least = distance;
      nearest = i;
    }
    return nearest;
  }

  update(dt: number, camYaw: number): void {
    this.t += dt;
    const { stance } = this;
    stance.camYaw = camYaw;
    stance.moving = this.walking;
    stance.pose = stance.moving ? 'run' : 'idle';
    if (stance.moving) this.walk(walkingSpeed * dt, camYaw);
    this.ground.update(dt);
    for (const thing of this.things) thing.update(dt, camYaw);
    this.heroine.update(dt, stance);
    for (let i = 0; i < this.levels.length; i++) this.float(i, camYaw);
  }

  /** The point that the camera follows; the vector is reused by the next call. */
  focus(): Vector3 {
    this.focusPoint.copy(this.heroine.root.position).y += 0.5;
    return this.focusPoint;
  }

  /** Frees what the map holds on the GPU. */
  dispose(): void {
    this.root.removeFromParent();
    releaseTree(this.root);
  }

  private walk(distance: number, camYaw: number): void {
    const { position } = this.heroine.root;
    for (let next = this.way[this.passed]; next; next = this.way[this.passed]) {
      this.step.subVectors(next, position);
      const toNext = this.step.length();
      const right = screenSide(this.step.x, this.step.z, camYaw);
      if (Math.abs(right) > 0.0001) this.stance.facing = right > 0 ? 1 : -1;
      if (distance < toNext) {
        position.addScaledVector(this.step, distance / toNext);
        return;
      }
      distance -= toNext;
      position.copy(next);
      this.passed++;
      const reached = this.tops.indexOf(next);
      if (reached >= 0) this.at = reached;
    }
  }

  /** Lets a level's stars and crystals hover over its island, turned to the camera. */
  private float(i: number, camYaw: number): void {
    const { t, selected } = this;
    const [center, stars, gems] = [this.centers[i], this.stars[i], this.gems[i]];
    if (!center || !stars || !gems) return;
    stars.rotation.y = camYaw;
    stars.position.y = center.y + starsUp + (i === selected ? roundCell(2 * Math.sin(3 * t)) * floatStep : 0);
    gems.rotation.y = camYaw + Math.sin(1.5 * t + i) * (this.levels[i]?.locked ? 0.1 : 0.5);
    gems.position.y = center.y + gemsUp + roundCell(3 * Math.sin(2 * t + i)) * floatStep;
    if (i === selected || i === this.hover) gems.position.y += 0.25;
  }

  /** What stands on the map level, with a paved stop on each island. */
  private buildThings(map: LevelDef): Entity[] {
    const stones = this.centers.map(
      ({ x, y, z }, i): EntityDef => ({ type: 'node', pos: [x, y + 0.5, z], level: i + 1 }),
    );
    const things = map.entities.filter(({ type }) => type !== 'node');
    return [...things, ...stones].flatMap(def => buildEntity(def, 'none') ?? []);
  }
}
