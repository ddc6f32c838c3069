// The panel where players sign in and sign up.
import { element, togglePanel } from '../front/hud';

/** Opens it, and says above the fields why. */
export function openAccountPanel(reason = ''): void {
  for (const id of ['setp', 'sFarmsP', 'giftp', 'gsP']) togglePanel(id, false);
  const line = element('accMsg');
  line.textContent = reason;
  line.style.color = '#3a2a1a';
  togglePanel('accP', true);
}
