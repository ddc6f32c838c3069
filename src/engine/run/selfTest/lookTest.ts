// Tries out other settings of the isometric camera and of the air in the running level.
import { regionAtmo } from '../../adventure/regions';
import type { CarriedRecord, ComponentRecord } from '../../level/definition';
import type { Engine } from '../engine';
import { camBaseYaw, camPitch, camViewH, nearestTurn } from '../picture/cameraGoal';

/** Each in the measure of its component. */
export interface LookTest {
  readonly elevation?: number;
  readonly yaw?: number;
  readonly height?: number;
  readonly fov?: number;
  readonly pixelSize?: number;
  /** The name of an atmosphere's style. */
  readonly preset?: string;
  /** Settings over that style, or over the level's own atmosphere. */
  readonly atmo?: CarriedRecord;
}

export function lookTest(engine: Engine, { atmo, preset, ...camera }: LookTest): void {
  const { cam, regions, rot } = engine;
  const given = Object.fromEntries(Object.entries(camera).filter(([, value]) => typeof value === 'number'));
  const change = (component: ComponentRecord): ComponentRecord =>
    component.type === 'cameraIso' ? { ...component, ...given } : component;
  engine.comps = engine.comps.map(change);
  cam.pitch = camPitch(engine);
  cam.yaw = rot.to = nearestTurn(engine, camBaseYaw(engine));
  cam.viewH = camViewH(engine);
  engine.resize();
  if (!engine.atmo || (preset === undefined && atmo === undefined)) return;
  regions.base = regionAtmo(engine, { ...atmo, preset });
  engine.atmo.set(regions.base, true);
}
