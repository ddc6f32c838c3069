// Sees to a page that can't go on, even when nothing else of the game came: the build writes it into index.html itself.
import { id } from '@game/game.json';

/** What can go wrong: files that could not be had, or no 3D picture. The program tells it by the event `trouble`. */
export type Trouble = 'files' | 'picture';

interface Texts extends Readonly<Record<Trouble, string>> {
  readonly again: string;
}

const english: Texts = {
  files: 'The game could not be loaded. Check your connection and try again.',
  picture: 'Your browser could not show the 3D picture of the game. Try again, or use another browser.',
  again: 'Try again',
};

const textsByLanguage: ReadonlyMap<string, Texts> = new Map([
  [
    'pt',
    {
      files: 'Não foi possível carregar o jogo. Confira a sua conexão e tente de novo.',
      picture: 'O navegador não conseguiu mostrar a imagem 3D do jogo. Tente de novo ou use outro navegador.',
      again: 'Tentar de novo',
    },
  ],
  ['en', english],
  [
    'es',
    {
      files: 'No se pudo cargar el juego. Revisa tu conexión e inténtalo de nuevo.',
      picture: 'El navegador no pudo mostrar la imagen 3D del juego. Inténtalo de nuevo o usa otro navegador.',
      again: 'Intentar de nuevo',
    },
  ],
  [
    'fr',
    {
      files: "Le jeu n'a pas pu être chargé. Vérifie ta connexion et réessaie.",
      picture: "Le navigateur n'a pas pu afficher l'image 3D du jeu. Réessaie ou utilise un autre navigateur.",
      again: 'Réessayer',
    },
  ],
  [
    'zh',
    {
      files: '游戏加载失败。请检查网络连接，然后重试。',
      picture: '浏览器无法显示游戏的 3D 画面。请重试，或换一个浏览器。',
      again: '重试',
    },
  ],
]);

const style = `
.trouble {
  position: fixed; inset: 0; z-index: 1000; padding: 24px; box-sizing: border-box;
  display: flex; flex-direction: column; align-items: center; justify-content: center; gap: 28px;
  background: #14102a; color: #fff; font: 20px/1.5 system-ui, sans-serif; text-align: center;
}
.trouble p { max-width: 22em; margin: 0; text-wrap: balance; }
.trouble button {
  padding: 14px 28px; border: 0; border-radius: 10px; background: #3ddc84; color: #14102a;
  font: inherit; font-weight: 700; cursor: pointer;
}
.trouble button:disabled { opacity: 0.5; }
`;

/** Milliseconds before each question whether the page can be had again. */
const pauses = [200, 1000, 2000];
/** Most browsers that take the picture away give it back at once. */
const pictureLimitMs = 5000;
const reloadPauseMs = 600_000;
const reloadedKey = 'reloaded';

const page = document.documentElement;
let busy = false;
let notice: HTMLElement | undefined;

// The program chooses again when it comes, and knows more.
page.lang = chooseLanguage();
addEventListener('trouble', event => event instanceof CustomEvent && help(event.detail));
watchOwnFiles();
watchPicture();

function chooseLanguage(): string {
  const wishes = [new URLSearchParams(location.search).get('lang'), keptLanguage(), navigator.language];
  const codes = wishes.map(wish => wish?.slice(0, 2).toLowerCase() ?? '');
  return codes.find(code => textsByLanguage.has(code)) ?? 'en';
}

function keptLanguage(): string | null {
  try {
    return localStorage.getItem(`${id}.lang`);
  } catch {
    return null;
  }
}

/** The program and the page's style. Whatever comes later is the program's to fetch. */
function watchOwnFiles(): void {
  const onError = ({ target }: Event): void => {
    if (target instanceof Element && target.matches('script, [rel=stylesheet]')) help('files');
  };
  addEventListener('error', onError, { capture: true });
  addEventListener('DOMContentLoaded', () => removeEventListener('error', onError, { capture: true }));
}

function watchPicture(): void {
  let lost = false;
  const check = (): void => {
    if (!lost) return;
    // Phones keep it to themselves for as long as nobody looks.
    if (document.hidden) setTimeout(check, pictureLimitMs);
    else help('picture');
  };
  const onLost = (): void => {
    lost = true;
    setTimeout(check, pictureLimitMs);
  };
  const onRestored = (): void => {
    lost = busy = false;
    notice?.remove();
  };
  addEventListener('webglcontextlost', onLost, { capture: true });
  addEventListener('webglcontextrestored', onRestored, { capture: true });
}

/** Files are tried again by a fresh start, which also finds the new ones of a game that was just replaced. */
async function help(trouble: Trouble): Promise<void> {
  if (busy) return;
  busy = true;
  if (trouble === 'files' && mayReload() && (await reload())) return;
  showNotice(textsByLanguage.get(page.lang) ?? english, trouble);
}

/** Whether the page may load itself again. The tab remembers it, so that a start which always fails ends in the notice. */
function mayReload(): boolean {
  try {
    const last = Number(sessionStorage.getItem(reloadedKey));
    sessionStorage.setItem(reloadedKey, String(Date.now()));
    return Date.now() - last > reloadPauseMs;
  } catch {
    return false;
  }
}

/** Without a network the browser would put a page of its own here, so the server has to answer first. */
async function reload(): Promise<boolean> {
  for (const pause of pauses) {
    await new Promise(resolve => setTimeout(resolve, pause));
    const answer = await fetch(location.href, { cache: 'no-store' }).catch(() => undefined);
    if (!answer?.ok) continue;
    location.reload();
    return true;
  }
  return false;
}

function showNotice(texts: Texts, trouble: Trouble): void {
  notice = document.createElement('div');
  notice.className = 'trouble';
  notice.role = 'alert';
  const message = document.createElement('p');
  message.textContent = texts[trouble];
  const button = document.createElement('button');
  button.textContent = texts.again;
  button.addEventListener('click', async () => {
    button.disabled = true;
    button.disabled = await reload();
  });
  notice.append(Object.assign(document.createElement('style'), { textContent: style }), message, button);
  page.append(notice);
  button.focus();
}
