// The level map in play: how the player finds his way over it, and what it tells about its levels.
import { Box3, type Vector2, Vector3 } from 'three';
import { Overworld } from '../../adventure/overworld';
import { tutorialLevel } from '../../adventure/tutorial/tutorial';
import { formatTime } from '../../base/common';
import { translate } from '../../base/language';
import { defaultMapLevel } from '../../level/campaign';
import { groundWay } from '../../level/views';
import { type MapAction, tutorialKeys } from '../../ui/mapCard';
import type { MapLabel } from '../../ui/mapLabels';
import type { Engine } from '../engine';
import { setAir } from '../load/components';
import { levelReached } from '../load/levelReached';
import { adBreak } from '../modules/hooks';
import { screenPos } from '../picture/screenPos';
import { MapGestures } from './mapGestures';
import { levelRegion, playedCampaign } from './playedCampaign';
import { openCampaignLevel } from './transition';

/** The camera over the map as it opens, or as the window is turned. */
const mapView = { yaw: 0.35, pitch: 0.62, viewH: 23 };
/** In an upright window the way leads up the screen, and the next islands show as well. */
const upright = { yaw: -1.3, width: 17 };
/** Visible heights between which the player may zoom. */
const closest = 10;
const farthest = 40;
/** How far beyond the islands the player may pan. */
const panMargin = 6;

/** Seconds that a held direction waits before its second step, and between later ones. */
const firstRepeat = 0.45;
const nextRepeat = 0.22;
/** Seconds for which a locked level that was tried tells about itself. */
const peekTime = 2.5;

/** Where a level's number stands over its island. */
const labelHeight = 5.2;
/** Half a number's size in pixels, as a finger finds it. */
const labelReach = 24;

// The right stick pans by this many pixels a second; the triggers zoom.
const padPan = 900;
const padStickRest = 0.2;
const padTriggerRest = 0.1;

const labelPoint = new Vector3();

export class LevelMap {
  readonly world: Overworld;
  private readonly gestures: MapGestures;
  /** A locked level that tells about itself for a while. */
  private readonly peek = { level: -1, time: 0 };
  private readonly labels: (MapLabel & { x: number; y: number; selected: boolean })[];
  /** The level on the card, and whether the heroine was walking when it was written. */
  private described = -1;
  private wasWalking = false;
  private panned = false;
  /** The shape of the window for which the camera was placed. */
  private isUpright: boolean | undefined;
  /** Where the camera may look. */
  private readonly ground = new Box3();
  private repeatIn = 0;

  constructor(private readonly engine: Engine) {
    const levels = playedCampaign(engine);
    const reached = levelReached();
    this.world = new Overworld(levels, reached, defaultMapLevel);
    this.ground.setFromPoints([...this.world.centers]).expandByScalar(panMargin);
    this.gestures = new MapGestures(engine.canvas, {
      pan: (dx, dy) => this.pan(dx, dy),
      zoom: factor => this.zoom(factor),
      tap: point => this.choose(this.levelAt(point)),
    });
    this.labels = levels.map(({ done, index, locked, stars }) => ({
      x: 0,
      y: 0,
      n: index + 1,
      locked,
      selected: false,
      stars,
      // Without a total there is no row of stars: they float over the island itself.
      starsTotal: 0,
      isNew: !locked && !done && index === reached,
    }));
  }

  update(dt: number): void {
    const { engine, gestures, peek, world } = this;
    const { cam, picture } = engine;
    if (this.isUpright !== picture.height > picture.width) this.placeCamera();
    if (!engine.leaving && this.steer(dt)) return;
    this.steerByPad(dt);
    world.update(dt, cam.yaw);
    if (world.walking) this.panned = false;
    if (!this.panned) cam.target.lerp(world.focus(), 1 - Math.exp(-4 * dt));
    world.hover = this.levelAt(gestures.mouse);
    peek.time = Math.max(0, peek.time - dt);
    this.describe();
  }

