// The studio splash that covers the first moments, once in a browser tab.
import { gameConfig } from './config';
import { pageQuery } from './query';
import { inPhoneApp } from './shells';

export interface SplashHandle {
  /** Loading has finished: the splash may go. */
  done(): void;
}

/** Least time that the splash stays before it fades. */
const splashMinMs = 1400;
const splashFadeMs = 450;
const removalMs = 500;

const shownKey = 'quelm-splash';
const queriesWithout = ['level', 'shots', 'nosplash', 'visit'];

const style = `
.studio-splash {
  position: fixed; inset: 0; z-index: 100; padding: 0 6vw; box-sizing: border-box;
  display: flex; flex-direction: column; align-items: center; justify-content: center; gap: min(4vmin, 28px);
  background: #14102a; font-family: Silkscreen, monospace; user-select: none; -webkit-user-select: none;
  transition: opacity ${splashFadeMs}ms ease;
}
.studio-splash.out { opacity: 0; pointer-events: none; }
.nxv-name {
  color: #fff; font-weight: bold; font-size: min(9.4vw, 15vh, 120px); line-height: 1; white-space: nowrap;
  animation: nxv-in 0.5s cubic-bezier(0.3, 1.5, 0.5, 1) both;
}
.nxv-dots { display: flex; gap: min(1.6vmin, 12px); }
.nxv-dots i { width: min(4.2vmin, 32px); height: min(4.2vmin, 32px); animation: nxv-pop 0.35s steps(2) both; }
.nxv-dots i:nth-child(1) { background: #ff4d6d; animation-delay: 0.35s; }
.nxv-dots i:nth-child(2) { background: #3ddc84; animation-delay: 0.5s; }
.nxv-dots i:nth-child(3) { background: #3d9bff; animation-delay: 0.65s; }
.nxv-sub {
  color: #9a94b8; font-size: min(3.2vw, 4.4vh, 30px); letter-spacing: 0.55em; padding-left: 0.55em; white-space: nowrap;
  animation: nxv-fade 0.6s 0.8s both;
}
@keyframes nxv-in { from { opacity: 0; transform: scale(0.7); } }
@keyframes nxv-pop { from { transform: scale(0); } }
@keyframes nxv-fade { from { opacity: 0; } }
`;

const content = `<style>${style}</style>
<div class="nxv-name">NOXAVERTIS</div>
<div class="nxv-dots"><i></i><i></i><i></i></div>
<div class="nxv-sub">GAME STUDIO</div>`;

/** Shows the splash where there is to be one. It stays at least until `done`. */
export function showStudioSplash(): SplashHandle {
  if (!splashAllowed() || shownInThisTab()) return { done() {} };

  const splash = document.createElement('div');
  splash.className = 'studio-splash';
  splash.innerHTML = content;
  document.body.append(splash);
  const shownAt = performance.now();

  let hidden = false;
  const hide = (): void => {
    if (hidden) return;
    hidden = true;
    splash.classList.add('out');
    setTimeout(() => splash.remove(), removalMs);
  };
  return {
    done() {
      setTimeout(hide, Math.max(0, splashMinMs - (performance.now() - shownAt)));
      splash.addEventListener('pointerdown', hide, { once: true });
    },
  };
}

function splashAllowed(): boolean {
  const query = pageQuery();
  return gameConfig.studioSplash !== false && !queriesWithout.some(name => query.has(name)) && !inPhoneApp();
}

/** Notes the showing for the next time. Without the tab's storage the splash is shown again. */
function shownInThisTab(): boolean {
  try {
    if (sessionStorage.getItem(shownKey)) return true;
    sessionStorage.setItem(shownKey, '1');
  } catch {
    // Shown then.
  }
  return false;
}
