/*
 * Checks the rule engine without a game. Plain records go through `readRules` and `readItems` into
 * a `RuleEngine` whose host only writes down the type of each action that it is asked for. Tests
 * fire events or move the clock, then compare that list with what they expect. `give` and `take`
 * never reach the host, so item counts show their effect. The last test is about the readers
 * alone.
 */
import { expect, test, vi } from 'vitest';
import type { CarriedRecord, LevelDef } from '../level/definition';
import { readButtons, readItems, readRules } from './levelRecords';
import { RuleEngine } from './ruleEngine';

/** A level as its file might hold it. */
function levelOf(parts: Record<string, unknown>): LevelDef {
  // The double cast lets a test pass shapes that the type forbids, such as `rules: 5`.
  return { id: 'prova', ...parts } as unknown as LevelDef;
}

/** The rules at work, and a list of all that they ask their host to do. */
function start(rules: readonly CarriedRecord[], items: readonly CarriedRecord[] = []): [RuleEngine, string[]] {
  const deeds: string[] = [];
  const def = levelOf({ rules, items });
  const engine = new RuleEngine(readRules(def), readItems(def), {
    gameVar: name => (name === '$vida' ? 2 : 0),
    act: ({ type }) => deeds.push(type),
    itemsChanged: () => {},
  });
  return [engine, deeds];
}

const act = (type: string): CarriedRecord[] => [{ type }];
const give = (item: string, n?: number): CarriedRecord => ({ type: 'give', item, n });

// An event about several things needs only one of them to match, as "slime" does here. An event
// about nothing matches no target, and a `key` rule compares its key and ignores its target.
test.each<[when: CarriedRecord, event: string, args: string | string[] | undefined, fires: boolean]>([
  [{ type: 'start' }, 'start', undefined, true],
  [{ type: 'start', target: 'x' }, 'start', undefined, false],
  [{ type: 'touch' }, 'touch', 'porta', true],
  [{ type: 'touch', target: '' }, 'touch', 'porta', true],
  [{ type: 'touch', target: 'porta' }, 'touch', 'porta', true],
  [{ type: 'touch', target: 'porta' }, 'touch', 'ponte', false],
  [{ type: 'touch', target: 'porta' }, 'talk', 'porta', false],
  [{ type: 'defeat', target: 'slime' }, 'defeat', ['chefe', 'slime'], true],
  [{ type: 'key', key: 'KeyX', target: 'y' }, 'key', 'KeyX', true],
  [{ type: 'key', key: 'KeyX' }, 'key', 'KeyY', false],
])('a rule for %j hears "%s" about %j: %s', (when, event, args, fires) => {
  const [rules, deeds] = start([{ when, do: act('sound') }]);
  rules.fire(event, args);
  expect(deeds).toHaveLength(fires ? 1 : 0);
});

// `holds` compares numbers strictly, so the row with "3" passes only because `readRules` has
// turned the text into a number.
test.each<[variable: string, op: string, value: unknown, holds: boolean]>([
  ['moeda', '>=', 3, true],
  ['moeda', '>', 3, false],
  ['moeda', '==', '3', true],
  ['moeda', '!=', 3, false],
  ['moeda', '<', 4, true],
  ['moeda', '<=', 2, false],
  ['moeda', 'qualquer', 3, true],
  ['moeda', '==', 'abc', false],
  ['moeda', '!=', 'abc', true],
  ['moeda', '<=', undefined, false],
  ['nada', '==', '', true],
  ['$vida', '==', 2, true],
])('with 3 coins and 2 hearts, %s %s %j is %s', (variable, op, value, holds) => {
  const condition = { var: variable, op, value };
  const [rules, deeds] = start(
    [{ when: { type: 'start' }, if: [condition], do: act('win') }],
    [{ id: 'moeda', start: 3 }],
  );
  rules.fire('start');
  expect(deeds).toHaveLength(holds ? 1 : 0);
});

