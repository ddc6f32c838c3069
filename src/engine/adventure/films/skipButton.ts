// The button that ends a film or a scene.
import { translate } from '../../base/language';
import './skipButton.css';

/** Nothing below it hears of the press. */
export function skipButton(skip: () => void): HTMLButtonElement {
  const button = document.createElement('button');
  button.type = 'button';
  button.className = 'skip-film';
  // The sign belongs to the text: alone, the word also means to jump.
  button.textContent = translate('Pular ▶▶');
  for (const type of ['pointerdown', 'click']) {
    button.addEventListener(type, event => {
      event.preventDefault();
      event.stopPropagation();
      skip();
    });
  }
  return button;
}