  /** Writes the card anew: its texts are others now. */
  refreshCard(): void {
    this.described = -1;
  }

  /** Keeps each level's number over its island. */
  updateLabels(): void {
    const { engine, labels, world } = this;
    for (let i = 0; i < labels.length; i++) {
      const [label, center] = [labels[i], world.centers[i]];
      if (!label || !center) continue;
      labelPoint.copy(center).y += labelHeight;
      const { x, y } = screenPos(engine, labelPoint);
      label.x = x;
      label.y = y;
      label.selected = i === world.selected;
    }
    engine.ui.setMapLabels(labels);
  }

  close(): void {
    this.gestures.end();
    this.world.dispose();
  }

  private placeCamera(): void {
    const { cam, picture } = this.engine;
    this.isUpright = picture.height > picture.width;
    this.panned = false;
    cam.target.copy(this.world.focus());
    cam.yaw = this.isUpright ? upright.yaw : mapView.yaw;
    cam.pitch = mapView.pitch;
    cam.viewH = Math.min(farthest, Math.max(mapView.viewH, (upright.width * picture.height) / picture.width));
  }

  /** What the keys and the pad's buttons do; true when they have ended the map. */
  private steer(dt: number): boolean {
    const { engine, world } = this;
    const { input } = engine;
    if (input.hit('pause') || input.key('Escape') || input.key('Pad1')) {
      leaveMap(engine);
      return engine.map !== this;
    }
    if (input.key(tutorialKeys.keys) || input.key(tutorialKeys.pad)) {
      if (tutorialLevel()) leaveMapFor(engine, 'tutorial');
      return engine.map !== this;
    }
    if (world.walking) return false;
    if (input.key('Enter') || input.key('Space') || input.key('Pad0')) {
      playFromMap(engine);
      return engine.leaving;
    }
    const pressed = input.hit('right') ? 1 : input.hit('left') ? -1 : 0;
    const held = input.held('right') ? 1 : input.held('left') ? -1 : 0;
    if (pressed !== 0) {
      this.repeatIn = firstRepeat;
      this.walkTo(world.selected + pressed);
    } else if (held !== 0) {
      this.repeatIn -= dt;
      if (this.repeatIn > 0) return false;
      this.repeatIn = nextRepeat;
      // Only a fresh press is told again and again that the way is closed.
      if (!world.levels[world.selected + held]?.locked) this.walkTo(world.selected + held);
    }
    return false;
  }

  private steerByPad(dt: number): void {
    const pad = this.engine.input.connectedPad();
    if (!pad) return;
    const [, , x = 0, y = 0] = pad.axes;
    if (Math.max(Math.abs(x), Math.abs(y)) > padStickRest) this.pan(-x * padPan * dt, -y * padPan * dt);
    const [back = 0, closer = 0] = [pad.buttons[6]?.value, pad.buttons[7]?.value];
    if (back > padTriggerRest) this.zoom(1 + back * dt * 1.5);
    if (closer > padTriggerRest) this.zoom(1 - closer * dt * 1.2);
  }

  /** The level whose island, or whose number over it, lies at a point of the window; -1 where there is none. */
  private levelAt(point: Vector2): number {
    const { camera, picture } = this.engine;
    const island = this.world.pick(point, camera);
    if (island >= 0) return island;
    const x = ((point.x + 1) / 2) * picture.width;
    const y = ((1 - point.y) / 2) * picture.height;
    return this.labels.findIndex(
      label => Math.abs(label.x - x) < labelReach && Math.abs(label.y - labelReach - y) < labelReach,
    );
  }

  /** A tap on the level where the heroine stands plays it; on any other it sends her there. */
  private choose(index: number): void {
    const { engine, world } = this;
    if (index < 0 || engine.leaving) return;
    if (index !== world.selected) this.walkTo(index);
    else if (!world.walking) playFromMap(engine);
  }

