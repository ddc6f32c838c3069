// The part of a level's atmosphere that stands in its space: low mist, floating motes, and water below. Its settings
// change slowly, so that one mood passes into the next.
import { Color, Group, type Vector3 } from 'three';
import { lerp } from '../base/common';
import { LowMist } from './atmosphereMist';
import { Motes } from './atmosphereMotes';
import {
  type AtmosphereColorKey,
  type AtmosphereKey,
  type AtmosphereSettings,
  atmosphereColorKeys,
  atmosphereDefaults,
  atmosphereKeys,
  layAtmosphere,
} from './atmosphereSettings';
import { CausticWater } from './atmosphereWater';

/** The part of its way that a setting goes in a second. */
const easing = 0.8;

/** As text, a colour would be rounded in each frame and never arrive. */
type ShownAtmosphere = Record<AtmosphereKey, number> & Record<AtmosphereColorKey, Color>;

export class AtmosphereLayer {
  readonly root = new Group();
  /** The settings that show. */
  readonly cur: ShownAtmosphere;
  private goal: AtmosphereSettings = { ...atmosphereDefaults };
  private readonly goalColors = usualColors();
  private readonly mist: LowMist;
  private readonly motes: Motes;
  private readonly water: CausticWater;
  private t = 0;

  constructor() {
    this.cur = { ...atmosphereDefaults, ...usualColors() };
    this.mist = new LowMist(this.cur.mistColor);
    this.motes = new Motes(this.cur.moteColor);
    this.water = new CausticWater(this.cur.waterColor);
    this.root.add(this.mist.mesh, this.motes.points, this.water.mesh);
  }

  /** The settings towards which it changes. */
  get target(): Readonly<AtmosphereSettings> {
    return this.goal;
  }

  /** Changes towards these settings, or shows them at once. What the record leaves out is as usual. */
  set(settings: Readonly<Partial<AtmosphereSettings>>, snap = false): void {
    this.goal = layAtmosphere(atmosphereDefaults, settings);
    for (const key of atmosphereColorKeys) this.goalColors[key].set(this.goal[key]);
    if (snap) this.ease(1);
  }

  /** Pixels of the image for each world unit. */
  setScale(pixelsPerUnit: number): void {
    this.motes.setScale(pixelsPerUnit);
  }

  /** Keeps all of it round the camera's target; mist and motes lie over the ground's height. */
  update(dt: number, target: Vector3, player: { readonly x: number; readonly z: number }, ground: number): void {
    const { cur, root } = this;
    this.t += dt;
    this.ease(Math.min(1, easing * dt));
    root.visible = cur.mist > 0.01 || cur.motes > 0.5 || cur.water > 0.01;
    if (!root.visible) return;
    this.mist.update(dt, this.t, target, player, ground, cur.mist);
    this.motes.update(this.t, target, ground, cur.motes);
    this.water.update(this.t, target, cur.waterY, cur.water);
  }

  private ease(part: number): void {
    const { cur, goal, goalColors } = this;
    for (const key of atmosphereKeys) cur[key] = lerp(cur[key], goal[key], part);
    for (const key of atmosphereColorKeys) cur[key].lerp(goalColors[key], part);
  }
}

function usualColors(): Record<AtmosphereColorKey, Color> {
  const colors = atmosphereColorKeys.map(key => [key, new Color(atmosphereDefaults[key])]);
  return Object.fromEntries(colors) as Record<AtmosphereColorKey, Color>;
}
