// The counters of a run on the screen, in their order.
import { formatTime } from '../base/common';
import { translate } from '../base/language';
import { numberOf } from '../level/values';
import type { Engine } from '../run/engine';
import type { StatEntry } from '../ui/hudCounters';
import { countedChain } from './lights';

/**
 * Each part gives undefined when its counter has no place in this level, and the filter drops it.
 * `updateStats` asks for a new list only when a number in `readCounters` has moved, so a new
 * counter needs an entry there too.
 */
export function statList(engine: Engine): StatEntry[] {
  return [
    timeStat(engine),
    cleanStat(engine),
    scoreStat(engine),
    manaStat(engine),
    ...itemStats(engine),
    zoneStat(engine),
    shieldStat(engine),
    magnetStat(engine),
  ].filter(stat => stat !== undefined);
}

/** Writes down as numbers what the run's counters show. Items are not among them: they tell of their changes. */
export function readCounters(engine: Engine, out: number[]): void {
  // Each number keeps its own index, since `updateStats` compares them one by one with those of
  // the last tick. They are rounded as they are shown: from 12.4 to 12.3 seconds both give 13, and
  // the list isn't built again.
  const { eng } = engine;
  out[0] = Math.ceil(eng.time);
  // Needs its own entry: with a warning at 10, going from 10 to 9.98 seconds still shows 10 but
  // turns the warning on.
  out[1] = Number(timeIsShort(engine));
  out[2] = eng.score;
  out[3] = countedChain(eng);
  out[4] = Math.floor(eng.mana);
  out[5] = engine.adventure.zone.i;
  out[6] = Number(eng.shield);
  out[7] = Math.ceil(eng.magnetT);
  out[8] = engine.tool?.percent ?? 0;
}

function timeStat(engine: Engine): StatEntry | undefined {
  if (!engine.has('timer')) return undefined;
  // Rounded up, so that 0 appears only when the time is really over.
  const value = formatTime(Math.ceil(engine.eng.time));
  return { id: 'time', icon: '⏱', value, color: '#9ad8ff', warn: timeIsShort(engine) };
}

function timeIsShort(engine: Engine): boolean {
  return engine.eng.time < numberOf(engine.comp('timer'), 'warning', 0);
}

function cleanStat(engine: Engine): StatEntry | undefined {
  const { tool } = engine;
  if (!tool || !engine.has('cleaning') || engine.has('dentalEdu')) return undefined;
  return { id: 'clean', icon: '🦷', value: `${tool.percent}%`, bar: tool.percent / 100, color: '#7fe8ff' };
}

function scoreStat(engine: Engine): StatEntry | undefined {
  if (!engine.has('score')) return undefined;
  // Where the other display tells the combo, the factor is left out here. Otherwise a score of 5
  // in a chain of 4 reads "5 ×4", and a chain of 1 shows the score alone.
  const chain = engine.eui?.tells('combo') ? 1 : countedChain(engine.eng);
  const value = `${engine.eng.score}${chain > 1 ? ` ×${chain}` : ''}`;
  return { id: 'score', icon: '✦', value, color: '#ffd21f' };
}

function manaStat(engine: Engine): StatEntry | undefined {
  const spells = engine.comp('spells');
  if (!spells) return undefined;
  const { mana } = engine.eng;
  // The level's `mana` is both what a run starts with and the most that `regainMana` fills up to,
  // so it makes a full bar.
  const bar = mana / numberOf(spells, 'mana', 1);
  // Only an explicit false takes the special away; a level that says nothing about `nova` keeps
  // it.
  const actions = spells.nova === false ? ['attack'] : ['attack', 'special'];
  return { id: 'mana', icon: '✨', value: String(Math.floor(mana)), bar, color: '#b46bff', actions };
}

function itemStats({ rules }: Engine): StatEntry[] {
  return rules.itemDefs
    .filter(({ hud, id }) => hud === true || (hud === 'auto' && rules.count(id) > 0))
    .map(({ icon, id }) => ({
      id: `item-${id}`,
      icon: icon ? `img:${icon}` : '◆',
      value: String(rules.count(id)),
      color: '#fff',
    }));
}

/** A notice has told the names of the deeper zones; there it keeps to what lights are worth. */
function zoneStat(engine: Engine): StatEntry | undefined {
  const { mult, name } = engine.adventure.zone;
  if (!name || !engine.has('zones')) return undefined;
  const value = mult === 1 ? translate(name) : `×${mult}`;
  return { id: 'zone', icon: '🌊', value, color: '#9ad8ff' };
}

function shieldStat({ eng, eui }: Engine): StatEntry | undefined {
  return eng.shield && !eui?.tells('effects') ? { id: 'shield', icon: '🛡', value: '', color: '#7fff9a' } : undefined;
}

function magnetStat({ eng, eui }: Engine): StatEntry | undefined {
  // Rounded up like the time, the last fraction of a second still reads 1.
  if (eng.magnetT <= 0 || eui?.tells('effects')) return undefined;
  return { id: 'magnet', icon: '🧲', value: String(Math.ceil(eng.magnetT)), color: '#ff5ad1' };
}
