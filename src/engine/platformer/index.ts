// A platformer in 3D: the hero runs, jumps and pounds through a course of coins, cheeses and cats, up to a flag.
import { Vector3 } from 'three';
import { addTexts, translate } from '../base/language';
import { ActionGame } from '../gamekit/actionGame';
import { optionsOf } from '../level/values';
import type { EngineHooks, GameRoom, ModuleFiles } from '../module';
import { LandHud } from './hud';
import { LandCamera } from './looks/camera';
import { CourseView } from './looks/courseView';
import { Figures } from './looks/figures';
import { type LandHost, type LandRun, newLand, type Plat3dConfig, plat3dDefaults } from './play/land';
import { stepLand } from './play/step';
import styles from './styles.css?inline';
import { platformerTexts } from './texts';

export { styles };

/**
 * Vite resolves these globs while building, so their patterns must be literal strings. What the
 * tables hold are addresses, not the files' contents.
 */
export const files: ModuleFiles = {
  pictures: import.meta.glob('@game/assets/platformer/*.png', { query: '?url', eager: true, import: 'default' }),
  sounds: import.meta.glob('@game/assets/platformer/*.ogg', { query: '?url', eager: true, import: 'default' }),
};

/** Lives and coins go on from course to course, for as long as the page is open. */
const landRun: LandRun = { lives: -1, coins: 0 };

export const createModule: GameRoom['createModule'] = (component, host) => {
  addTexts(platformerTexts);
  return new PlatformerGame(optionsOf(component, plat3dDefaults), host);
};

/**
 * One `land` is shared by all parts. `step` moves it on through `stepLand`; `show` then brings the
 * course, the figures, the camera and the counters up to it. The looks write a little back: the
 * camera its angle `camYaw`, the course view the timers of its small movements.
 */
class PlatformerGame extends ActionGame<'jump' | 'pound' | 'run'> {
  readonly viewH = 10;

  private readonly land;
  private readonly course: CourseView;
  private readonly figures: Figures;
  private readonly camera: LandCamera;
  private readonly hud: LandHud;
  /** Seconds behind the title. */
  private idleT = 0;

  constructor(config: Plat3dConfig, host: EngineHooks) {
    super(host, {
      code: 'p3',
      controls: {
        pound: { by: ['KeyC', 'ControlLeft', 'KeyK', 'Pad1', 'Pad6', 'Pad7'], touch: 'Pisão' },
        jump: { by: ['jump', 'KeyJ', 'Pad0'], touch: 'Pular', isBig: true },
        run: { by: ['ShiftLeft', 'ShiftRight', 'Pad2', 'Pad3'] },
      },
      bestKey: 'land.best',
    });
    const { def, entities, pictures, world } = host;
    const things = entities.map(entity => entity.def);
    // `foundCheeses` reads what is kept under `bestKey`, so it can be asked only after `super`.
    const level = { start: def.start.pos, killY: def.killY, things, best: this.foundCheeses() };
    // `landRun` itself is handed over, not a copy, so that the next course goes on with the same
    // lives and coins.
    this.land = newLand(config, level, world, this.landHost(), landRun);
    // `own` holds ranks among `things`, which was mapped one to one from `entities`, so the same
    // rank finds the entity. The course shows these itself; left in the level, they would stand
    // there twice.
    for (const i of this.land.course.own) entities[i]?.remove();
    this.course = new CourseView(this.land, pictures);
    this.figures = new Figures(this.land);
    this.camera = new LandCamera(this.land, host.cam);
    this.hud = new LandHud(this.land, this.layer.hud, pictures.urls.icone_rato);
    this.root.add(this.course.root, this.figures.root);
    this.updateVisual(0, false, false);
  }

  get cam3d() {
    return this.camera.cam3d;
  }

  override update(dt: number): void {
    const { host, land } = this;
    // Both keys in one frame cancel out; one alone gives 1 or −1, an eighth of a turn.
    const turn = Number(host.hit('rotateRight')) - Number(host.hit('rotateLeft'));
    if (turn !== 0 && land.config.camRotate) {
      this.camera.turn(turn);
      host.sfx('p3_cam', { vol: 0.4 }, 'rotate');
    }
    super.update(dt);
  }

