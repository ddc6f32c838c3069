// Notices that go by themselves: lines of text, and the cards of new achievements.
import './toasts.css';
import { layer } from './markup';
import { screensConfig } from './screensConfig';
import { iconHtml, richPlainText, uiText } from './uiText';

/** Characters; a longer notice wraps and stays longer. */
const longToast = 46;

/** Milliseconds after which an achievement's card slides out, and is gone. */
const popupOut = 3800;
const popupGone = 4400;

/** Adds a translated notice with key references to the column. One that counts takes the place of the last of its topic. */
export function addToast(column: HTMLElement, text: string, color: string, topic = ''): HTMLElement {
  const long = text.length > longToast;
  const duration = long ? Math.min(9000, 2200 + 55 * text.length) : 2200;
  const line = layer(long ? 'toast-item long' : 'toast-item');
  line.innerHTML = richPlainText(text);
  line.style.setProperty('--c', color);
  line.style.animationDuration = `${duration}ms`;
  line.dataset.topic = topic;
  const last = topic && column.querySelector(`[data-topic="${CSS.escape(topic)}"]`);
  if (last) last.replaceWith(line);
  else column.append(line);
  setTimeout(() => line.remove(), duration);
  return line;
}

export interface AchievementCard {
  readonly name: string;
  /** A pixel-art key or an emoji. */
  readonly icon: string;
}

export function addAchievement(column: HTMLElement, { name, icon }: AchievementCard): void {
  const card = layer('ach-toast');
  const caption = uiText(screensConfig.hud.achievementPopup);
  card.innerHTML = `${iconHtml(icon)}<div><small>${caption}</small><b>${uiText(name)}</b></div>`;
  column.append(card);
  setTimeout(() => card.classList.add('out'), popupOut);
  setTimeout(() => card.remove(), popupGone);
}
