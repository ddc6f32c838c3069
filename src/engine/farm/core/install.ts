// Offers to install the game as an app: on the studio's own site, where it is not installed yet.
import { gameConfig } from '../../base/config';
import { inPhoneApp } from '../../base/shells';
import { showToast } from '../front/messages';

/** The browser's own question, held back until the player asks for it. */
interface InstallPrompt extends Event {
  prompt(): Promise<unknown>;
}

let heldPrompt: InstallPrompt | null = null;

/** Makes the page installable and connects the buttons; once, when the page stands. */
export function offerInstall(): void {
  refreshInstallButtons();
  if (!isStudioSite()) return;
  linkManifest();
  addEventListener('beforeinstallprompt', event => {
    event.preventDefault();
    holdPrompt(event as InstallPrompt);
  });
  addEventListener('appinstalled', () => holdPrompt(null));
  navigator.serviceWorker?.register('sw.js').catch(() => {});
  for (const button of installButtons()) button.addEventListener('click', install);
}

/** Shows the buttons where a press on them leads to an installation. */
function refreshInstallButtons(): void {
  const isApple = /iphone|ipad/i.test(navigator.userAgent);
  const offered = isStudioSite() && !isStandalone() && (heldPrompt !== null || isFramed() || isApple);
  for (const button of installButtons()) button.style.display = offered ? 'block' : 'none';
}

function holdPrompt(prompt: InstallPrompt | null): void {
  heldPrompt = prompt;
  refreshInstallButtons();
}

function install(): void {
  if (heldPrompt) {
    heldPrompt.prompt();
    holdPrompt(null);
  } else if (isFramed()) {
    open(location.href, '_top');
  } else {
    showToast('📲 No iPhone/iPad: Compartilhar → Adicionar à Tela de Início');
  }
}

function linkManifest(): void {
  if (document.querySelector('link[rel="manifest"]')) return;
  const link = document.createElement('link');
  link.rel = 'manifest';
  link.href = 'manifest.webmanifest';
  document.head.append(link);
}

function installButtons(): NodeListOf<HTMLElement> {
  return document.querySelectorAll<HTMLElement>('#farm-root .pwaB');
}

function isStudioSite(): boolean {
  if (!gameConfig.studioUrl || inPhoneApp()) return false;
  const studio = new URL(gameConfig.studioUrl).hostname.replace(/^www\./, '');
  return location.hostname === studio || location.hostname.endsWith(`.${studio}`);
}

/** The page runs as an app already. */
function isStandalone(): boolean {
  const onHomeScreen = (navigator as { standalone?: boolean }).standalone === true;
  return onHomeScreen || matchMedia('(display-mode: standalone)').matches;
}

function isFramed(): boolean {
  return window.top !== window;
}
