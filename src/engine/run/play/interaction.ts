// What the player stands next to: its hint, what the interact key would do with it, and doing that.
import { Vector3 } from 'three';
import { useWell } from '../../adventure/places';
import { talk } from '../../adventure/talk';
import { translate } from '../../base/language';
import { Lever, Npc, Sign, Well } from '../../entities/createEntity';
import type { Entity } from '../../entities/entity';
import type { BlockCell } from '../../level/blockWorld';
import { screensConfig } from '../../ui/screensConfig';
import type { Engine } from '../engine';
import { glanceAt } from '../picture/cameraGoal';
import { puffBlocks } from './effects';
import { touching } from './touching';

/** Below 0 it reaches farther than the entity's own cell. */
const margins = { talk: -1.7, read: -0.9, well: -0.7, gridLever: -0.7 };

const middle = new Vector3();

/** Seconds after a talk in which one press too many does not begin it anew. */
const talkRest = 0.6;

/** Milliseconds between two blocks that a lever moves. */
const blockPause = 60;

/** What is in reach; of several people, wells and signposts the nearest. */
const near: { partner?: Npc; well?: Well; lever?: Lever; hint: string } = { hint: '' };

/** Seconds for which a level's greeting shows. */
export const greetingTime = 3.5;

/** Takes the greeting down in time, whatever the player does by then. */
export function updateGreeting({ play, ui }: Engine, dt: number): void {
  if (play.greetingT <= 0) return;
  play.greetingT -= dt;
  if (play.greetingT <= 0) ui.setHint();
}

export function interact(engine: Engine): void {
  lookAround(engine);
  showHint(engine);
  engine.ui.setPrompt(promptText(engine));
  const { lever, partner, well } = near;
  if (!engine.input.hit('interact')) return;
  if (lever) pullLever(engine, lever);
  else if (partner) {
    if (engine.stats.time - engine.play.talkedT >= talkRest) talk(engine, partner);
  } else if (well) useWell(engine, well);
}

function lookAround(engine: Engine): void {
  near.partner = near.well = near.lever = undefined;
  near.hint = '';
  let [toHelp, toHint] = [Number.POSITIVE_INFINITY, Number.POSITIVE_INFINITY];
  for (const entity of engine.entities) {
    const isWell = entity instanceof Well;
    if (!(entity.alive || isWell) || !touching(engine, entity, marginOf(engine, entity))) continue;
    const away = distance(engine, entity.center(middle));
    const hint = entity.alive ? hintOf(entity) : undefined;
    if (hint && away <= toHint) {
      near.hint = hint;
      toHint = away;
    }
    if (entity instanceof Lever) near.lever = entity;
    if (!(isWell || entity instanceof Npc) || away > toHelp) continue;
    toHelp = away;
    near.well = isWell ? entity : undefined;
    near.partner = isWell ? undefined : entity;
  }
}

/** Whoever steps from block to block stops before a lever, not in it. */
function marginOf({ ctrl }: Engine, entity: Entity): number {
  if (entity instanceof Npc) return margins.talk;
  if (entity instanceof Well) return margins.well;
  if (entity instanceof Sign) return margins.read;
  return ctrl === 'grid' && entity instanceof Lever ? margins.gridLever : 0;
}

function hintOf(entity: Entity): string | undefined {
  const message = entity.def.components?.find(({ type }) => type === 'message');
  if (message) return translate(String(message.text ?? ''));
  return entity instanceof Sign ? translate(entity.text) : undefined;
}

/** The hint line belongs to others too, such as the level's greeting: only its own hint is taken down. */
function showHint({ play, tut, ui }: Engine): void {
  // A tutorial writes its own text over it.
  if (near.hint || (play.hint && !tut)) ui.setHint(near.hint);
  play.hint = near.hint;
}

function promptText({ hub }: Engine): string {
  const { lever, partner, well } = near;
  if (lever) return translate(screensConfig.hud.leverPrompt);
  if (partner) {
    const talkTo = translate('Falar [@interact]');
    return partner.name ? `${talkTo} — ${translate(partner.name)}` : talkTo;
  }
  return well ? translate(wellText(well, hub !== undefined)) : '';
}

/** Only the hub is saved: elsewhere, a well is a checkpoint. */
function wellText({ saved }: Well, inHub: boolean): string {
  if (inHub) return saved ? 'Salvo aqui · beber água [@interact]' : 'Salvar o jogo [@interact]';
  return saved ? 'Checkpoint · beber água [@interact]' : 'Checkpoint [@interact]';
}

/** Shows the lever's blocks, or hides them. */
function pullLever(engine: Engine, lever: Lever): void {
  lever.toggle();
  const changed = lever.group ? engine.world.setGroupHidden(lever.group, !lever.on) : [];
  engine.sfx.play('lever');
  engine.shake = Math.max(engine.shake, 0.15);
  puffBlocks(engine, changed, blockPause, 6);
  showFarthest(engine, changed);
  engine.ui.toast(translate(lever.on ? 'Algo mudou no mundo…' : 'Alavanca desligada'), '#ffd21f');
}

/** What changes beside the player is seen anyway. */
function showFarthest(engine: Engine, blocks: readonly BlockCell[]): void {
  const farthest = blocks.reduce<BlockCell | undefined>((far, block) => {
    return far && distance(engine, far) >= distance(engine, block) ? far : block;
  }, undefined);
  if (farthest) glanceAt(engine, farthest);
}

function distance({ player }: Engine, { x, z }: Readonly<Record<'x' | 'z', number>>): number {
  return Math.hypot(x - player.x, z - player.z);
}
