// What lies between the camera and the level: sunlight, sky, fog, weather, and the atmosphere with its treatment of the
// picture's colours.
import { Color, Fog, FogExp2, MathUtils, Vector3 } from 'three';
import { cinemaPref } from '../../adventure/cinema';
import { lerp } from '../../base/common';
import { numberOf } from '../../level/values';
import { viewYaw } from '../../level/views';
import type { AtmosphereLayer } from '../../scene/atmosphere';
import { renderTheme } from '../../scene/renderTheme';
import type { Weather } from '../../scene/weather';
import type { Engine } from '../engine';
import { environmentOf } from '../load/components';
import { type FrameView, snapAlong } from './frameCamera';

const sunDistance = 50;
/** How far beyond the player the weather's middle lies from a camera behind him. */
const weatherAhead = 10;
/** Lightning seen through the pixel look. */
const flashShare = 0.6;
/** Cinema bars of a player who wants them, as a part of the height. */
const leastBars = 0.1;
/** How far below the player's middle the mist begins. */
const feetDepth = 0.6;

type PictureLook = Readonly<
  Pick<
    AtmosphereLayer['cur'],
    | 'vignette'
    | 'vignetteColor'
    | 'grain'
    | 'tilt'
    | 'bloom'
    | 'chroma'
    | 'contrast'
    | 'saturation'
    | 'warmth'
    | 'brightness'
    | 'scanlines'
    | 'letterbox'
    | 'outline'
    | 'outlineColor'
  >
>;

/** How the post pass colours the picture of a level without an atmosphere. */
const plainLook: PictureLook = {
  get vignette() {
    return renderTheme.pixel.vignette;
  },
  vignetteColor: new Color('#000000'),
  grain: 0,
  tilt: 0,
  bloom: 0,
  chroma: 0,
  contrast: 1,
  saturation: 1,
  warmth: 0,
  brightness: 1,
  scanlines: 0,
  letterbox: 0,
  outline: 0,
  outlineColor: new Color('#ffffff'),
};

const vertical = new Vector3(0, 1, 0);
/** Over the viewer's left shoulder. */
const sunlight = new Vector3(-0.55, 1, 0.75).normalize();
/** Where a level with a light of its own has its sun, from whatever side it is seen. */
const fixedSunlight = new Vector3(-0.3, 1, -0.4).normalize();

// Reused in every frame.
const toSun = new Vector3();
const across = new Vector3();
const upwards = new Vector3();
/** Where the weather falls, and how much of the view it has to fill. */
const falling = { middle: new Vector3(), width: 0, height: 0 };

/** Whether the level itself is on the screen, with its weather. */
export function showsLevel({ state }: Engine): boolean {
  return state !== 'title' && state !== 'map';
}

export function updateAir(engine: Engine, dt: number, view: FrameView): void {
  placeSun(engine, view.target);
  updateSky(engine, view);
  updateFog(engine, view.distance);
  updateWeather(engine, dt, view);
  updateAtmosphere(engine, dt, view);
}

function placeSun(engine: Engine, { x, y, z }: Vector3): void {
  const { cam, camKind, sun } = engine;
  if (environmentOf(engine)?.customLight === true) toSun.copy(fixedSunlight);
  // The world turns in quarters and its light with it; round a camera that turns freely the light stands still.
  else toSun.copy(sunlight).applyAxisAngle(vertical, camKind === 'cameraFollow' ? viewYaw(engine.view) : cam.yaw);
  // In whole points of the shadow's picture: the edges of shadows would creep otherwise.
  const { camera, mapSize } = sun.shadow;
  const point = (camera.right - camera.left) / mapSize.width;
  across.crossVectors(vertical, toSun).normalize();
  upwards.crossVectors(toSun, across);
  sun.target.position.set(x, y, z);
  snapAlong(sun.target.position, across, point);
  snapAlong(sun.target.position, upwards, point);
  sun.position.copy(sun.target.position).addScaledVector(toSun, sunDistance);
}

/** The sky hangs from the camera that draws the frame. */
function updateSky({ bg, cam, camera, scene }: Engine, { skyCamera, target, width }: FrameView): void {
  if (!bg) return;
  bg.sky.visible = bg.world.visible = scene.background === null;
  bg.update(target, width, cam.viewH);
  const carrier = skyCamera ?? camera;
  if (bg.sky.parent !== carrier) carrier.add(bg.sky);
  if (skyCamera) bg.fitPerspective(skyCamera);
}

