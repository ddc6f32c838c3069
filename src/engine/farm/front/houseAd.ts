// The studio's own ad: another of its titles, for five seconds.
import { gameConfig } from '../../base/config';
import { element } from './hud';

interface Title {
  readonly title: string;
  readonly pitch: string;
  /**
   * A path that begins with a slash, as it is put straight behind studioUrl.
   */
  readonly page: string;
  /**
   * The whole path below studioUrl: the map below joins page and file name, for example to
   * /games/bimbalop/cover.jpg.
   */
  readonly picture: string;
}

const titles: readonly Title[] = [
  ['Chromaloo', 'Puzzle de cores e plataformas em um mundo cheio de bichos', '/games/chromaloo', 'cover.png'],
  ['Abyssolo', 'Aventura colorida no fundo do mar', '/games/abyssolo', 'cover.jpg'],
  ['Murnels Chess', 'Xadrez, damas e ludo com os ratinhos', '/games/murnels-chess', 'cover.jpg'],
  ['Murnels Sports', 'Vários esportes para jogar rapidinho', '/games/murnels-sports', 'cover.jpg'],
  ['Bimbalop', 'Junte 3 bichos iguais em 40 fases', '/games/bimbalop', 'cover.jpg'],
  ['Brigantoo', 'Tiro naval 3D em mar sem fim', '/games/brigantoo', 'cover.jpg'],
  ['Brigantoo: Survival', 'Sobreviva às frotas piratas por 5 minutos', '/games/brigantoo-survival', 'cover.jpg'],
  ['Senhor Tolumbo', 'Um quadrinho que você joga', '/games/senhor-tolumbo', 'cover.jpg'],
  ['Dentelux', 'Cuide dos dentes dos pacientes', '/games/dentelux', 'cover.jpg'],
  ['Scrivolo', 'App: a Bíblia em formato de feed, com leitura diária', '/apps/scrivolo', 'feature-pt.jpg'],
].map(([title = '', pitch = '', page = '', picture]) => ({ title, pitch, page, picture: `${page}/${picture}` }));

const seconds = 5;

/**
 * Only the start is random; after it the list is gone through in order, so ten ads in a row show
 * ten titles. The index keeps growing and is wrapped where it is read: after 9 comes 10 % 10 = 0.
 */
let houseAdIndex = Math.floor(Math.random() * titles.length);

/** Shows the next title of the list; there is no way past it. */
export function showHouseAd(done: () => void): void {
  const shown = titles[houseAdIndex++ % titles.length];
  if (shown) fillCard(shown);
  const overlay = element('adov');
  const line = element('adcount');
  let left = seconds;
  const count = (): void => {
    line.textContent = `Seu prêmio em ${left}s`;
  };
  count();
  overlay.style.display = 'flex';
  const timer = setInterval(() => {
    left--;
    count();
    if (left > 0) return;
    // Reached when left is 0, five ticks after the start. Without this the interval would call
    // done again each second.
    clearInterval(timer);
    overlay.style.display = 'none';
    done();
  }, 1000);
}

/** The picture and the link stand on the studio's site: a game that names none shows the card without them. */
function fillCard({ title, pitch, page, picture }: Title): void {
  const { studioUrl } = gameConfig;
  element('adName').textContent = title;
  element('adPitch').textContent = pitch;

  const image = element('adImg') as HTMLImageElement;
  const link = element('adGo') as HTMLAnchorElement;
  // An empty string hands display back to the style sheet, which also undoes the hiding by onerror
  // at an earlier title.
  image.style.display = link.style.display = studioUrl ? '' : 'none';
  if (!studioUrl) return;
  // Set before src, so that no failed load goes unheard; the card then stays without its picture.
  image.onerror = () => {
    image.style.display = 'none';
  };
  image.src = studioUrl + picture;
  link.href = studioUrl + page;
}