  private walkTo(index: number): void {
    const { engine, peek, world } = this;
    if (!world.levels[index]) return;
    if (world.go(index)) {
      engine.sfx.play('ui_move');
      return;
    }
    engine.sfx.play('deny');
    peek.level = index;
    peek.time = peekTime;
  }

  /** Moves the map by pixels of the screen, as far as there are islands. */
  private pan(dx: number, dy: number): void {
    const { cam, picture } = this.engine;
    const { yaw, pitch, target, viewH } = cam;
    const scale = viewH / picture.height;
    const { x, z } = groundWay(-dx * scale, (dy * scale) / Math.max(0.3, Math.sin(pitch)), yaw);
    target.x += x;
    target.z += z;
    this.ground.clampPoint(target, target);
    this.panned = true;
  }

  private zoom(factor: number): void {
    const { cam } = this.engine;
    cam.viewH = Math.min(farthest, Math.max(closest, cam.viewH * factor));
  }

  /** Fills the card with the level that the player means: pointed at, tried in vain, or chosen. */
  private describe(): void {
    const { engine, peek, world } = this;
    const index = world.hover >= 0 ? world.hover : peek.time > 0 ? peek.level : world.selected;
    if (index === this.described && world.walking === this.wasWalking) return;
    const level = world.levels[index];
    if (!level) return;
    this.described = index;
    this.wasWalking = world.walking;
    const { bestTime, def, done, locked, percent, stars, starsTotal } = level;
    engine.ui.setMapInfo({
      n: index + 1,
      name: translate(def.name),
      region: levelRegion(def.id),
      locked,
      done,
      percent,
      stars,
      starsTotal,
      bestTime: bestTime !== undefined && Number.isFinite(bestTime) ? formatTime(bestTime) : undefined,
      crystals: def.requiredCrystals,
    });
  }
}

/** Puts the map in the place of the level and its menus. */
export function openMap(engine: Engine): void {
  closeMap(engine);
  const { avatar, levelRoot, scene, ui } = engine;
  const map = new LevelMap(engine);
  engine.map = map;
  setAir(engine);
  scene.add(map.world.root);
  levelRoot.visible = false;
  avatar.root.removeFromParent();
  ui.show();
  ui.showHud(false);
  ui.showMap(true, tutorialLevel() !== undefined);
  ui.onMapAction = action => mapChoices[action](engine);
  engine.setState('map');
  // The press that opened the map does not also start its level.
  engine.input.flush();
  map.update(0);
}

export function closeMap(engine: Engine): void {
  if (!engine.map) return;
  engine.map.close();
  engine.map = undefined;
  setAir(engine);
  engine.ui.showMap(false);
  engine.levelRoot.visible = true;
  engine.scene.add(engine.avatar.root);
}

/** Back to the title. */
function leaveMap(engine: Engine): void {
  if (engine.leaving || engine.ui.editMode) return;
  engine.sfx.play('ui_select');
  closeMap(engine);
  engine.toTitle();
}

/** To what else one chooses on the title. */
function leaveMapFor(engine: Engine, choice: string): void {
  if (engine.leaving || engine.ui.editMode) return;
  closeMap(engine);
  engine.toTitle();
  engine.onMenu('title', choice);
}

/** Starts the level on whose island the heroine stands. */
function playFromMap(engine: Engine): void {
  const index = engine.map?.world.selected;
  if (index === undefined || engine.leaving || engine.ui.editMode) return;
  if (engine.map?.world.levels[index]?.locked) return;
  engine.sfx.play('ui_select');
  openCampaignLevel(engine, index, { after: [adBreak(engine)], onLeave: () => closeMap(engine) });
}

const mapChoices: Readonly<Record<MapAction, (engine: Engine) => void>> = {
  play: playFromMap,
  back: leaveMap,
  tutorial: engine => leaveMapFor(engine, 'tutorial'),
  list: engine => leaveMapFor(engine, 'level-list'),
};

/** To be called in each drawn frame, once the camera stands. */
export function updateMapLabels({ map }: Engine): void {
  map?.updateLabels();
}
