// Talks with people: what they say, what they want, and what they do for the hero.
import { pick } from '../../../base/chance';
import { htmlText } from '../../../base/htmlText';
import { focusCard } from '../../../gamekit/cards';
import { entryOf, type Npc, type Quest } from '../../data/design';
import { faceHtml } from '../../data/pictures';
import { healAll } from '../../play/heroState';
import { npcQuests } from '../../play/quests/people';
import { acceptQuest, completeQuest, questState } from '../../play/quests/quests';
import type { RpgUnit } from '../../play/unit';
import { goalText } from '../goalText';
import { snd, type UiShell } from '../shell';
import { countNewItems } from './compare';
import { openShop } from './shop';
import { openStash } from './stash';
import { closeLeft, onEach, writeWindow } from './window';

interface Answer {
  /** Markup, in the language of the moment. */
  readonly text: () => string;
  readonly act: () => void;
  readonly sound?: 'rpg_page';
  /** What one came for. */
  readonly isMain?: boolean;
}

/** What is said: source texts, and markup below them. */
interface Speech {
  /**
   * Translated and escaped when they are written; the note has to come as finished markup.
   */
  readonly lines: readonly string[];
  readonly note?: () => string;
}

/**
 * The person and the kind of window are noted in the shell before the first words are written.
 */
export function openDialog(shell: UiShell, npc: RpgUnit): void {
  shell.dialogNpc = npc;
  shell.left = 'dialog';
  greet(shell, npc);
}

function recordOf({ game }: UiShell, { npc }: RpgUnit): Npc | undefined {
  return entryOf(game.design.npcs, npc);
}

/**
 * Somebody without a record or without lines still says something: an ellipsis.
 */
function anyLine(shell: UiShell, npc: RpgUnit): string {
  return pick(recordOf(shell, npc)?.lines ?? []) ?? '…';
}

/** The talk begins, or comes back to where it began. */
function greet(shell: UiShell, npc: RpgUnit, lines: readonly string[] = [anyLine(shell, npc)]): void {
  // The answers are put together anew each time, so a quest that was just taken or handed in shows
  // its present state.
  say(shell, npc, { lines }, usualAnswers(shell, npc));
}

function say(shell: UiShell, npc: RpgUnit, speech: Speech, answers: readonly Answer[]): void {
  const { game, leftEl } = shell;
  const { lines, note } = speech;
  // Writing the window again repeats this very speech: the line once picked by chance stays, and
  // no quest is accepted or completed a second time. Only the texts are made anew, and so follow a
  // change of language.
  shell.writeLeft = () => say(shell, npc, speech, answers);
  const said = lines.map(line => `<blockquote>${htmlText(line)}</blockquote>`).join('');
  // Just the first main answer is highlighted, even if several quests are waiting. With none this
  // is -1, which matches no button.
  const main = answers.findIndex(({ isMain }) => isMain);
  const buttons = answers.map(
    ({ text }, i) =>
      `<button type="button" class="g-button ${i === main ? 'primary' : ''}" data-answer="${i}"><kbd>${i + 1}</kbd><span>${text()}</span></button>`,
  );
  const body = `<div class="rpg-talk">${said}${note ? `<p class="rpg-note">${note()}</p>` : ''}</div>
    <div class="rpg-answers">${buttons.join('')}</div>`;
  writeWindow(shell, leftEl, `${faceHtml(npc.actor.sheet, 44)} ${htmlText(npc.name)}`, body);
  // WindowFrames keeps the scroll while a title stays the same, and here the title is the person's
  // throughout the talk. A new speech has to start at its top.
  leftEl.querySelector('.rpg-body')?.scrollTo(0, 0);
  onEach(leftEl, 'answer', i => {
    const answer = answers[Number(i)];
    // The sound comes first, since the act may rewrite or close this window.
    snd(shell, answer?.sound ?? 'ui_select', answer?.sound ? 'ui_move' : undefined);
    answer?.act();
  });
  const list = leftEl.querySelector<HTMLElement>('.rpg-answers');
  if (list && game.host.device() !== 'touch') focusCard(list);
}

const questSigns = { ready: '★', available: '!', active: '…' } as const;

/**
 * Quests come first, then what the person's role offers, then small talk, and the goodbye last.
 * With two quests, a healer's two services and small talk, the goodbye is number 6.
 */
