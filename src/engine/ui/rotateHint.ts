// Asks to turn an upright phone on its side. The style sheet shows it only there.
import { onLanguageChange, translate } from '../base/language';
import { layer } from './markup';
import './rotateHint.css';
import { screensConfig } from './screensConfig';

export function addRotateHint(): void {
  const { rotatePhone, rotateAnyway } = screensConfig.hud;
  const hint = layer('rotate-hint');
  const glyphs = document.createElement('b');
  glyphs.textContent = '📱 ↻';
  const text = document.createElement('p');
  const button = document.createElement('button');
  button.type = 'button';
  button.addEventListener('click', () => hint.remove());
  const write = (): void => {
    text.textContent = translate(rotatePhone);
    button.textContent = translate(rotateAnyway);
  };
  write();
  onLanguageChange(write);
  hint.append(glyphs, text, button);
  document.body.append(hint);
}
