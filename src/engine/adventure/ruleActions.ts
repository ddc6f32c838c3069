// What a level's rules can do to the world beside giving and taking items.
import { MathUtils, Vector3 } from 'three';
import { translate } from '../base/language';
import { soundEffectNames } from '../base/sound';
import type { Entity } from '../entities/entity';
import { catalogByType, componentDefaults } from '../level/catalog';
import { colorPowerNames } from '../level/colorPowers';
import { numberOf, textOf } from '../level/values';
import type { Engine } from '../run/engine';
import { showHudParts } from '../run/load/components';
import { playerFocus } from '../run/picture/cameraGoal';
import { isoFree, spawnController } from '../run/play/controllers';
import { puffBlocks } from '../run/play/effects';
import { damage, die } from '../run/play/mishaps';
import { afterTalk, fillText, openDialog } from './dialogs';
import { amountOf, type RuleAction } from './levelRecords';

type Deed = (engine: Engine, action: RuleAction) => void;

const powerColor = '#c9a8ff';

/** The most mana in a level without spells. */
const freeMana = 999;

/**
 * Scratch vector that the deeds share: what it holds lasts only until the next of them writes to
 * it.
 */
const place = new Vector3();

/**
 * `give` and `take` are not here, as `RuleEngine` carries them out itself. `win` and `lose` hand a
 * function to `afterTalk`, so the player's place is read when that function runs and not when the
 * rule fires.
 */
const deeds: ReadonlyMap<string, Deed> = new Map<string, Deed>([
  ['message', (engine, action) => engine.ui.toast(fillText(engine, textOf(action, 'text')), '#ffd21f')],
  ['say', (engine, action) => openDialog(engine, linesOf(textOf(action, 'text')), textOf(action, 'name'))],
  ['win', engine => afterTalk(engine, () => engine.completeLevel(place.copy(engine.player)))],
  ['lose', engine => afterTalk(engine, () => loseAll(engine))],
  ['damage', (engine, action) => damage(engine, amount(action), -engine.player.facing)],
  ['heal', heal],
  ['score', (engine, action) => changeRun(engine, 'score', engine.eng.score + amount(action))],
  ['time', (engine, action) => changeRun(engine, 'time', engine.eng.time + amount(action))],
  ['mana', changeMana],
  ['show', show],
  ['hide', hide],
  ['blocks', toggleBlocks],
  ['channel', setChannel],
  ['teleport', teleport],
  ['power', (engine, action) => setPower(engine, textOf(action, 'mechanic'), true)],
  ['unpower', (engine, action) => setPower(engine, textOf(action, 'mechanic'), false)],
  ['airJumps', setAirJumps],
  ['sound', (engine, action) => playSound(engine, textOf(action, 'sound'))],
]);

/** Does what a rule asks for, if it is anything known. */
export function ruleAction(engine: Engine, action: RuleAction): void {
  deeds.get(action.type)?.(engine, action);
}

/** The run is lost, however many hearts are left. */
export function loseAll(engine: Engine): void {
  // A loss that arrives when play is already over changes nothing.
  if (engine.state !== 'playing') return;
  engine.hp = 0;
  engine.refreshHud();
  die(engine, engine.player.facing);
}

/**
 * An action without `n` counts as 1, as it does for `give` and `take`.
 */
function amount(action: RuleAction): number {
  return amountOf(action, 'n', 1);
}

/**
 * Blank lines are dropped and the others keep their spaces: "a", " ", "b" on three lines give "a"
 * and "b".
 */
function linesOf(text: string): string[] {
  return text.split(/\r?\n/).filter(line => line.trim());
}

/**
 * Hearts over the maximum are lost: 2 of 3 and a heal of 5 make 3.
 */
function heal(engine: Engine, action: RuleAction): void {
  engine.hp = Math.min(engine.maxHp, engine.hp + amount(action));
  engine.ui.bumpHeart();
  engine.refreshHud();
}

/**
 * The value is set before the event, so conditions already see the new number. The rules that hear
 * `change` run at once, before the next action of the rule that asked for this.
 */