function usualAnswers(shell: UiShell, npc: RpgUnit): Answer[] {
  const { game } = shell;
  const record = recordOf(shell, npc);
  const quests = npcQuests(game, npc.npc).flatMap(({ q, s }): Answer[] => {
    // An empty list makes flatMap drop the quest: in any other state it gives no answer.
    if (s !== 'ready' && s !== 'available' && s !== 'active') return [];
    const underway = (): string => (s === 'active' ? ` <small>(${htmlText('em andamento')})</small>` : '');
    // Picks the function by state; the check above has left just these three.
    const act = { ready: handIn, available: offer, active: remind }[s];
    const text = (): string => `${questSigns[s]} ${htmlText(q.name)}${underway()}`;
    // An active quest only leads to a reminder, so it is never the highlighted answer.
    return [{ text, act: () => act(shell, npc, q), sound: 'rpg_page', isMain: s !== 'active' }];
  });
  const answer = (sign: string, text: string, act: () => void): Answer => ({
    text: () => `${sign} ${htmlText(text)}`,
    act,
  });
  // All lines are said at once under small talk. With a single one there is nothing to add to the
  // greeting, so that answer is left out.
  const lines = record?.lines ?? [];
  return [
    ...quests,
    ...services(shell, npc, answer)[record?.role ?? 'none'],
    ...(lines.length > 1 ? [answer('💬', 'Conversar', () => greet(shell, npc, lines))] : []),
    { text: () => htmlText('Tchau'), act: () => closeLeft(shell) },
  ];
}

/**
 * Builds the answers for all roles, of which the caller takes one; nothing is opened or healed
 * until an answer is clicked. The return type demands an entry for each role, and `none` serves
 * people without one.
 */
function services(
  shell: UiShell,
  npc: RpgUnit,
  answer: (sign: string, text: string, act: () => void) => Answer,
): Readonly<Record<NonNullable<Npc['role']> | 'none', Answer[]>> {
  const shop = (kind: 'shop' | 'smith' | 'food') => () => openShop(shell, npc.npc, kind);
  const heal = (): void => {
    healAll(shell.game);
    greet(shell, npc, ['Pronto, novinho em folha!']);
  };
  return {
    shop: [answer('🛒', 'Comprar e vender', shop('shop'))],
    smith: [answer('⚒', 'Armas e armaduras', shop('smith'))],
    baker: [answer('🍞', 'Comprar comida', shop('food'))],
    healer: [answer('✚', 'Curar', heal), answer('🧪', 'Comprar poções', shop('shop'))],
    stash: [answer('🧰', 'Baú', () => openStash(shell))],
    none: [],
  };
}

function offer(shell: UiShell, npc: RpgUnit, quest: Quest): void {
  const accept = (): void => {
    // Before the greeting, which asks for the states of the quests when it lists them.
    acceptQuest(shell.game, quest);
    greet(shell, npc);
  };
  say(shell, npc, { lines: quest.offer ?? [anyLine(shell, npc)], note: () => htmlText(quest.desc) }, [
    { text: () => `✔ ${htmlText('Aceitar')}`, act: accept, isMain: true },
    { text: () => htmlText('Agora não'), act: () => greet(shell, npc) },
  ]);
}

function remind(shell: UiShell, npc: RpgUnit, quest: Quest): void {
  const { game } = shell;
  // Counted at each writing and not when the talk began; a quest without a record counts as 0.
  const note = (): string => goalText(game, quest, game.hero?.quests[quest.id]?.n ?? 0);
  say(shell, npc, { lines: quest.progress ?? [anyLine(shell, npc)], note }, [back(shell, npc)]);
}

/**
 * Tries to complete the quest first and then goes by its state: one that is still active was not
 * accepted as done, and the talk turns into a reminder of what is wanted.
 */
function handIn(shell: UiShell, npc: RpgUnit, quest: Quest): void {
  const { game } = shell;
  completeQuest(game, quest);
  // He may have sold what he was to bring.
  if (questState(game, quest.id) === 'active') {
    remind(shell, npc, quest);
    return;
  }
  // The way to the bag is offered only if the quest gives an item and the bag holds something
  // better that hasn't been seen. A reward of no use to him leaves just the way back.
  const hasGift = quest.reward.item !== undefined && game.hero && countNewItems(game.hero) > 0;
  const look: Answer = { text: () => `🎒 ${htmlText('Abrir a mochila')}`, act: () => openBag(shell), isMain: true };
  say(shell, npc, { lines: quest.done ?? [anyLine(shell, npc)] }, [...(hasGift ? [look] : []), back(shell, npc)]);
}

/**
 * Leads to a new greeting, with a line picked again and the quests as they stand by then.
 */
function back(shell: UiShell, npc: RpgUnit): Answer {
  return { text: () => htmlText('Voltar'), act: () => greet(shell, npc) };
}

function openBag(shell: UiShell): void {
  // Set first, so that the bag already counts as open when the talk is closed.
  shell.invOpen = true;
  closeLeft(shell);
}
