// Asks to turn an upright phone on its side, before a level that is played so. The style sheet shows it only there.
import { onLanguageChange, translate } from '../base/language';
import { layer } from './markup';
import './rotateHint.css';
import { screensConfig } from './screensConfig';

/** A phone that turns, and two arrows about it. */
const arrow = 'M4 15V8h1V6h1V5h2V4h4V1h1v1h1v1h1v1h1v2h-1v1h-1v1h-1v1h-1V6H8v1H7v1H6v7z';
const phone = `<svg viewBox="0 0 40 40" shape-rendering="crispEdges" aria-hidden="true">
  <g class="arrows"><path d="${arrow}"/><path d="${arrow}" transform="rotate(180 20 20)"/></g>
  <g class="phone"><path d="M14 9h12v1h1v20h-1v1H14v-1h-1V10h1z"/>
  <path class="glass" d="M15 12h10v14H15zM19 28h2v1h-2z"/><path class="shine" d="M16 13h4v1h-1v1h-1v1h-1v1h-1z"/></g></svg>`;

/** The returned function tells whether the player is being asked. */
export function addRotateHint(): () => boolean {
  const { rotatePhone, rotateAnyway } = screensConfig.hud;
  const hint = layer('rotate-hint');
  hint.innerHTML = phone;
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
  hint.append(text, button);
  document.body.append(hint);
  const style = getComputedStyle(hint);
  return () => style.display === 'flex';
}