  protected step(dt: number): void {
    const { pad } = this;
    const { hero } = this.land;
    // Read before the step, because the step itself may bring the hero back and clear `dead`.
    const wasDead = hero.dead > 0;
    stepLand(
      this.land,
      {
        x: pad.x,
        y: pad.y,
        jump: pad.held('jump'),
        jumpHit: pad.hit('jump'),
        pound: pad.held('pound'),
        poundHit: pad.hit('pound'),
        // A thumb that is pushed all the way runs.
        run: pad.held('run') || (this.host.device() === 'touch' && Math.hypot(pad.x, pad.y) > 0.92),
      },
      dt,
    );
    // This is the one frame in which he has come back. Without the jump, the camera's height would
    // glide from where he fell to where he stands now.
    if (wasDead && hero.dead === 0) this.camera.jump();
  }

  protected show(dt: number, isLive: boolean): void {
    // Counts only while play is not live, so the sway starts from the middle each time. It swings
    // 0.6 radians to either side and takes about 42 seconds for a full swing.
    this.idleT = isLive ? 0 : this.idleT + dt;
    this.course.update(dt, performance.now() / 1000);
    this.figures.update(dt, this.steps.part);
    this.camera.update(dt, this.isPlaying, 0.6 * Math.sin(0.15 * this.idleT));
    this.focus.copy(this.land.hero.body.at);
    if (isLive) this.hud.update();
  }

  /**
   * The card's fields carry other things here: `crystals` the cheeses, `hits` the coins, `falls`
   * the stomps. The percentage counts earlier visits, too: of 5 cheeses, 2 taken now and 1 other
   * known from before give `2/5` but 60%. A course without cheeses counts as 100%, which also
   * avoids dividing by zero.
   */
  completeStats() {
    const { coins, course, stomps } = this.land;
    const { cheeses } = course;
    const taken = cheeses.filter(cheese => cheese.taken).length;
    const known = cheeses.filter(cheese => cheese.taken || cheese.old).length;
    const percent = cheeses.length === 0 ? 100 : Math.round((100 * known) / cheeses.length);
    return {
      crystals: `${taken}/${cheeses.length}`,
      hits: String(coins),
      falls: String(stomps),
      percent: `${percent}%`,
    };
  }

  private landHost(): LandHost {
    const { host } = this;
    // One vector serves all bursts, so its values hold only until the next one.
    const at = new Vector3();
    return {
      sfx: (id, fallback, options) => host.sfx(id, options, fallback),
      burst: (x, y, z, color, count) => host.burst(at.set(x, y, z), color, count),
      shake: amount => host.shake(amount),
      tell: (text, color, values = {}) => {
        // `more` is no placeholder of the text: it is put behind the translated sentence.
        const { more, ...others } = values;
        host.toast(`${translate(text, others)}${more === undefined ? '' : ` ${more}`}`, color);
      },
      achieve: counter => host.achieve(counter),
      gameover: () => {
        this.isPlaying = false;
        host.gameover();
      },
      complete: () => this.complete(),
    };
  }

  /** The cheeses that were found here on any visit, by their ranks. */
  private foundCheeses(): number[] {
    const best = this.loadBest();
    // Anything stored that is no list counts as nothing found, and entries that are not whole
    // numbers are dropped.
    return Array.isArray(best) ? best.filter(Number.isInteger) : [];
  }

  /** What was found is kept before anything is shown. */
  private complete(): void {
    const { host, land } = this;
    const { cheeses } = land.course;
    const taken = cheeses.filter(cheese => cheese.taken).map(({ idx }) => idx);
    // Joined with the earlier finds, so that a poorer visit loses none: [0, 2] kept and [2, 3]
    // taken give [0, 2, 3].
    this.saveBest([...new Set([...this.foundCheeses(), ...taken])]);
    host.achieve('land_levels');
    // Needs all cheeses taken in this one visit; those known only from before don't count.
    if (cheeses.length > 0 && taken.length === cheeses.length) host.achieve('land_all_cheese');
    // A copy, since the body's own vector goes on changing with the hero.
    host.complete(land.hero.body.at.clone(), land.time);
  }

  override dispose(): void {
    this.course.dispose();
    this.figures.dispose();
    super.dispose();
  }
}
