// A level's rules at work in the engine: what it tells them, and what they can ask it.
import { Vector3 } from 'three';
import { translate } from '../base/language';
import { readNumber, readRecord } from '../base/records';
import { Foe } from '../entities/createEntity';
import type { Entity } from '../entities/entity';
import { textOf } from '../level/values';
import type { Engine } from '../run/engine';
import { checkPortal } from '../run/play/portal';
import { touching } from '../run/play/touching';
import { findActing, touchInset } from './entityComponents';
import { saveHub } from './hub';
import { giveItem } from './items';
import { readButtons, readItems, readRules } from './levelRecords';
import { refreshDoors } from './places';
import { applyUpgrades } from './powers/upgrades';
import { ruleAction } from './ruleActions';
import { RuleEngine } from './ruleEngine';
import { refreshStats } from './runState';

type GameVariable = (engine: Engine) => number;

/**
 * Read anew for each condition, so a rule sees what earlier actions have changed.
 */
const gameVariables: ReadonlyMap<string, GameVariable> = new Map<string, GameVariable>([
  ['$pontos', ({ eng }) => eng.score],
  ['$tempo', ({ eng }) => eng.time],
  ['$mana', ({ eng }) => eng.mana],
  ['$vida', ({ hp }) => hp],
  ['$inimigos', ({ adventure }) => adventure.defeated],
  ['$limpeza', ({ tool }) => tool?.percent ?? 0],
]);

const place = new Vector3();

/** Gives the loaded level its rules, and takes out what it keeps hidden for now. */
export function setupRules(engine: Engine): void {
  const { adventure, def, entities, ui } = engine;
  engine.rules = new RuleEngine(readRules(def), readItems(def), {
    // A name that the map lacks counts as 0.
    gameVar: name => gameVariables.get(name)?.(engine) ?? 0,
    act: action => ruleAction(engine, action),
    // `RuleEngine.add` calls this after it has changed the count and before it raises `change`, so
    // powers and stats are up to date when rules react.
    itemsChanged: () => {
      applyUpgrades(engine);
      // A door may have waited for it.
      if (engine.hub) engine.hub.saveT = 0;
      refreshStats(engine);
      if (engine.state === 'playing') checkPortal(engine);
    },
  });
  adventure.buttons = readButtons(def);
  adventure.acting = findActing(entities);
  // The labels are translated in copies; `adventure.buttons` keeps the level's own text.
  ui.setButtons(
    adventure.buttons.map(button => ({ ...button, label: translate(button.label ?? '') })),
    id => pressButton(engine, id),
  );
  engine.dialog = undefined;
  ui.showDialog();
  // Removed entities stay in the list, where the `show` action finds them by tag and revives them.
  for (const entity of entities) if (entity.def.hidden) entity.remove();
  refreshDoors(engine);
  // The level may begin with powers.
  applyUpgrades(engine);
}

/** Tells the rules what has happened since the last tick. */
export function updateRules(engine: Engine, dt: number): void {
  const { adventure, input, rules } = engine;
  // Fires at the first tick, before the clock moves and keys are read, so what `start` rules give
  // already counts for those.
  if (!adventure.rulesStarted) {
    adventure.rulesStarted = true;
    rules.fire('start');
  }
  rules.update(dt);
  for (const key of rules.keys) if (input.key(key)) rules.fire('key', key);
  for (const { id, key } of adventure.buttons) if (key && input.key(key)) rules.fire('button', id);
  tellTouches(engine);
}

/** An enemy or a foe was defeated. */
export function onDefeat(engine: Engine, entity: Entity): void {
  const { def } = entity;
  // Counted, and the drops given, before the event: a `defeat` rule that checks `$inimigos`
  // includes this one.
  engine.adventure.defeated++;
  if (def.drops) leaveDrops(engine, entity);
  // A rule may name either the tag or the kind; an entity without a kind goes by its type.
  engine.rules.fire('defeat', [def.tag ?? '', textOf(def, 'kind') || def.type]);
}

function pressButton(engine: Engine, id: string): void {
  // A click does not wait for a tick, so play and dialog are checked here.
  if (engine.state === 'playing' && !engine.dialog) engine.rules.fire('button', id);
}

/** Entities with one tag are one thing: to touch it again, the player must first have left them all. */
function tellTouches(engine: Engine): void {
  // With two plates tagged `ponte` side by side, a step from one to the other raises no second
  // `touch`, because the tag stays in the set until neither is touched.
  const { touchingTags } = engine.adventure;
  for (const entity of engine.entities) {
    const { tag } = entity.def;
    if (!tag) continue;
    if (!touches(engine, entity)) {
      if (touchingTags.has(tag) && !touchesTag(engine, tag)) touchingTags.delete(tag);
    } else if (!touchingTags.has(tag)) {
      // Noted before the event, so the tag already counts as touched while its rules run.
      touchingTags.add(tag);
      engine.rules.fire('touch', tag);
    }
    // A rule may have ended play, and then the remaining entities are not told.
    if (engine.state !== 'playing') return;
  }
}

function touches(engine: Engine, entity: Entity): boolean {
  // A removed entity touches nothing, so hiding it counts as leaving it.
  return entity.alive && touching(engine, entity, touchInset);
}

function touchesTag(engine: Engine, tag: string): boolean {
  for (const entity of engine.entities) if (entity.def.tag === tag && touches(engine, entity)) return true;
  return false;
}

function leaveDrops(engine: Engine, entity: Entity): void {
  for (const [item, n] of Object.entries(readRecord(entity.def.drops, readNumber))) {
    giveItem(engine, item, n, '#ffd21f');
  }
  engine.burst(entity.center(place), '#ffd21f', 60, 6);
  engine.sfx.play('crystal', { pitch: 0.8 });
  // Keeps a stronger shake that is already under way.
  if (entity instanceof Foe && entity.boss) engine.shake = Math.max(engine.shake, 0.4);
  // Comes after the gifts, so that they are already the player's when the hub is saved.
  saveHub(engine);
}
