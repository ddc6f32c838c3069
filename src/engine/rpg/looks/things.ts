// What lies and stands on the map: loot, travel points, the town portal, and the light that the hero carries.
import {
  AdditiveBlending,
  CircleGeometry,
  ConeGeometry,
  CylinderGeometry,
  DoubleSide,
  Group,
  Mesh,
  MeshBasicMaterial,
  type Object3D,
  TorusGeometry,
} from 'three';
import { createModel } from '../../base/models';
import { releaseTree } from '../../base/shared';
import { itemIcon } from '../data/items';
import { rarityColors } from '../data/tables';
import { ground, pixel, puff } from '../play/effects';
import type { RpgGame, RpgLoot, Waypoint } from '../play/game';
import type { Spot } from '../play/unit';
import type { IconAtlas } from './icons';
import { isNear, Lamps } from './lamps';
import { colorOf, layFlat, type Quad, type Quads } from './quads';
import { joinScenery, tellingThings } from './scenery';
import { wholeCell } from './spots';

/** How loot hops out of who has fallen: seconds, and the height of the arc. */
const hopTime = 0.25;
const hopHeight = 15 * pixel;

const [lootSize, goldSize] = [0.6, 0.45];
const portalColor = '#7ab4ff';
const lightRadius = 6.5;

/** The candle of a travel point, from its middle: it burns for who has been there. */
const candle = { x: -0.95, z: -0.95, wick: 1.5, light: '#ffb050' } as const;
const readyNode = { color: '#ffe9a0', radius: 1.1 } as const;

/** The parts of a travel point that move. */
interface Compass {
  readonly point: Group;
  readonly needle: Object3D;
  readonly flame: Mesh;
}

/**
 * Lifts readonly, so that one quad can be filled anew for each piece of loot instead of making a
 * new one.
 */
type Mutable<T> = { -readonly [K in keyof T]: T[K] };

/**
 * Brings the looks in line with the game on each update. Beams, travel points and portals are
 * lasting objects under the root, kept in maps by the game object they belong to; loot pictures
 * and flat lights are handed to the quads again every time.
 */
export class ThingLooks {
  private readonly beams = new Map<RpgLoot, Mesh>();
  private readonly compasses = new Map<Waypoint, Compass>();
  private readonly lamps: Lamps;
  private readonly tellStory: () => void;
  private readonly portals = new Map<Readonly<Spot>, Group>();
  private readonly hasFire: boolean;
  /**
   * The quad holds these same two arrays, so writing into them turns and stretches it. Only
   * across[0], across[2] and up[1] are ever written; the rest stays 0.
   */
  private readonly across: [number, number, number] = [0, 0, 0];
  private readonly up: [number, number, number] = [0, 0, 0];
  private readonly quad: Mutable<Quad>;

  constructor(
    private readonly game: RpgGame,
    private readonly root: Group,
    private readonly light: Quads,
    private readonly goods: Quads,
    private readonly icons: IconAtlas,
  ) {
    this.hasFire = game.host.def.entities.some(({ tag }) => tag === 'fogueira');
    const { across, up } = this;
    this.quad = { x: 0, y: 0, z: 0, across, up, cell: wholeCell, color: colorOf('#ffffff') };
    this.lamps = new Lamps(game, light);
    // Things that name a quest are left out of the joining below, so they keep an object of their
    // own that can be shown and hidden.
    this.tellStory = tellingThings(game);
    root.add(joinScenery(game.host.entities));
    for (const waypoint of game.waypoints) this.addWaypoint(waypoint);
  }

  update(dt: number): void {
    const { heroUnit, loot, portals } = this.game;
    for (const drop of loot) this.showLoot(drop, dt);
    // A beam goes as soon as its drop is no longer in the loot. Taking entries out of a Map while
    // walking through it is allowed.
    for (const [drop, beam] of this.beams) if (!loot.includes(drop)) this.drop(this.beams, drop, beam);
    for (const [waypoint, compass] of this.compasses) this.showWaypoint(waypoint, compass, dt);
    this.showNodes(dt);
    this.lamps.update(dt);
    this.tellStory();
    for (const spot of [portals.field, portals.town]) if (spot) this.showPortal(spot, dt);
    // Portals are told apart by the spot object, not by its numbers: a new object at the same
    // place gets a new portal, and the old one is dropped here.
    for (const [spot, portal] of this.portals) {
      if (spot !== portals.field && spot !== portals.town) this.drop(this.portals, spot, portal);
    }
    if (heroUnit) layFlat(this.light, heroUnit.x, heroUnit.z, 0.03, lightRadius, '#6b5233', 0.55, wholeCell);
    this.showFire(dt);
  }

