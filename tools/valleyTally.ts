// What is noted while somebody plays the valley: how long, how often, and where it went wrong.
import type { Mind } from '../journeys/valley/mind';
import type { RpgHero } from '../src/engine/rpg/data/heroes';
import type { RpgGame } from '../src/engine/rpg/play/game';
import type { RpgUnit } from '../src/engine/rpg/play/unit';

/** Seconds without any progress that are a fault of the game's. */
const patience = 5;

/**
 * Time comes in by two ways: `pass` for each frame played and `wait` for stories, during which no
 * frame runs. Both add the same amount to `seconds` and to one entry of `spent`, so the entries
 * add up to the whole. `look` searches for standstills after a thought, and `note` records
 * finished quests. The player himself counts `potions`, `changes` and `sold`.
 */
export class ValleyTally {
  seconds = 0;
  /**
   * A part of `seconds`, not an addition to it.
   */
  windows = 0;
  potions = 0;
  changes = 0;
  sold = 0;
  /**
   * Gold that came in while no window was being read.
   */
  found = 0;
  readonly spent: Record<string, number> = {};
  readonly quests: { id: string; level: number; minute: number; deaths: number; potions: number }[] = [];
  readonly hangs: string[] = [];
  readonly falls: string[] = [];
  readonly bosses: Record<string, number> = {};
  /** Seconds from the first hit to the fall, by kind of monster. */
  readonly fights: Record<string, number[]> = {};

  private readonly done = new Set<string>();
  /**
   * When each wounded foe was first seen below full health.
   */
  private readonly struck = new Map<RpgUnit, number>();
  /**
   * Place, progress and time of the last moment at which something moved on.
   */
  private readonly last = { x: 0, z: 0, sum: 0, at: 0 };
  private wasDead = false;
  private gold = 0;

  /** As he was last; each level reads him anew. */
  hero: RpgHero;

  constructor(hero: RpgHero) {
    this.hero = hero;
    // What he starts with must not count as found.
    this.gold = hero.gold;
  }

  wait(what: string, seconds: number): void {
    this.seconds += seconds;
    // Reading is no standstill, so the patience starts anew.
    this.last.at = this.seconds;
    this.windows += seconds;
    this.spent[what] = (this.spent[what] ?? 0) + seconds;
  }

  pass(game: RpgGame, mind: Mind, dt: number, isReading: boolean): void {
    this.seconds += dt;
    // While a game has no hero, the last one known stays.
    this.hero = game.hero ?? this.hero;
    if (isReading) this.windows += dt;
    const what = isReading ? 'windows' : mind.doing;
    this.spent[what] = (this.spent[what] ?? 0) + dt;
    if (isReading) this.last.at = this.seconds;
    // Only a rise counts: from 50 to 40 adds nothing, from there to 47 adds 7. The purse is
    // remembered in every frame, also while he reads, so that gains from then are not taken for
    // finds later.
    if (this.hero.gold > this.gold && !isReading) this.found += this.hero.gold - this.gold;
    this.gold = this.hero.gold;
    for (const unit of game.units) {
      if (unit.faction !== 1) continue;
      const since = this.struck.get(unit);
      if (since === undefined) {
        // A foe that falls in the very frame of its first wound never gets in here, and so has no
        // entry in `fights`.
        if (unit.hp < unit.maxHp && !unit.dead) this.struck.set(unit, this.seconds);
      } else if (unit.dead) {
        const name = `${unit.champion ? 'champion ' : ''}${unit.mobId}`;
        // First wounded at second 100 and dead at 112 gives 12. A foe that is back at full health
        // is forgotten instead, and its next wound starts a new fight.
        this.fights[name] = [...(this.fights[name] ?? []), this.seconds - since];
        this.struck.delete(unit);
      } else if (unit.hp >= unit.maxHp) this.struck.delete(unit);
    }
    const isDead = game.phase === 'dead';
    // Only the first frame of a death counts, or each frame until he rises would add a fall.
    if (isDead && !this.wasDead) {
      // Those who had him as their target at that moment, which need not be the one who struck
      // last; the list can be empty.
      const near = game.units.filter(unit => unit.faction === 1 && !unit.dead && unit.target === game.heroUnit);
      const names = near.map(({ champion, lvl, mobId }) => `${champion ? '*' : ''}${mobId} ${lvl}`).join(', ');
      this.falls.push(`level ${this.hero.level} (${mind.doing}) by ${names}`);
    }
    this.wasDead = isDead;
  }