/** Fog counts from where the level begins; seen from the distant cameras, all of it would lie in the thick. */
function updateFog(engine: Engine, distance: number): void {
  const { fog } = engine.scene;
  const environment = environmentOf(engine);
  if (!environment) return;
  if (fog instanceof Fog) {
    fog.near = distance + numberOf(environment, 'fogNear', 8);
    fog.far = distance + numberOf(environment, 'fogFar', 45);
  } else if (fog instanceof FogExp2) {
    fog.density = distance > 0 ? 0 : numberOf(environment, 'fogDensity', 0.05);
  }
}

function updateWeather(engine: Engine, dt: number, view: FrameView): void {
  const { postUniforms, regions, weather } = engine;
  postUniforms.tint.value.set('#ffffff');
  postUniforms.tintAmt.value = 0;
  postUniforms.flash.value = 0;
  placeWeather(engine, view);
  showWeather(engine, weather, dt);
  for (const region of regions.list) if (region.weather) showWeather(engine, region.weather, dt);
}

/** It fills the view round the target. Behind the player's shoulder a drop before the lens would fill the screen. */
function placeWeather({ cam, camKind, persp }: Engine, { target, width }: FrameView): void {
  falling.middle.copy(target);
  falling.width = width;
  falling.height = cam.viewH;
  if (camKind !== 'cameraFollow') return;
  falling.middle.x -= weatherAhead * Math.sin(cam.yaw);
  falling.middle.z -= weatherAhead * Math.cos(cam.yaw);
  const seen = 2 * Math.tan(MathUtils.degToRad(persp.fov / 2)) * (weatherAhead + cam.viewH);
  falling.width *= seen / cam.viewH;
  falling.height = seen;
}

/** Of several weathers the strongest colours the picture. */
function showWeather(engine: Engine, weather: Weather, dt: number): void {
  const { cam, postUniforms } = engine;
  weather.root.visible = showsLevel(engine);
  if (!weather.root.visible) return;
  weather.update(dt, falling.middle, falling.width, falling.height, cam.yaw);
  const { amount, color } = weather.tint();
  if (amount > postUniforms.tintAmt.value) {
    postUniforms.tint.value.copy(color);
    postUniforms.tintAmt.value = amount;
  }
  const flash = flashShare * weather.lightning * weather.strength;
  postUniforms.flash.value = Math.max(postUniforms.flash.value, flash);
}

/** An atmosphere belongs to the isometric view. */
function updateAtmosphere(engine: Engine, dt: number, { distance, target }: FrameView): void {
  const { atmo, camKind, module, picture, player, postUniforms, scene } = engine;
  const shown = showsLevel(engine) && camKind === 'cameraIso';
  if (atmo) atmo.root.visible = shown;
  if (!atmo || !shown) {
    colorPicture(engine, plainLook);
    return;
  }
  picture.atmoGround = lerp(picture.atmoGround, player.y - feetDepth, Math.min(1, 2 * dt));
  atmo.update(dt, target, module?.focus ?? player, picture.atmoGround);
  colorPicture(engine, atmo.cur);
  postUniforms.time.value = (postUniforms.time.value + dt) % 100;
  postUniforms.letterbox.value = barsHeight(atmo.cur.letterbox);
  if (!(scene.fog instanceof Fog)) return;
  const { haze, hazeColor } = atmo.cur;
  scene.fog.color.copy(hazeColor);
  scene.fog.near = distance + 44 - 38 * haze;
  scene.fog.far = distance + 150 - 112 * haze;
}

function colorPicture({ postUniforms: uniforms }: Engine, look: PictureLook): void {
  uniforms.vig.value = look.vignette;
  uniforms.vigCol.value.copy(look.vignetteColor);
  uniforms.grain.value = look.grain;
  uniforms.tilt.value = look.tilt;
  uniforms.bloom.value = look.bloom;
  uniforms.chroma.value = look.chroma;
  uniforms.contrast.value = look.contrast;
  uniforms.satX.value = look.saturation;
  uniforms.warmth.value = look.warmth;
  uniforms.bright.value = look.brightness;
  uniforms.scan.value = look.scanlines;
  uniforms.letterbox.value = look.letterbox;
  uniforms.outline.value = look.outline;
  uniforms.outlineCol.value.copy(look.outlineColor);
}

/** The player's own choice comes before the level's. */
function barsHeight(usual: number): number {
  const choice = cinemaPref();
  if (choice === 'off') return 0;
  return choice === 'on' ? Math.max(leastBars, usual) : usual;
}
