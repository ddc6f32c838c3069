// The start screen over the still farm: the way into play, and back to it.
import { offerAccounts } from '../account/accountBox';
import { isChoosing } from '../account/farmChoice';
import { playing, startPlaying } from '../core/clock';
import { offerInstall } from '../core/install';
import { creditAway } from '../core/offline';
import { offerAccount } from '../core/save/accountFarm';
import { acceptDeviceCopy, askForFarm, isPlayedElsewhere } from '../core/save/deviceCopy';
import { followFarm, isBrowserFarm } from '../core/save/farmIds';
import { farmName, isFarmNamed } from '../core/save/farmName';
import { farmSources } from '../core/save/farmSources';
import { isCutOff, leavePage } from '../core/save/leavePage';
import { loadNewerFarm } from '../core/save/otherTabs';
import { saveFarm, saveOnDevice, saveOnline, startSaving } from '../core/save/saveFarm';
import { registerServerFarm, visitFarm } from '../core/save/serverFarms';
import { isOwnFarm, session } from '../core/save/session';
import { farmState, hasProgress } from '../core/save/state';
import { showcaseId } from '../core/save/visitedFarm';
import { within } from '../core/save/within';
import { listenForSound, renderSoundButton, startAudioSoon } from '../core/sound';
import { takeTabNote } from '../core/tabNotes';
import { resumeGift } from '../neighbours/gifts';
import { startDay } from '../world/sky/day';
import { loadFarmList } from './farmList';
import { byId, element } from './hud';
import { showToast } from './messages';
import { typedText, wireNewFarms } from './newFarms';
import { wireSettings } from './settings';

const autoplayMs = 50;
const fadeMs = 500;
/** A server that is away is asked so often whether it takes the farm now. */
const askAgainMs = 120_000;
const menuLimitMs = 2500;

/** Whether a farm server answers. */
let serverAnswer: Promise<boolean> | undefined;

/** The page has just loaded the farm for somebody who plays on. To look for a newer one again could go on for ever. */
let isArriving = false;

/** Shows the start screen and connects it. The last thing that the start calls: from here on the farm is saved. */
export function setUpStartScreen(): void {
  startSaving();
  listenForSound();
  renderSoundButton();
  offerInstall();
  wireSettings();
  wireNewFarms();

  labelStart();
  element('sPlay').addEventListener('click', play);
  offerShowcase();
  if (!playing) {
    element('start').style.display = 'flex';
    // The keyboard would go on to what lies behind the start screen.
    element('ui').inert = true;
  }
  tellOtherTab();
  enterAtOnce();

  if (session.visitId || session.demoId) return;
  serverAnswer = loadFarmList();
  serverAnswer.then(offerAccounts);
}

/** Says whether a farm begins or goes on. */
export function labelStart(): void {
  const inProgress = hasProgress(farmState);
  element('sPlayT').textContent = inProgress || session.serverFarmId ? 'Continuar' : 'Jogar';
  element('sNew').style.display = inProgress ? '' : 'none';
}

/** Visitors, and players whose page had to load anew, see no start screen. */
function enterAtOnce(): void {
  const root = element('farm-root');
  const enter = (): void => {
    element('sPlay').click();
    root.classList.remove('autoenter');
  };
  isArriving = takeTabNote('autoplay') || session.visitId !== null;
  if (isArriving) setTimeout(enter, autoplayMs);
  else root.classList.remove('autoenter');
}

/** The farm may have gone on in another tab, or still does. */
function tellOtherTab(): void {
  if (takeTabNote('newer-farm')) showToast('🔄 Você jogou em outra aba: a fazenda continua de onde parou lá');
  if (takeTabNote('other-tab')) tellInMenu('A fazenda está aberta em outra aba. Quer jogar aqui? É só continuar!');
}

function tellInMenu(text: string): void {
  const line = document.querySelector('#start .menu p');
  if (!line) return;
  line.textContent = text;
  line.className = 'told';
}

async function play(): Promise<void> {
  if (playing) return;
  followFarm();
  if (!isArriving && isPlayedElsewhere()) {
    if (await isCutOff()) return tellInMenu('Sem internet agora: a fazenda continua aberta na outra aba');
    askForFarm();
    loadNewerFarm();
    return;
  }
  // Behind the start screen the farm stood as still as on a closed page.
  creditAway();
  enterFarm();
  putOnServer();
}

/** A browser's own farm is kept by the farm server, where there is one. Nobody waits for that. */
async function putOnServer(): Promise<void> {
  while (isBrowserFarm() && isOwnFarm() && navigator.cookieEnabled) {
    if (await serverAnswer) {
      const unnamed = farmState.stats.builds > 0 ? 'Fazenda deste navegador' : 'Minha fazenda';
      // While the server was away it may have got a name.
      const name = typedText('sName') || (isFarmNamed() ? farmName() : unnamed);
      // An account that is about to take it says itself where it goes.
      if (isBrowserFarm() && !session.leaving && !isChoosing()) registerServerFarm(name);
      return;
    }
    await new Promise(resolve => setTimeout(resolve, askAgainMs));
    serverAnswer = loadFarmList();
  }
}

function enterFarm(): void {
  const start = element('start');
  startPlaying();
  startDay();
  if (isArriving) acceptDeviceCopy();
  saveFarm();
  element('ui').inert = false;
  start.classList.add('hide');
  setTimeout(() => {
    start.style.display = 'none';
  }, fadeMs);
  startAudioSoon('done');
  offerAccount();
  resumeGift();
}

/** The menu button: saves everywhere, and loads the page with its start screen. */
export async function returnToMenu(): Promise<void> {
  saveOnDevice(true);
  showToast('💾 Voltando para o menu…');
  await within(menuLimitMs, saveOnline());
  const farm = session.serverFarmId ? `farm=${encodeURIComponent(session.serverFarmId)}&` : '';
  leavePage(`${farm}nosplash=1`);
}

function offerShowcase(): void {
  const button = byId('sRobos');
  if (!button || !farmSources.loadShowcase || session.visitId) return;
  button.style.display = '';
  button.addEventListener('click', () => visitFarm(showcaseId));
}