  /** After each thought. */
  look(game: RpgGame, mind: Mind): void {
    this.note(game);
    const { heroUnit, hp, loot, units } = game;
    if (!heroUnit) return;
    const { gold, kills, xp } = this.hero;
    // Only foes that have a target count, so that those in a fight show its progress by their
    // health.
    const foes = units.reduce((sum, unit) => sum + (unit.faction === 1 && unit.target ? unit.hp : 0), 0);
    // The parts have no common unit. What matters is only that the sum changes when something
    // happens.
    const sum = foes + gold + kills + xp + loot.length + hp;
    const { last } = this;
    // Measured from the last noted state, not from the last thought, so small steps add up. A foe
    // that falls from 50 to 47 health is progress, one that falls to 49 is not yet.
    if (Math.hypot(heroUnit.x - last.x, heroUnit.z - last.z) > 1 || Math.abs(sum - last.sum) > 2) {
      Object.assign(last, { x: heroUnit.x, z: heroUnit.z, sum, at: this.seconds });
    } else if (this.seconds - last.at > patience) {
      const place = `${heroUnit.x.toFixed(1)}, ${heroUnit.z.toFixed(1)} in ${game.host.def.id}`;
      this.hangs.push(`${Math.round(this.seconds)} s: ${mind.doing} at ${place}, foe ${mind.foe?.mobId}`);
      // A long standstill is thus noted about every five seconds, not with each thought.
      last.at = this.seconds;
      if (process.env.TRACE)
        console.log(
          JSON.stringify({
            d: mind.doing,
            dead: heroUnit.dead,
            hp,
            ms: game.stats.ms,
            pc: game.portalCast,
            wh: game.whirl.t,
            slow: heroUnit.slow,
            cell: game.hero?.inv.filter(i => !i).length,
            cls: this.hero.cls,
            cd: game.cooldowns,
            wu: heroUnit.windup,
            st: heroUnit.stun,
            path: heroUnit.path,
            pr: game.projectiles.length,
            res: game.res,
            lu: mind.foe && game.grid.los(heroUnit.x, heroUnit.z, mind.foe.x, mind.foe.z, true),
            ph: game.phase,
            qs: Object.entries(this.hero.quests)
              .filter(([, q]) => q.s !== 'done')
              .map(([id, q]) => id + q.s),
            w: mind.way.slice(0, 3),
            g: mind.goal,
            q: mind.quarry && [
              mind.quarry.mobId,
              mind.quarry.x,
              mind.quarry.z,
              mind.quarry.dead,
              mind.quarry.returning,
              mind.quarry.fleeTime,
            ],
            gu: [...mind.givenUp.values()],
            t: game.time,
            h: [heroUnit.x, heroUnit.z],
            o: game.control.order?.type,
            foe: mind.foe && [mind.foe.mobId, mind.foe.x, mind.foe.z, mind.foe.hp],
            near: units
              .filter(u => !u.dead && u.faction === 1 && u.dist(heroUnit) < 12)
              .map(u => [u.mobId, u.x.toFixed(1), u.z.toFixed(1), u.returning, u.target === heroUnit]),
          }).slice(0, 900),
        );
    }
  }

  /** Which quests are done by now. */
  note({ hero }: RpgGame): void {
    // Can be called as often as one likes, since `done` lets each quest through once. `deaths` and
    // `potions` are the totals up to then, not those of this quest alone.
    for (const [id, { s }] of Object.entries(hero?.quests ?? {})) {
      if (s !== 'done' || this.done.has(id)) continue;
      this.done.add(id);
      const { deaths, level } = this.hero;
      this.quests.push({ id, level, minute: this.seconds / 60, deaths, potions: this.potions });
    }
  }
}