test('a gift is known at once: rules react to it before the rest of the action list', () => {
  // The gift of `chave` raises `change` inside the first rule, before its message. The second rule
  // then gives 5 `moeda` and asks for `show`. Those coins raise `change` again, but by then the
  // `once` rule is done.
  const [rules, deeds] = start([
    { when: { type: 'start' }, do: [give('chave'), { type: 'message' }] },
    {
      when: { type: 'change' },
      if: [{ var: 'chave', op: '>=', value: 1 }],
      once: true,
      do: [give('moeda', 5), ...act('show')],
    },
    { when: { type: 'start' }, off: true, do: act('lose') },
  ]);
  rules.fire('start');
  expect(deeds).toEqual(['show', 'message']);
  expect([rules.count('chave'), rules.count('moeda')]).toEqual([1, 5]);
  // 5 less 9 stops at 0.
  rules.add('moeda', -9);
  expect(rules.count('moeda')).toBe(0);
});

test('rules that answer each other without end come to a stop, and a failed action leaves nothing open', () => {
  const [rules] = start([{ when: { type: 'change' }, do: [give('eco')] }]);
  rules.add('eco', 1);
  // The call from outside makes 1, and each of the nine nested events adds one more. The tenth
  // event is refused, which leaves 10.
  expect(rules.count('eco')).toBe(10);
  const host = { gameVar: () => 0, itemsChanged: () => {}, act: vi.fn(() => expect.fail('falhou')) };
  const failing = new RuleEngine(readRules(levelOf({ rules: [{ when: { type: 'start' }, do: act('x') }] })), [], host);
  // Twelve is more than the nine events that may be open at once. If a throw left its event open,
  // the tenth call would return quietly instead of throwing.
  for (let i = 0; i < 12; i++) expect(() => failing.fire('start')).toThrow('falhou');
  expect(host.act).toHaveBeenCalledTimes(12);
});

test('timed rules follow the clock', () => {
  const timed = (type: string, seconds?: number): CarriedRecord => ({
    when: { type, seconds },
    do: act(`${type} ${seconds}`),
  });
  // A period of 0 or none at all never fires, so the last two rules stay silent throughout.
  const [rules, deeds] = start([timed('every', 2), timed('after', 1.5), timed('after', 0), timed('every')]);
  const tick = (seconds: number): string[] => {
    rules.update(seconds);
    // Hands over what was done since the last tick and empties the list.
    return deeds.splice(0);
  };
  expect([tick(0.5), tick(0.5), tick(0.5), tick(0.5), tick(0.5)]).toEqual([[], [], ['after 1.5'], ['every 2'], []]);
  // The `every` timer stands at 0.5 and goes to 6.5. An update fires it once at most and takes off
  // 2, so the rest catches up in later updates, even of 0 seconds: 4.5, 2.5, 0.5.
  expect([tick(6), tick(0), tick(0)]).toEqual([['every 2'], ['every 2'], ['every 2']]);
});

test('what a level file holds wrongly is left out with one warning a list', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  // The `null` costs only that action; the rule itself stays.
  const whole = { when: { type: 'start' }, do: [null, { type: 'win' }] };
  const rules = readRules(
    levelOf({ rules: [null, 'x', {}, { do: [] }, { when: { type: 'start' } }, { ...whole, if: [{}] }, whole] }),
  );
  // A rule with a broken condition is left out whole, so only the last of the seven remains.
  expect(rules).toMatchObject([{ do: [{ type: 'win' }] }]);
  expect(warn).toHaveBeenCalledOnce();
  expect(readRules(levelOf({ rules: 5 }))).toEqual([]);
  expect(readItems(levelOf({ items: [{ id: 7, hud: false }, { name: 'sem id' }] }))).toMatchObject([
    { id: '7', hud: false },
  ]);
  expect(readButtons(levelOf({ buttons: [{ id: 'a', corner: 'meio', label: 3 }] }))).toMatchObject([
    { id: 'a', label: '' },
  ]);
  expect(warn).toHaveBeenCalledTimes(3);
  warn.mockRestore();
});
