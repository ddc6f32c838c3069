// What happens by a level's own rules: it counts the player's items, and reacts to events and to the clock. All that a
// rule does beside giving and taking items is left to a host.
import type { FieldValue } from '../level/definition';
import {
  amountOf,
  idOf,
  type LevelItemDef,
  type LevelRule,
  type RuleAction,
  type RuleCondition,
  type RuleTrigger,
} from './levelRecords';

export interface RuleHost {
  /** A value of the run; its name begins with a dollar sign. */
  gameVar(name: string): number;
  act(action: RuleAction): void;
  /** Some item was given or taken. */
  itemsChanged(): void;
}

interface RuleState {
  readonly rule: LevelRule;
  /** Seconds of an `every` rule's period that have passed. */
  timer: number;
  /** It was to fire once, and has. */
  done: boolean;
}

/** Events that may be under way at once, each raised by an action of the one before. */
const deepestEvent = 9;

export class RuleEngine {
  readonly itemDefs: readonly LevelItemDef[];
  /** How many the player has, by item id. */
  readonly items: Map<string, number>;
  /** The keys that rules wait for. */
  readonly keys: readonly string[];
  private readonly host: RuleHost;
  private readonly states: readonly RuleState[];
  /** Seconds since the level began. */
  private t = 0;
  private depth = 0;

  constructor(rules: readonly LevelRule[], itemDefs: readonly LevelItemDef[], host: RuleHost) {
    this.host = host;
    this.itemDefs = itemDefs;
    this.items = new Map(itemDefs.map(({ id, start }) => [id, Math.max(0, start)]));
    this.states = rules.map(rule => ({ rule, timer: 0, done: false }));
    this.keys = [...new Set(rules.flatMap(({ off, when }) => (off || when.type !== 'key' ? [] : when.key || [])))];
  }

  count(item: string): number {
    return this.items.get(item) ?? 0;
  }

  /** Gives that many of an item, or takes them for an `n` below 0; the player never owes any. */
  add(item: string, n: number): void {
    if (!item) return;
    this.items.set(item, Math.max(0, this.count(item) + n));
    this.host.itemsChanged();
    this.fire('change');
  }

  check(conditions: readonly RuleCondition[]): boolean {
    return conditions.every(condition => holds(this.value(condition.var), condition));
  }

  /** Raises an event. `args` is what it is about: one thing, several or nothing. */
  fire(type: string, args: FieldValue | readonly FieldValue[] = []): void {
    if (this.depth === deepestEvent) return;
    this.depth++;
    try {
      const about = [args].flat();
      for (const state of this.states) {
        const { off, when } = state.rule;
        if (!off && !state.done && when.type === type && isMeant(when, about)) this.attempt(state);
      }
    } finally {
      this.depth--;
    }
  }

  /** Moves the clock on and runs the rules that follow it. */
  update(dt: number): void {
    const before = this.t;
    this.t += dt;
    for (const state of this.states) {
      const { off, when } = state.rule;
      if (off || state.done || when.seconds <= 0) continue;
      if (when.type === 'every') {
        state.timer += dt;
        if (state.timer < when.seconds) continue;
        state.timer -= when.seconds;
        this.attempt(state);
      } else if (when.type === 'after' && before < when.seconds && this.t >= when.seconds) {
        this.attempt(state);
      }
    }
  }

  private value(name: string): number {
    return name.startsWith('$') ? this.host.gameVar(name) : this.count(name);
  }

  private attempt(state: RuleState): void {
    const { rule } = state;
    if (!this.check(rule.if)) return;
    // Before its actions: the events that they raise must not fire it again.
    state.done = rule.once;
    for (const action of rule.do) this.run(action);
  }

  private run(action: RuleAction): void {
    if (action.type === 'give') this.add(idOf(action.item), amountOf(action, 'n', 1));
    else if (action.type === 'take') this.add(idOf(action.item), -amountOf(action, 'n', 1));
    else this.host.act(action);
  }
}

function isMeant({ key, target, type }: RuleTrigger, about: readonly FieldValue[]): boolean {
  if (type === 'key') return about.includes(key);
  return target === undefined || about.includes(target);
}

function holds(left: number, { op, value }: RuleCondition): boolean {
  switch (op) {
    case '>=':
      return left >= value;
    case '>':
      return left > value;
    case '==':
      return left === value;
    case '!=':
      return left !== value;
    case '<':
      return left < value;
    default:
      return left <= value;
  }
}
