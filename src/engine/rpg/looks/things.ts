// What lies and stands on the map: loot, travel points, the town portal, and the light that the hero carries.
import {
  AdditiveBlending,
  BoxGeometry,
  type BufferGeometry,
  CircleGeometry,
  CylinderGeometry,
  DoubleSide,
  Group,
  Mesh,
  MeshBasicMaterial,
  type MeshBasicMaterialParameters,
  RingGeometry,
  TorusGeometry,
} from 'three';
import { mergeGeometries } from 'three/examples/jsm/utils/BufferGeometryUtils.js';
import { toonMaterial } from '../../base/art';
import { releaseTree } from '../../base/shared';
import { itemIcon } from '../data/items';
import { rarityColors } from '../data/tables';
import { ground, pixel, puff } from '../play/effects';
import type { RpgGame, RpgLoot, Waypoint } from '../play/game';
import type { Spot } from '../play/unit';
import { type IconAtlas, iconAtlas } from './icons';
import { colorOf, layFlat, type Quad, Quads } from './quads';
import { wholeCell } from './spots';

/** How loot hops out of who has fallen: seconds, and the height of the arc. */
const hopTime = 0.25;
const hopHeight = 15 * pixel;

const [lootSize, goldSize] = [0.6, 0.45];
const portalColor = '#7ab4ff';
const lightRadius = 6.5;

type Mutable<T> = { -readonly [K in keyof T]: T[K] };

export class ThingLooks {
  private readonly icons: IconAtlas;
  private readonly lying: Quads;
  private readonly beams = new Map<RpgLoot, Mesh>();
  private readonly rings = new Map<Waypoint, Mesh<BufferGeometry, MeshBasicMaterial>>();
  private readonly portals = new Map<Readonly<Spot>, Group>();
  private readonly across: [number, number, number] = [0, 0, 0];
  private readonly up: [number, number, number] = [0, 0, 0];
  private readonly quad: Mutable<Quad>;

  constructor(
    private readonly game: RpgGame,
    private readonly root: Group,
    private readonly light: Quads,
  ) {
    this.icons = iconAtlas(game.host.pictures);
    this.lying = new Quads(this.icons.texture);
    const { across, up } = this;
    this.quad = { x: 0, y: 0, z: 0, across, up, cell: wholeCell, color: colorOf('#ffffff') };
    root.add(this.lying.mesh);
    for (const waypoint of game.waypoints) this.addWaypoint(waypoint);
  }

  update(dt: number): void {
    const { heroUnit, loot, portals } = this.game;
    this.lying.begin();
    for (const drop of loot) this.showLoot(drop, dt);
    this.lying.end();
    for (const [drop, beam] of this.beams) if (!loot.includes(drop)) this.drop(this.beams, drop, beam);
    for (const [waypoint, ring] of this.rings) this.turnRing(waypoint, ring, dt);
    for (const spot of [portals.field, portals.town]) if (spot) this.showPortal(spot, dt);
    for (const [spot, portal] of this.portals) {
      if (spot !== portals.field && spot !== portals.town) this.drop(this.portals, spot, portal);
    }
    if (heroUnit) layFlat(this.light, heroUnit.x, heroUnit.z, 0.03, lightRadius, '#6b5233', 0.55, wholeCell);
    this.showFire(dt);
  }

  dispose(): void {
    this.lying.dispose();
    this.icons.texture.dispose();
  }

  private showLoot(drop: RpgLoot, dt: number): void {
    const { cam } = this.game.host;
    const { from, item } = drop;
    drop.t += dt;
    const part = Math.min(1, drop.t / hopTime);
    const size = item ? lootSize : goldSize;
    const { across, quad, up } = this;
    across[0] = size * Math.cos(cam.yaw);
    across[2] = -size * Math.sin(cam.yaw);
    up[1] = size / Math.cos(cam.pitch);
    quad.x = from.x + (drop.x - from.x) * part;
    quad.z = from.z + (drop.z - from.z) * part;
    quad.y = ground + 0.04 + 0.05 * (1 + Math.sin(3 * drop.t)) + hopHeight * 4 * part * (1 - part);
    quad.cell = this.icons.cellOf(item ? itemIcon(item) : 'it_ouro');
    this.lying.add(quad);
    if (item && item.kind === 'equip' && item.rarity >= 2 && part === 1 && !this.beams.has(drop))
      this.addBeam(drop, item.rarity);
  }

