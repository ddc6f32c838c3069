// What the farmer has achieved, told under the task: one at a time, and nothing that a finger could hit.
import { translate } from '../../base/language';
import type { AchievementCard } from '../../module';
import { playSound } from '../core/sound';
import './achievements.css';
import { element } from './hud';
import { makeRoom } from './messages';

const shownMs = 3800;
const leavingMs = 300;

const waiting: AchievementCard[] = [];

export function showAchievement(achievement: AchievementCard): void {
  waiting.push(achievement);
  if (waiting.length === 1) showFirst();
}

function showFirst(): void {
  const [achievement] = waiting;
  if (!achievement) return;
  const card = document.createElement('div');
  card.id = 'won';
  card.role = 'status';
  card.innerHTML = '<i class="emo"></i><span><small>Conquista desbloqueada!</small><b></b></span>';
  const [icon, name] = card.querySelectorAll('i, b');
  // The engine's own pictures have names; the farm goes without them.
  icon?.append(/^\w+$/.test(achievement.icon) ? '🏆' : achievement.icon);
  // Its words are the game's, which has them in every language.
  name?.append(translate(achievement.name));
  element('task').after(card);
  makeRoom();
  playSound('won');
  setTimeout(() => card.classList.add('out'), shownMs);
  setTimeout(() => {
    card.remove();
    waiting.shift();
    showFirst();
  }, shownMs + leavingMs);
}
