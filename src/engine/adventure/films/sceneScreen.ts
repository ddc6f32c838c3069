// What shows over a level that is a scene: the words, and the button that ends it.
import { DialogBox } from '../../ui/dialogBox';
import { layer } from '../../ui/markup';
import './sceneScreen.css';
import { SkipButton } from './skipButton';

export class SceneScreen {
  private readonly el = layer('scene-screen');
  private readonly words = new DialogBox();
  readonly skipButton: SkipButton;

  constructor(parent: HTMLElement, skip: () => void) {
    this.skipButton = new SkipButton(skip);
    this.el.append(this.words.el, this.skipButton.el);
    parent.append(this.el);
  }

  /** Shows a translated line with its speaker, if it has one; nothing clears the last. */
  say(text = '', name = ''): void {
    this.words.show(text ? { text, name, more: false } : undefined);
  }

  remove(): void {
    this.el.remove();
  }
}
