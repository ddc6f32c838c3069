// The cards that open over a game: one at a time, and a question may lie over it.
import { htmlText } from '../base/htmlText';
import { focusCard, moveFocus } from './cards';

/** The classes of a question: those of the boards' cards, or of the look that all other games share. */
const looks = {
  board: { veil: 'kit-overlay', card: 'kit-card', row: 'kit-row', button: '' },
  game: { veil: 'g-veil', card: 'g-card', row: 'kit-answers', button: 'g-button ' },
} as const;

export class CardStack {
  private readonly parent: HTMLElement;
  /** The open card, and the question over it. */
  private card: HTMLElement | undefined;
  private question: HTMLElement | undefined;
  private onClose: (() => void) | undefined;
  private again: (() => void) | undefined;
  /** The player uses keys or a pad: each card gets the focus. */
  private readonly usesKeys: () => boolean;
  private readonly look: (typeof looks)[keyof typeof looks];

  constructor(parent: HTMLElement, usesKeys: () => boolean, look: keyof typeof looks = 'board') {
    this.parent = parent;
    this.look = looks[look];
    this.usesKeys = usesKeys;
  }

  /** What the player has before him. */
  get top(): HTMLElement | undefined {
    return this.question ?? this.card;
  }

  /** Adds an element beside the cards. */
  add(classes: string, html = ''): HTMLElement {
    const element = document.createElement('div');
    element.className = classes;
    element.innerHTML = html;
    this.parent.append(element);
    return element;
  }

  /**
   * Makes an element the open card, in the place of the last one. `onClose` runs when it is closed, by whatever road;
   * `again` opens it anew.
   */
  open(card: HTMLElement, onClose?: () => void, again?: () => void): void {
    this.close();
    this.card = card;
    this.onClose = onClose;
    this.again = again;
    this.welcome(card);
  }

  close(): void {
    this.closeQuestion();
    const { card, onClose } = this;
    this.card = this.onClose = this.again = undefined;
    card?.remove();
    onClose?.();
  }

  /** The open card may read differently now. A question is answered first. */
  renew(): void {
    if (!this.question) this.again?.();
  }

  /** Asks for a yes or a no, which are source texts, too. Either closes the question before it is told. */
  ask(question: string, onYes: () => void, onNo: () => void, yes = 'Sim', no = 'Não'): void {
    this.closeQuestion();
    this.card?.classList.add('hidden');
    const look = this.look;
    const card = this.add(
      `${look.veil} kit-confirm`,
      `<div class="${look.card}"><h2>${htmlText(question)}</h2><div class="${look.row}">
      <button type="button" class="${look.button}primary" data-a="y">${htmlText(yes)}</button>
      <button type="button" class="${look.button}" data-a="n">${htmlText(no)}</button></div></div>`,
    );
    this.question = card;
    for (const [name, answer] of Object.entries({ y: onYes, n: onNo })) {
      card.querySelector(`[data-a=${name}]`)?.addEventListener('click', () => {
        this.closeQuestion();
        answer();
      });
    }
    this.welcome(card);
  }

  /** Also takes a question back that nobody has answered, as when the match ends behind it. */
  closeQuestion(): void {
    this.question?.remove();
    this.question = undefined;
    this.card?.classList.remove('hidden');
  }

  private welcome(card: HTMLElement): void {
    for (const input of card.querySelectorAll('input')) leaveByKeys(input, card);
    // The key that has led here may still be held, and would press the card's main button.
    card.addEventListener('keydown', event => {
      if (event.repeat && ['Enter', ' '].includes(event.key)) event.preventDefault();
    });
    if (this.usesKeys()) focusCard(card);
  }
}

/** Keys typed in a text field stay there, but for those that lead on to the next control. */
function leaveByKeys(input: HTMLInputElement, card: HTMLElement): void {
  const ways: Readonly<Record<string, number>> = { ArrowUp: -1, ArrowDown: 1, Enter: 1 };
  input.addEventListener('keydown', event => {
    event.stopPropagation();
    const way = ways[event.key];
    // Chinese is typed by choosing from a list, with the same keys.
    if (way === undefined || event.isComposing) return;
    event.preventDefault();
    moveFocus(card, 0, way);
  });
}
