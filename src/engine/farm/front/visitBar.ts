// What a visitor has in place of the counters and buttons: whose farm this is, what he can look at, and the way home.
import './visitBar.css';
import { farmName } from '../core/save/farmName';
import { goHome } from '../core/save/serverFarms';
import { session } from '../core/save/session';
import { showcaseId, visitedName } from '../core/save/visitedFarm';
import { enterHouse } from '../house/house';
import { openMap } from '../map/mapPanel';
import { helpVisitedFarm } from '../neighbours/host';
import { drawNeighbours, openNeighbours } from '../neighbours/neighbours';
import { startVisitorCloud } from '../neighbours/visitorCloud';
import { onVisitorSignIn } from '../neighbours/visitorSignIn';
import { askConfirm, element } from './hud';

/** On narrower windows the bar folds away by itself. */
const narrowPixels = 900;

export function buildVisitBar(): void {
  const bar = element('visitBar');
  const name = document.createElement('b');
  name.textContent = visitedName();
  const toggle = makeButton('visitToggle', '', () => fold(!bar.classList.contains('vmin')));
  const fold = (isFolded: boolean): void => {
    bar.classList.toggle('vmin', isFolded);
    toggle.textContent = isFolded ? '👀 Visita' : '✕';
  };
  const back = makeButton('visitBack', '⬅ Minha fazenda', goHome);
  back.classList.add('green');
  const gift = makeButton('visitGift', '🎁 Ajudar', helpVisitedFarm);
  const map = makeButton('visitMap', '🗺️ Mapa', openMap);
  const house = makeButton('visitHouse', '🏠 Casa do vizinho', enterHouse);
  const neighbours = makeButton('visitNb', '👥 Vizinhos', openNeighbours);
  const sights = farmName() ? [gift, map, house, neighbours] : [neighbours];
  gift.hidden = session.visitId === showcaseId;
  for (const button of [back, ...sights]) {
    button.addEventListener('click', () => {
      if (isNarrow()) fold(true);
    });
  }
  const title = document.createElement('span');
  title.append(...(farmName() ? ['👀 Visitando', ' ', name] : ['👀 Ninguém em casa']));
  bar.replaceChildren(title, back, ...sights, toggle);
  fold(isNarrow());
  bar.style.display = 'flex';
  element('farm-root').classList.add('visiting');
  startVisitorCloud(user => onVisitorSignIn(user).then(drawNeighbours));
  if (!farmName()) askConfirm('Esta fazenda não abriu agora. Voltar para a sua?', goHome);
}

function makeButton(id: string, text: string, action: () => void): HTMLButtonElement {
  const button = document.createElement('button');
  button.id = id;
  button.className = 'wbtn mini';
  button.textContent = text;
  button.addEventListener('click', action);
  return button;
}

function isNarrow(): boolean {
  return innerWidth < narrowPixels;
}
