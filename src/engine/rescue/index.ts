// A rescue: the hero gathers babies in a row behind him, past cats and crocodiles, and leads them home.
import { Vector3 } from 'three';
import { addTexts, translate } from '../base/language';
import { ActionGame } from '../gamekit/actionGame';
import { optionsOf } from '../level/values';
import type { CompleteStats, EngineHooks, GameRoom, ModuleFiles } from '../module';
import { RescueHud } from './hud';
import { RescueCamera } from './looks/camera';
import { RescueFigures } from './looks/figures';
import { LevelPicture } from './looks/levelPicture';
import { newRescue, type RescueConfig, type RescueHost, type RescueRun, rescueDefaults } from './play/rescue';
import { stepRescue } from './play/step';
import styles from './styles.css?inline';
import { rescueTexts } from './texts';

export { styles };

/**
 * The globs are resolved at build time. With `eager` and `?url`, both maps hold addresses by path
 * at once, while no picture or sound is loaded here.
 */
export const files: ModuleFiles = {
  pictures: import.meta.glob(
    ['@game/assets/rescue/*.png', '@game/assets/athletes/{rato,gato_vira_lata,gato_preto,gato_capataz}.png'],
    { query: '?url', eager: true, import: 'default' },
  ),
  sounds: import.meta.glob('@game/assets/rescue/*.ogg', { query: '?url', eager: true, import: 'default' }),
};

/** Lives and points go on from level to level, for as long as the page is open. */
const rescueRun: RescueRun = { lives: -1, score: 0 };

/**
 * The texts are added before the game is built, so that what it writes can already be translated.
 */
export const createModule: GameRoom['createModule'] = (component, host) => {
  addTexts(rescueTexts);
  return new RescueGame(optionsOf(component, rescueDefaults), host);
};

/**
 * Joins the rules of a rescue to the engine. `step` turns the pad into one input and lets
 * `stepRescue` change `rescue`; `show` then draws from that same state without changing the rules'
 * side of it. The rules reach the engine through the closures of `rescueHost`, and a won level
 * comes back through `finish`.
 */
class RescueGame extends ActionGame<'throw' | 'jump' | 'down'> {
  private readonly rescue;
  private readonly picture: LevelPicture;
  private readonly figures: RescueFigures;
  private readonly camera: RescueCamera;
  private readonly hud: RescueHud;
  /** Seconds of the fastest rescue here; 0 before there is one. */
  private best: number;
  private wasDown = false;

  constructor(config: RescueConfig, host: EngineHooks) {
    super(host, {
      code: 'rc',
      controls: {
        throw: { by: ['KeyX', 'KeyJ', 'KeyK', 'KeyC', 'Enter', 'Pad1', 'Pad2'], touch: 'Arremessar' },
        jump: { by: ['jump', 'forward', 'KeyZ', 'Pad0'], touch: 'Pular', isBig: true },
        down: { by: ['back', 'Pad13'] },
      },
      bestKey: 'rescue.best',
    });
    const { def, entities, pictures, world, worldRoot } = host;
    const things = entities.map(entity => entity.def);
    const look = config.visual || 'pixel';
    const level = { start: def.start.pos, blocks: world.blocks, things };
    // `best`, and `rescue` itself, are not set yet while this runs. The host functions that need
    // them read them from `this` when they are called.
    this.rescue = newRescue(config, level, this.rescueHost(), rescueRun);
    // `own` holds indices into `entities`. They fit because `things` was mapped one to one in the
    // same order; a filter there would remove the wrong ones.
    for (const i of this.rescue.own) entities[i]?.remove();
    const best = this.loadBest();
    // What was stored may be missing or of another type. Anything but a number above 0 counts as
    // no record.
    this.best = typeof best === 'number' && best > 0 ? best : 0;
    const { ring } = this.rescue;
    const options = { pictures, ring, flat: look === 'pixel', wallpaper: config.wallpaper, worldRoot };
    this.picture = new LevelPicture(options, world.blocks, entities);
    this.figures = new RescueFigures(this.rescue, pictures, look);
    this.camera = new RescueCamera(this.rescue, host.cam, look);
    this.hud = new RescueHud(this.rescue, this.layer.hud, pictures.urls);
    this.root.add(this.picture.root, this.figures.root);
    this.updateVisual(1, false, false);
  }

