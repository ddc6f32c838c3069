// The list of farms to visit and to help.
import './neighbours.css';
import { pageStorage } from '../../base/storage';
import { isOwnServer } from '../core/cloud/backend';
import { type FarmCloud, farmSources, type PublicFarm, type ServerFarmEntry } from '../core/save/farmSources';
import { farmKey, session, signedIn } from '../core/save/session';
import { within } from '../core/save/within';
import { closePanels, element, setHtmlIfChanged, togglePanel } from '../front/hud';
import { bondOf, friendAccounts, openRequests, readFriendRequests } from './friends';
import { isGiftSent } from './gifts';
import { renderNameBox } from './nameBox';
import { accountFarm, groupNeighbours, knownWish, type Neighbour, neighbours } from './neighbourList';
import { listMarkup } from './neighbourRows';
import { withHelp } from './ownHelp';
import { viewer } from './viewer';
import { visitorCloud } from './visitorCloud';
import { renderWishBox } from './wishes';

/** The accounts' list is one of whole farms, so it isn't asked for at every press. */
const freshMs = 30_000;
const startLimitMs = 5000;
const readLimitMs = 8000;
/** As long as the list is open it is kept fresh, and what couldn't be read is asked for again sooner. */
const againMs = 10_000;

/** By their ids, as they were last listed. */
export const neighbourFarms = new Map<string, Neighbour>();

interface Source<Farm> {
  farms: readonly Farm[];
  /** When they were read; 0 while they never were. */
  readAt: number;
  reading: Promise<void> | undefined;
  read(): Promise<readonly Farm[] | undefined>;
}

const accounts: Source<PublicFarm> = { farms: [], readAt: 0, reading: undefined, read: readAccounts };
const server: Source<ServerFarmEntry> = { farms: [], readAt: 0, reading: undefined, read: readServer };

export function openNeighbours(): void {
  const opens = !element('giftp').classList.contains('on');
  closePanels();
  if (!opens) return;
  renderNameBox();
  renderNeighbours();
  togglePanel('giftp', true);
}

let again: ReturnType<typeof setTimeout> | undefined;

/** Draws what is known at once, and anew with all that comes. */
export async function renderNeighbours(): Promise<void> {
  clearTimeout(again);
  if (session.visitId) element('wishBox').replaceChildren();
  else renderWishBox();
  const reads = [refresh(accounts), refresh(server), readFriendRequests()];
  drawNeighbours();
  await Promise.all(reads.map(read => read.then(drawNeighbours)));
  const isMissing = accounts.readAt === 0 || server.readAt === 0;
  clearTimeout(again);
  again = setTimeout(askAgain, isMissing ? againMs : freshMs);
}

function askAgain(): void {
  if (element('giftp').classList.contains('on')) renderNeighbours();
}

/** Draws the list as it is known, without asking anybody. */
export function drawNeighbours(): void {
  const isFound = farmSources.loadShowcase !== undefined;
  const found = { showcase: isFound, accounts: accounts.farms, server: server.farms };
  const farms = neighbours(found, ownAndShown()).map(withOwnHelp);
  neighbourFarms.clear();
  for (const farm of farms) neighbourFarms.set(farm.id, farm);
  const markup = listMarkup({
    groups: groupNeighbours(farms, id => bondOf(id) === 'friend'),
    requests: openRequests(),
    isSignedIn: signedIn() !== null,
    hasAccounts: !isOwnServer() || server.readAt > 0 || server.reading !== undefined,
    isListed: viewer() !== undefined,
    isWaiting: [accounts, server].some(({ readAt, reading }) => readAt === 0 && reading),
    bondOf,
    isHelped: isGiftSent,
  });
  setHtmlIfChanged(element('giftList'), markup);
}

function withOwnHelp(farm: Neighbour): Neighbour {
  return farm.wish ? { ...farm, wish: knownWish(withHelp(farm.id, farm.wish, farm.at)) } : farm;
}

/** The viewer's own farms, and the one on which he is. */
function ownAndShown(): Set<string> {
  const user = viewer()?.user;
  const left = new Set([session.visitId ?? '', user ? accountFarm + user.uid : '']);
  // A visitor's own farm is the one to which he goes back.
  const own = session.visitId ? pageStorage.getItem(farmKey('current')) : session.serverFarmId;
  return left.add(own ?? '');
}

/** Two who ask at once get one answer, and what has failed leaves what was known. */
async function refresh<Farm>(source: Source<Farm>): Promise<void> {
  if (source.readAt > 0 && performance.now() - source.readAt < freshMs) return;
  source.reading ??= source.read().then(farms => {
    source.farms = farms ?? source.farms;
    source.readAt = farms ? performance.now() : 0;
    source.reading = undefined;
  });
  await source.reading;
}

async function readAccounts(): Promise<readonly PublicFarm[] | undefined> {
  const isStarted = session.visitId
    ? await within(startLimitMs, visitorCloud ?? Promise.resolve(false))
    : session.cloudReady;
  const cloud = session.cloudModule;
  if (!isStarted || !cloud) return undefined;
  return within(readLimitMs, listAccounts(cloud));
}

/** The farms played last, and the friends among the others. */
async function listAccounts(cloud: FarmCloud): Promise<readonly PublicFarm[]> {
  const newest = await cloud.listPublic();
  const absent = friendAccounts().filter(friend => !newest.some(({ uid }) => uid === friend));
  const friends = absent.length > 0 ? await cloud.findPublic(absent).catch(() => []) : [];
  return [...newest, ...friends];
}

async function readServer(): Promise<readonly ServerFarmEntry[] | undefined> {
  return within(readLimitMs, farmSources.server.list());
}
