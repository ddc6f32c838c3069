// The farm's page: every counter, button, sheet and panel over the world.
import '../farm.css';
import '../account/account.css';
import '../defence/defence.css';
import '../house/house.css';
import '../map/map.css';
import '../town/town.css';
import '../vehicles/vehicles.css';
import './firstSteps.css';
import './hud.css';
import './labels.css';
import './panels.css';
import './sheets.css';
import './start.css';
import { translateFarmPage } from '../language/translator';
import { togglePanel } from './hud';
import { hudMarkup } from './hudMarkup';
import { watchHudPlaces } from './hudPlaces';
import { dragLists } from './listDrag';
import { panelMarkup } from './panelMarkup';
import { measureView } from './screen';
import { startMarkup } from './startMarkup';
import { setPictureVariables } from './uiPictures';

/** Presses that begin here are no business of the world, nor of anything that listens on the window. */
const ownPresses = '#start, #labels, .sheet, #jumpOut, #homeUI, #bDrive, #autoExit, #mapWrap';

/** Lays the page into the root element. What stands there already goes. */
export function injectPage(root: HTMLElement): void {
  setPictureVariables(root);
  root.innerHTML = startMarkup + hudMarkup + panelMarkup;
  translateFarmPage(root);

  root.addEventListener('click', event => {
    const panel = closestTo(event, '[data-close]')?.dataset.close;
    if (panel) togglePanel(panel, false);
  });
  root.addEventListener('pointerdown', event => {
    if (closestTo(event, ownPresses)) event.stopPropagation();
  });
  dragLists(root);

  measureView();
  addEventListener('resize', measureView);
  watchHudPlaces();
}

function closestTo(event: Event, selector: string): HTMLElement | null {
  return event.target instanceof Element ? event.target.closest<HTMLElement>(selector) : null;
}
