// A foe of the levels in which one roams freely: its strength, what it is up to, and how it looks. What it does is the
// business of the adventure features, which write the fields here.
import { Color, Vector3 } from 'three';
import { hasSheet, SpriteStrip, sheetFrame } from '../base/sheets';
import type { EntityDef } from '../level/definition';
import { numberOf, textOf } from '../level/values';
import { Entity } from './entity';
import { FlatPicture, type PictureTone } from './flatPicture';
import {
  type FoeKind,
  type FoeShot,
  type FoeSpec,
  foeArtFrames,
  foeHues,
  foeKind,
  foeKinds,
  foeShot,
} from './foeKinds';
import { HealthBar } from './healthBar';

export interface FoeConfig extends FoeSpec {
  readonly sheet: string;
}

const bossSize = 2.6;
const bossHp = 250;
const bossChase = 12;
const flightHeight = 0.9;

/** Volleys a second. */
const fireRates: Readonly<Record<FoeShot, number>> = { ring: 0.55, spiral: 9, aimed: 0.8, burst: 0.5 };

/** Seconds; the usual blows follow each other faster. */
const hurtTime = 0.4;
const hurtFlashTime = 0.2;
/** Part of the way that a push takes in a second, at its beginning. */
const pushEase = 18;
const dyingTime = 0.35;

const plain = new Color('#ffffff');
/** On a picture as pale as a ghost's, a hue alone hardly shows. */
const burning = new Color('#ffa245');
const hurt = new Color('#ff8080');
/** Brighter than white: it is about to strike. */
const warning = new Color(2.4, 2.2, 1.5);

export class Foe extends Entity {
  readonly kind: FoeKind;
  readonly cfg: FoeConfig;
  readonly sprite: SpriteStrip;
  /** Where its feet are. */
  readonly at = new Vector3();
  hp: number;
  readonly maxHp: number;
  readonly speedMul: number;
  /** The side of the screen to which it looks. */
  facing: 1 | -1 = 1;
  moving = false;
  /** Where it strolls, and for how many seconds more. */
  readonly wander = new Vector3();
  wanderT = 0;
  /** Seconds left of reeling from a hit. */
  hurtT = 0;
  /** Seconds since its last hit; 0 while it lives. */
  dying = 0;
  readonly boss: boolean;
  /** When the player was last looked at, he was coming down on it. */
  under = false;

  // Shooting.
  readonly shot: FoeShot | undefined;
  readonly fireRate: number;
  readonly shootRange: number;
  /** Seconds to the next volley. */
  shotT = 0.6 + 0.8 * Math.random();
  /** The angle at which a spiral has arrived. */
  spinA = 0;
  /** Bullets left of a burst, and seconds to the next of them. */
  burstN = 0;
  burstT = 0;
  /** Volleys that a boss has fired. */
  bossPhase = 0;
  /** A volley is being wound up. */
  armed = false;

  // Charging.
  /** Seconds left of the warning before a charge or a volley, and all that it lasts. */
  windup = 0;
  windupMax = 0;
  /** Seconds left of a charge, and seconds before there may be another. */
  charge = 0;
  chargeCd = 1.5;
  readonly chargeDir = new Vector3();

  private readonly flat: FlatPicture | undefined;
  private readonly hpBar = new HealthBar();

  constructor(def: EntityDef) {
    super(def);
    this.kind = foeKind(def.kind);
    this.boss = def.boss === true;
    this.cfg = configure(def, this.kind, this.boss);
    this.hp = this.maxHp = numberOf(def, 'hp', this.boss ? bossHp : this.cfg.hp);
    this.speedMul = numberOf(def, 'speed', 1);
    this.shot = foeShot(def.shoot) ?? (this.boss ? 'ring' : undefined);
    this.fireRate = numberOf(def, 'fireRate', fireRates[this.shot ?? 'ring']);
    this.shootRange = numberOf(def, 'shootRange', this.boss ? 13 : 8);
    this.billboard = true;

    const { height, sheet } = this.cfg;
    this.sprite = new SpriteStrip(sheet, height);
    if (!hasSheet(sheet)) {
      this.flat = new FlatPicture(foeArtFrames[this.kind], height, pictureTone(def, this.kind, this.boss));
      this.sprite.setVisible(false);
      this.sprite.root.add(this.flat);
    }
    this.hpBar.position.y = height + 0.25;
    if (this.boss) this.hpBar.scale.set(2.2, 1.6, 1);
    this.sprite.root.add(this.hpBar);
    this.obj.add(this.sprite.root);
    this.goHome();
  }

