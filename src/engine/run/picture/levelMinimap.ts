// The level's map in a corner of the screen: which canvas it is drawn on, and who is on it.
import { Foe, Lanternfish, LightOrb } from '../../entities/createEntity';
import type { ComponentRecord, LevelDef } from '../../level/definition';
import { numberOf, textOf } from '../../level/values';
import { type MapBounds, type MinimapMarker, MinimapRenderer } from '../../scene/minimapRenderer';
import { readBounds } from '../../scene/undersea/sceneRecord';
import type { Engine } from '../engine';
import { ReusedList } from './reusedList';

const light = { color: '#5ff4ff', r: 5 };
const danger = { color: '#ff4d6a', r: 7 };
const goal = { color: '#ffd21f', r: 9 };

/** A goal farther away than the map reaches shows this part of the way to its edge. */
const goalReach = 0.9;

/** Calls between two pictures of a big level that is still being built. */
const pictureAge = 120;

export class LevelMinimap {
  private renderer: MinimapRenderer | undefined;
  /** The picture is not of this level. */
  private dirty = true;
  private frame = 0;
  /** The frame of the last picture, and how much of the level was still to be built then. */
  private takenAt = 0;
  private pendingThen = 0;
  private readonly markers = new ReusedList<MinimapMarker>(() => ({ x: 0, z: 0, ...light }));

  /** Another level is there. */
  reset(): void {
    this.dirty = true;
  }

  update(engine: Engine): void {
    const minimap = engine.comp('minimap');
    const canvas = findCanvas(engine, minimap);
    if (!minimap || !canvas) return;
    if (this.renderer?.out !== canvas) {
      this.renderer = new MinimapRenderer(canvas);
      this.dirty = true;
    }
    this.frame++;
    if (this.dirty || this.hasGrown(engine)) this.takePicture(engine, this.renderer);
    // Every second frame is enough for a map.
    if (this.frame % 2 === 0) return;
    const size = numberOf(minimap, 'size', 9);
    this.placeMarkers(engine);
    this.placeGoal(engine, textOf(minimap, 'goal'), goalReach * size);
    const { cam, ctrl, player, swimmer } = engine;
    const angle = ctrl === 'swim' ? swimmer.heading : cam.yaw + Math.PI;
    this.renderer.draw(player, angle, size, this.markers.items);
  }

  private hasGrown({ worldR }: Engine): boolean {
    return worldR.pendingChunks !== this.pendingThen && this.frame - this.takenAt >= pictureAge;
  }

  private takePicture({ def, renderer, scene, sea, world, worldR }: Engine, map: MinimapRenderer): void {
    this.dirty = false;
    this.takenAt = this.frame;
    this.pendingThen = worldR.pendingChunks;
    // Far ground is hidden until the next frame is drawn.
    worldR.setFocus(0, 0, Number.POSITIVE_INFINITY);
    const roots = sea ? [worldR.root, sea.group] : [worldR.root];
    map.rebuild(renderer, scene, roots, seaBounds(def) ?? world.bounds);
  }

  private placeMarkers({ entities }: Engine): void {
    this.markers.clear();
    for (const entity of entities) {
      if (!entity.alive) continue;
      const isLight = entity instanceof LightOrb;
      if (!isLight && !(entity instanceof Lanternfish || entity instanceof Foe)) continue;
      const marker = this.markers.add();
      marker.x = entity.obj.position.x;
      marker.z = entity.obj.position.z;
      Object.assign(marker, isLight ? light : danger);
    }
  }

  private placeGoal({ entities, player }: Engine, tag: string, reach: number): void {
    const place = tag && entities.find(({ alive, def }) => alive && def.tag === tag);
    if (!place) return;
    const { x, z } = place.obj.position;
    const part = Math.min(1, reach / Math.max(1, Math.hypot(x - player.x, z - player.z)));
    const marker = Object.assign(this.markers.add(), goal);
    marker.x = player.x + (x - player.x) * part;
    marker.z = player.z + (z - player.z) * part;
  }
}

/** The box in which one swims, where the level has one. */
function seaBounds({ scene3d }: LevelDef): MapBounds | undefined {
  const bounds = scene3d && readBounds(scene3d);
  if (!bounds) return undefined;
  const { max, min } = bounds;
  return { minX: min[0], minZ: min[2], maxX: max[0], maxZ: max[2] };
}

/** The element screens may have a place for the map; else it has its own, which shows during play. */
function findCanvas({ eui, state, ui }: Engine, minimap: ComponentRecord | undefined): HTMLCanvasElement | undefined {
  if (eui?.minimapCanvas.isConnected) {
    ui.minimap();
    eui.minimapCanvas.classList.toggle('hidden', !minimap);
    return minimap && eui.minimapCanvas;
  }
  return ui.minimap(minimap && state === 'playing' ? numberOf(minimap, 'pixels', 200) : undefined);
}
