// For tests in a browser: the farm's page, as the game opens it.
import { injectPage } from './page';

export function openTestPage(): HTMLElement {
  const root = document.body.appendChild(document.createElement('div'));
  root.id = 'farm-root';
  injectPage(root);
  return root;
}