  private addBeam(drop: RpgLoot, rarity: number): void {
    const beam = new Mesh(
      new CylinderGeometry(0.05, 0.12, 3, 6, 1, true),
      lightMaterial(rarityColors[rarity] ?? '#ffffff', 0.35),
    );
    beam.position.set(drop.x, ground + 1.5, drop.z);
    this.beams.set(drop, beam);
    this.root.add(beam);
  }

  private addWaypoint(waypoint: Waypoint): void {
    const { x, z } = waypoint;
    const point = new Group();
    point.position.set(x, ground + 0.01, z);
    const flat = { transparent: true, depthWrite: false };
    point.add(
      lying(new CircleGeometry(1.3, 36), 0, { ...flat, color: '#1a2440', opacity: 0.75 }),
      new Mesh(pillars(), toonMaterial({ color: '#8a8698' })),
    );
    const ring = lying(new RingGeometry(1.05, 1.3, 6), 0.01, { ...flat, color: '#5aa0ff', opacity: 0.25 });
    point.add(ring);
    this.rings.set(waypoint, ring);
    this.root.add(point);
  }

  private turnRing({ name, x, z }: Waypoint, ring: Mesh<BufferGeometry, MeshBasicMaterial>, dt: number): void {
    const { hero, time } = this.game;
    const isKnown = hero?.wps.includes(name) === true;
    ring.material.opacity = isKnown ? 0.6 + 0.3 * Math.sin(3 * time) : 0.25;
    ring.rotation.y += 0.6 * dt;
    if (isKnown && Math.random() < 6 * dt) this.sparkle(x, z, 1, 0.6, 1.2, 1);
  }

  private showPortal(spot: Readonly<Spot>, dt: number): void {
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
    const aside = (): number => reach * (2 * Math.random() - 1);
    puff(this.game, 1, [x + aside(), ground + y, z + aside()], { up, life, size: 2 * pixel, color: portalColor });
  }

  private showFire(dt: number): void {
    const { firePos, host } = this.game;
    if (Math.random() >= 12 * dt || Math.hypot(firePos.x - host.cam.target.x, firePos.z - host.cam.target.z) > 20)
      return;
    const color = Math.random() < 0.5 ? '#ffb040' : '#ff6a20';
    const [x, z] = [firePos.x + 0.4 * (Math.random() - 0.5), firePos.z + 0.4 * (Math.random() - 0.5)];
    puff(this.game, 1, [x, 0.9, z], { up: 1.4, spread: 0.3, life: 1, size: 2 * pixel, color, gravity: -0.5 });
  }

  private drop<Key>(looks: Map<Key, Mesh | Group>, key: Key, object: Mesh | Group): void {
    looks.delete(key);
    const spent = new Group();
    spent.add(object);
    releaseTree(spent);
  }
}

function lying(
  geometry: BufferGeometry,
  y: number,
  look: MeshBasicMaterialParameters,
): Mesh<BufferGeometry, MeshBasicMaterial> {
  const mesh = new Mesh(geometry.rotateX(-Math.PI / 2), new MeshBasicMaterial(look));
  mesh.position.y = y;
  mesh.renderOrder = 1;
  return mesh;
}

function pillars(): BufferGeometry {
  const places = [1, 3, 5, 7].map(eighth => (eighth * Math.PI) / 4);
  const boxes = places.map(turn =>
    new BoxGeometry(0.22, 0.9, 0.22).translate(1.25 * Math.cos(turn), 0.45, 1.25 * Math.sin(turn)),
  );
  return mergeGeometries(boxes);
}

function lightMaterial(color: string, opacity: number): MeshBasicMaterial {
  const look = { color, opacity, transparent: true, depthWrite: false, side: DoubleSide };
  return new MeshBasicMaterial({ ...look, blending: AdditiveBlending });
}