  /** The middle of its body. */
  override center(out: Vector3): Vector3 {
    out.copy(this.at).y += this.cfg.height / 2;
    return out;
  }

  get radius(): number {
    return Math.max(0.3, 0.4 * this.sprite.width);
  }

  /** Takes a blow. True when it was the last. */
  hit(damage: number): boolean {
    if (this.dying > 0) return false;
    this.hp -= damage;
    this.hurtT = hurtTime;
    this.hpBar.set(Math.max(0, this.hp / this.maxHp));
    if (this.hp > 0) return false;
    this.dying = 0.001;
    return true;
  }

  override update(dt: number, camYaw: number): void {
    super.update(dt, camYaw);
    this.follow(dt);
    this.swell();
    if (this.flat) this.flat.show(this.t, this.moving, this.facing, this.tint());
    else this.showSheet();
    this.hurtT = Math.max(0, this.hurtT - dt);
    if (this.dying > 0) this.shrink(dt);
  }

  /** One that comes back is whole again, and at home. */
  override revive(): void {
    super.revive();
    this.hp = this.maxHp;
    this.dying = this.hurtT = this.windup = this.charge = this.burstN = 0;
    this.armed = false;
    this.hpBar.visible = false;
    this.obj.scale.setScalar(1);
    this.goHome();
  }

  private goHome(): void {
    const [x, y, z] = this.pos;
    this.at.set(x, y - 0.5 + (this.cfg.fly ? flightHeight : 0), z);
    this.obj.position.copy(this.at);
  }

  /** A blow has put it back at once; it is seen to slide there. */
  private follow(dt: number): void {
    const { at, cfg, hurtT, obj, t } = this;
    const part = hurtT > 0 ? Math.min(1, pushEase * dt) : 1;
    obj.position.x += part * (at.x - obj.position.x);
    obj.position.y = at.y + (cfg.fly ? 0.08 * Math.sin(3 * t) : 0);
    obj.position.z += part * (at.z - obj.position.z);
  }

  /** It draws itself up before it strikes, and leans into a charge. */
  private swell(): void {
    const { charge, windup, windupMax } = this;
    const size = windup > 0 ? 1 + 0.16 * (1 - windup / windupMax) : 1;
    if (charge > 0) this.obj.scale.set(1.12 * size, 0.9 * size, size);
    else this.obj.scale.setScalar(size);
  }

  private tint(): Color {
    if (this.windup > 0 && Math.floor(18 * this.windup) % 2 === 1) return warning;
    if (this.hurtT > hurtTime - hurtFlashTime) return hurt;
    return this.flat && this.kind === 'firebat' ? burning : plain;
  }

  private showSheet(): void {
    const { moving, sprite, t } = this;
    sprite.face(0, this.facing);
    sprite.setFrame(sheetFrame(sprite.key, moving, t, moving ? 10 : 6) ?? this.usualFrame());
    sprite.tint(this.tint());
  }

  /** The frame of a sheet that doesn't tell which of its frames are for what. */
  private usualFrame(): number {
    const { moving, t } = this;
    switch (this.kind) {
      case 'bat':
      case 'firebat':
        return Math.floor(10 * t) % 2;
      case 'eye':
        return Math.sin(0.9 * t) > 0.95 ? 1 : 0;
      case 'slime':
        if (moving) return 2;
        return Math.sin(4 * t) > 0.6 ? 1 : 0;
      default:
        return moving ? 1 + (Math.floor(4 * t) % 2) : 0;
    }
  }

  private shrink(dt: number): void {
    this.dying += dt;
    this.obj.scale.setScalar(Math.max(0, 1 - 3 * this.dying));
    if (this.dying > dyingTime) this.remove();
  }
}

function configure(def: EntityDef, kind: FoeKind, boss: boolean): FoeConfig {
  const spec = foeKinds[kind];
  const sheet = textOf(def, 'sheet');
  const usualHeight = (sheet ? 1.1 : spec.height) * (boss ? bossSize : 1);
  return {
    ...spec,
    sheet: sheet || kind,
    height: numberOf(def, 'height', usualHeight),
    chase: boss ? Math.max(bossChase, spec.chase) : spec.chase,
  };
}

function pictureTone(def: EntityDef, kind: FoeKind, boss: boolean): PictureTone {
  const own = typeof def.hue === 'number' ? def.hue : undefined;
  return { hue: own ?? foeHues[kind], dark: boss && own !== undefined ? 0.8 : 1 };
}