  private showLoot(drop: RpgLoot, dt: number): void {
    const { cam } = this.game.host;
    const { from, item } = drop;
    // The drop's own clock runs here, so a second call in the same update would make it hop and
    // bob too fast.
    drop.t += dt;
    // Goes from 0 to 1 during the hop and then stays there: after 0.125 of the 0.25 seconds it is
    // 0.5.
    const part = Math.min(1, drop.t / hopTime);
    const size = item ? lootSize : goldSize;
    const { across, quad, up } = this;
    // Turns the picture's width along the camera's, flat above the ground. The height is upright
    // and would look shortened from above, so it is divided by the cosine of the pitch: at 60
    // degrees it is doubled.
    across[0] = size * Math.cos(cam.yaw);
    across[2] = -size * Math.sin(cam.yaw);
    up[1] = size / Math.cos(cam.pitch);
    quad.x = from.x + (drop.x - from.x) * part;
    quad.z = from.z + (drop.z - from.z) * part;
    // The bobbing adds between 0 and 0.1, so the middle never sinks below ground + 0.04. The arc 4
    // × part × (1 − part) is 0 at both ends and 1 at half way, where the loot is hopHeight higher.
    quad.y = ground + 0.04 + 0.05 * (1 + Math.sin(3 * drop.t)) + hopHeight * 4 * part * (1 - part);
    quad.cell = this.icons.cellOf(item ? itemIcon(item) : 'it_ouro');
    this.goods.add(quad);
    // The beam waits until the loot has landed, as it stays where it is put; the look into the map
    // keeps a second one from being added on the next update.
    if (item && item.kind === 'equip' && item.rarity >= 2 && part === 1 && !this.beams.has(drop))
      this.addBeam(drop, item.rarity);
  }

  private addBeam(drop: RpgLoot, rarity: number): void {
    const beam = new Mesh(
      new CylinderGeometry(0.05, 0.12, 3, 6, 1, true),
      lightMaterial(rarityColors[rarity] ?? '#ffffff', 0.35),
    );
    // The cylinder is 3 high and placed by its middle, so 1.5 up sets its foot on the ground.
    beam.position.set(drop.x, ground + 1.5, drop.z);
    this.beams.set(drop, beam);
    this.root.add(beam);
  }

  /**
   * Builds the parts once; later updates only turn, scale, show or hide them. Needle and flame are
   * placed relative to the group, which alone knows the place in the world.
   */
  private addWaypoint(waypoint: Waypoint): void {
    const point = new Group();
    point.position.set(waypoint.x, ground, waypoint.z);
    const needle = createModel('qb_needle').root;
    const flame = new Mesh(new ConeGeometry(0.1, 0.36, 5), new MeshBasicMaterial({ color: '#ffe27a' }));
    flame.position.set(candle.x, candle.wick + 0.16, candle.z);
    point.add(createModel('qb_compass').root, needle, flame);
    this.compasses.set(waypoint, { point, needle, flame });
    this.root.add(point);
  }