  get cam3d() {
    return this.camera.cam3d;
  }

  get viewH(): number {
    return this.rescue.config.viewH;
  }

  protected step(dt: number): void {
    const { pad } = this;
    // A thumb that is pulled down lets the hero drop, too.
    const isDown = pad.held('down') || pad.y < -0.6;
    // A pulled thumb counts as a hit just in the step in which it passes -0.6: held at -0.7 for
    // three steps, it gives one hit. `wasDown` must therefore be set after this line.
    const downHit = pad.hit('down') || (isDown && !this.wasDown);
    this.wasDown = isDown;
    // The stick becomes -1, 0 or 1: 0.3 stays 0, and -0.5 becomes -1.
    const x = Math.abs(pad.x) > 0.4 ? Math.sign(pad.x) : 0;
    const input = { x, downHit, jump: pad.held('jump'), jumpHit: pad.hit('jump'), throwHit: pad.hit('throw') };
    stepRescue(this.rescue, input, dt);
  }

  protected show(dt: number, isLive: boolean, isCovered: boolean): void {
    const { camera, rescue } = this;
    // The camera moves first, because figures and picture are placed by its new x. A covered game
    // that is still being played keeps it on the hero instead of letting it drift.
    camera.update(dt, isLive || (this.isPlaying && isCovered));
    this.figures.update(dt, performance.now() / 1000, camera.x);
    this.picture.follow(camera.x, camera.y, this.viewH, camera.cam3d.aspect);
    this.focus.set(rescue.hb.x, rescue.hb.y, 0);
    if (isLive) this.hud.update(this.best);
  }

  /**
   * The names are given by `CompleteStats`, but the values are those of a rescue: `crystals`
   * carries babies saved, `hits` the points, `falls` the stuns and `percent` the best row.
   */
  completeStats(): CompleteStats {
    const { babies, bestChain, run, saved, stuns } = this.rescue;
    return {
      crystals: `${saved}/${babies.length}`,
      hits: String(run.score),
      falls: String(stuns),
      percent: String(bestChain),
    };
  }

  private rescueHost(): RescueHost {
    const { host } = this;
    return {
      random: Math.random,
      // The rules name the fallback before the options, the engine after them.
      sfx: (id, fallback, options) => host.sfx(id, options, fallback),
      // `more` is added as it is, untranslated; where `text` is empty, `more` stands alone.
      tell: (text, more, color) => host.toast(`${text && translate(text)}${more}`, color),
      shake: amount => host.shake(amount),
      achieve: (counter, n, mode) => host.achieve(counter, n, mode),
      gameover: () => host.gameover(),
      finish: () => this.finish(),
    };
  }

  /** All is booked before it is shown. */
  private finish(): void {
    const { host, rescue } = this;
    const { config, door, hb, run, time } = rescue;
    // Ten points for a second saved, rounded: with a `timeBonus` of 60 and a time of 42.4, 17.6
    // becomes 18 and gives 180. Being late costs nothing.
    const bonus = config.timeBonus > 0 ? 10 * Math.max(0, Math.round(config.timeBonus - time)) : 0;
    run.score += bonus;
    if (this.best === 0 || time < this.best) {
      this.best = time;
      this.saveBest(time);
    }
    if (bonus > 0) host.toast(`${translate('Bônus de tempo')} +${bonus}`, '#9ae86a');
    host.achieve('rescue_levels');
    // A level without a door celebrates where the hero stands.
    const { x, y } = door ?? hb;
    host.complete(new Vector3(x, y + 1, 0), time);
  }

  override dispose(): void {
    this.figures.dispose();
    this.picture.dispose();
    super.dispose();
  }
}