function changeRun(engine: Engine, value: 'score' | 'time' | 'mana', to: number): void {
  engine.eng[value] = to;
  engine.rules.fire('change');
}

/**
 * With 90 of 100 mana, 20 more make 100; a loss greater than what is left makes 0.
 */
function changeMana(engine: Engine, action: RuleAction): void {
  changeRun(engine, 'mana', MathUtils.clamp(engine.eng.mana + amount(action), 0, mostMana(engine)));
}

function mostMana(engine: Engine): number {
  return numberOf(engine.comp('spells'), 'mana', freeMana);
}

/**
 * The first test matters when an action has no target: without it, `undefined` would equal the
 * missing tag of each untagged entity. The result is a new array, so callers may remove entities
 * while they go through it.
 */
function tagged({ entities }: Engine, { target }: RuleAction): Entity[] {
  return entities.filter(({ def }) => def.tag && def.tag === target);
}

function show(engine: Engine, action: RuleAction): void {
  for (const entity of tagged(engine, action)) {
    // To revive a living foe would heal it and send it home.
    if (!entity.alive) entity.revive();
    // Entities that were already there get the burst too.
    engine.burst(entity.center(place), '#ffffff', 16, 4);
  }
}

function hide(engine: Engine, action: RuleAction): void {
  for (const entity of tagged(engine, action)) entity.remove();
}

/** Shows the group when any block of it is hidden, and hides it otherwise. */
function toggleBlocks(engine: Engine, action: RuleAction): void {
  const { world } = engine;
  const group = textOf(action, 'group');
  if (!group) return;
  // The first call tells which blocks it brought back. Of five blocks with two hidden, those two
  // appear and the second call is not made; only a group that was wholly visible gets hidden.
  const shown = world.setGroupHidden(group, false);
  const changed = shown.length > 0 ? shown : world.setGroupHidden(group, true);
  if (changed.length === 0) return;
  puffBlocks(engine, changed, 50, 6);
  engine.shake = Math.max(engine.shake, 0.15);
}

function setChannel(engine: Engine, { channel }: RuleAction): void {
  // A channel that is no known color finds `undefined`, which leaves no color active.
  engine.world.state.activeColor = colorPowerNames.find(color => color === channel);
  engine.refreshHud();
}

function teleport(engine: Engine, action: RuleAction): void {
  // Of several entities with the tag the first is the goal, even if it is hidden.
  const [goal] = tagged(engine, action);
  if (!goal) return;
  engine.player.spawnAt(goal.pos);
  spawnController(engine, goal.pos);
  // Comes last, when player and controller are both at the goal.
  engine.cam.target.copy(playerFocus(engine));
}

/** Adds a component to the level that is played, with the catalog's values, or takes it out. */
function setPower(engine: Engine, type: string, on: boolean): void {
  const entry = catalogByType.get(type);
  if (!entry) return;
  // Asked before the list changes, since afterwards the component would be found each time.
  const isNew = on && !engine.has(type);
  // Taking out the old one first keeps a type from being there twice. A power that the level
  // already has goes back to the catalog's values, but gets no new mana, time or notice.
  const others = engine.comps.filter(component => component.type !== type);
  engine.comps = on ? [...others, componentDefaults(type)] : others;
  if (isNew) {
    // `mostMana` looks up the `spells` component, so this has to follow the change of `comps`.
    if (type === 'spells') engine.eng.mana = mostMana(engine);
    if (type === 'timer') engine.eng.time = numberOf(engine.comp('timer'), 'start', 0);
    engine.ui.toast(translate('Novo poder: {p}!', { p: translate(entry.label) }), powerColor);
    engine.burst(place.copy(engine.player), powerColor, 40, 5);
  }
  showHudParts(engine);
  engine.refreshHud();
}

function setAirJumps(engine: Engine, action: RuleAction): void {
  const free = isoFree(engine);
  engine.player.airJumps = amount(action);
  // The free isometric controller has a count of its own, which must agree with the player's.
  if (free) free.airJumps = amount(action);
}

function playSound({ sfx }: Engine, name: string): void {
  // A built-in effect goes before a file of the same name.
  if (soundEffectNames.includes(name)) sfx.play(name);
  else sfx.playFile(name);
}