  /** Where nobody has been yet, the needle looks for its way. */
  private showWaypoint({ name, x, z }: Waypoint, { flame, needle, point }: Compass, dt: number): void {
    const { hero, host, time } = this.game;
    point.visible = isNear(x, z, host.cam.target);
    if (!point.visible) return;
    const isKnown = hero?.wps.includes(name) === true;
    // Where the hero has been, the angle follows from the time and stays within 0.08 to either
    // side. Elsewhere it grows by 1.4 a second, and rests while the point is hidden.
    needle.rotation.y = isKnown ? 0.08 * Math.sin(2.2 * time) : needle.rotation.y + 1.4 * dt;
    flame.visible = isKnown;
    if (!isKnown) return;
    // Two waves of unlike speed make an uneven flicker, between 0.8 and 1.2 of the flame's size.
    flame.scale.setScalar(1 + 0.12 * Math.sin(17 * time) + 0.08 * Math.sin(29 * time));
    layFlat(this.light, x + candle.x, z + candle.z, 0.14, 2.6, candle.light, 0.5, wholeCell);
    // The chance grows with the length of the frame, so about three sparks a second appear at any
    // usual frame rate: at 1/60 of a second it is 0.05.
    if (Math.random() < 3 * dt) this.sparkle(x, z, 1, 0.6, 1.2, 1);
  }

  /** What can be gathered glints; what has been is gone until it grows again. */
  private showNodes(dt: number): void {
    const { target } = this.game.host.cam;
    for (const { entity, ready, x, z } of this.game.nodes) {
      // Set before the test for nearness, so that a node far away is also right when the camera
      // gets there.
      entity.obj.visible = ready;
      if (!ready || !isNear(x, z, target)) continue;
      layFlat(this.light, x, z, 0.03, readyNode.radius, readyNode.color, 0.35, wholeCell);
      if (Math.random() < 0.8 * dt)
        puff(this.game, 1, [x, ground + 1.1, z], {
          up: 0.5,
          spread: 0.5,
          life: 0.8,
          size: 3 * pixel,
          color: '#ffffff',
        });
    }
  }

  private showPortal(spot: Readonly<Spot>, dt: number): void {
    // Made when a spot is first seen, and found again by that spot from then on. The disc's radius
    // of 0.62 reaches just into the ring, whose inner edge is at 0.6, so no gap shows between
    // them.
    let portal = this.portals.get(spot);
    if (!portal) {
      portal = new Group();
      portal.add(new Mesh(new TorusGeometry(0.7, 0.1, 8, 24), new MeshBasicMaterial({ color: '#5aa0ff' })));
      portal.add(new Mesh(new CircleGeometry(0.62, 24), lightMaterial('#2a5ae0', 0.7)));
      portal.position.set(spot.x, ground + 1, spot.z);
      this.portals.set(spot, portal);
      this.root.add(portal);
    }
    portal.rotation.y += dt;
    if (Math.random() < 20 * dt) this.sparkle(spot.x, spot.z, 0.5, 0.2 + 1.6 * Math.random(), 0.8, 0.8);
  }

  private sparkle(x: number, z: number, reach: number, y: number, up: number, life: number): void {
    // Anything from −reach to reach, drawn afresh for x and for z.
    const aside = (): number => reach * (2 * Math.random() - 1);
    puff(this.game, 1, [x + aside(), ground + y, z + aside()], { up, life, size: 2 * pixel, color: portalColor });
  }

  private showFire(dt: number): void {
    const { firePos, host } = this.game;
    if (!this.hasFire || Math.random() >= 12 * dt || !isNear(firePos.x, firePos.z, host.cam.target)) return;
    const color = Math.random() < 0.5 ? '#ffb040' : '#ff6a20';
    const [x, z] = [firePos.x + 0.4 * (Math.random() - 0.5), firePos.z + 0.4 * (Math.random() - 0.5)];
    puff(this.game, 1, [x, 0.9, z], { up: 1.4, spread: 0.3, life: 1, size: 2 * pixel, color, gravity: -0.5 });
  }

  /**
   * An object has one parent in three, so adding it to the spare group also takes it out of the
   * root. That group is then what releaseTree gets.
   */
  private drop<Key>(looks: Map<Key, Mesh | Group>, key: Key, object: Mesh | Group): void {
    looks.delete(key);
    const spent = new Group();
    spent.add(object);
    releaseTree(spent);
  }
}

/**
 * Adds its colour to what is behind it. Without depth writing it doesn't hide other see-through
 * things, and with both sides drawn a turning portal doesn't vanish from behind.
 */
function lightMaterial(color: string, opacity: number): MeshBasicMaterial {
  const look = { color, opacity, transparent: true, depthWrite: false, side: DoubleSide };
  return new MeshBasicMaterial({ ...look, blending: AdditiveBlending });
}
