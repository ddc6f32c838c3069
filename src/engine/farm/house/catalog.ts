// The house's catalog at the bottom of the screen: its tabs, and a card with a picture for each piece.
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { showcaseId } from '../core/save/visitedFarm';
import { formatNumber } from '../front/format';
import { element } from '../front/hud';
import { nameText } from '../neighbours/farmNames';
import { furnitureObstacle, type Obstacle, sentToday } from '../neighbours/gifts';
import { type FurniturePiece, furniture, furnitureOf } from './furniture';
import { hand } from './hand';
import { pictureOf } from './pictures';

const tabNames = { fu: '🛋 Móveis', fd: '🍰 Comidas', wl: '🪟 Paredes e janelas' };
const lookPauseMs = 250;

const obstacles: Readonly<Record<Obstacle, readonly [text: string, remedy?: string]>> = {
  'no account': ['🎁 Esta fazenda não está em nenhuma conta: móveis não chegam aqui.'],
  'sent today': [sentToday],
  'signed out': ['🎁 Entre na sua conta para dar móveis.', '🔑 Entrar'],
  'own farm missing': ['🎁 Guarde sua fazenda na conta para dar móveis.', '☁️ Guardar na conta'],
};

/** The cards that are shown, with what they cost. */
const cards = new Map<HTMLElement, number>();
let drawnTab = '';
let drawnCoins = -1;
let drawnObstacle: Obstacle | undefined;
let nextLook = 0;

/** Draws the catalog anew. Tabs and cards that were scrolled stay where they are; another tab's cards begin in front. */
export function renderHomeCatalog(): void {
  const catalog = element('homeCat');
  const tab = session.visitId ? 'visit' : hand.homeTab;
  const tabsLeft = catalog.querySelector('.tabs')?.scrollLeft ?? 0;
  const cardsBefore = tab === drawnTab ? catalog.querySelector('.list:not(.tabs)') : null;
  const { scrollLeft = 0, scrollTop = 0 } = cardsBefore ?? {};
  drawnTab = tab;
  cards.clear();
  const list = document.createElement('div');
  list.className = 'list';
  if (session.visitId) renderPresents(catalog, list, session.visitId);
  else {
    const tabs = tabRow();
    catalog.replaceChildren(tabs, list);
    tabs.scrollLeft = tabsLeft;
    if (hand.homeTab === 'gift') list.append(...giftCards());
    else list.append(...furniture.filter(piece => piece.tab === hand.homeTab).map(saleCard));
  }
  list.scrollTo(scrollLeft, scrollTop);
  drawnCoins = -1;
  refreshPrices();
}

/**
 * Marks what the farm can pay, when that has changed: a large farm earns in every frame. A visitor pays out of his own, and
 * as long as nobody knows it he may choose whatever he likes.
 */
export function refreshPrices(): void {
  const now = performance.now();
  if (now < nextLook && drawnCoins >= 0) return;
  nextLook = now + lookPauseMs;
  if (session.visitId && furnitureObstacle(session.visitId) !== drawnObstacle) {
    renderHomeCatalog();
    return;
  }
  const payer = session.visitId ? session.visitorFarmState : farmState;
  element('homeUI').classList.toggle('guest', !payer);
  const coins = Math.floor(payer?.coins ?? Number.MAX_SAFE_INTEGER);
  if (coins === drawnCoins) return;
  drawnCoins = coins;
  element('homeCoins').textContent = formatNumber(coins);
  for (const [card, price] of cards) card.classList.toggle('green', coins >= price);
}

/** Each tab has its place, whichever is open: a second tap never hits another one. */
function tabRow(): HTMLElement {
  const row = document.createElement('div');
  row.className = 'list tabs';
  row.append(tabButton('gift', `🎁 Presentes (${farmState.homeGifts?.length ?? 0})`));
  for (const [tab, name] of Object.entries(tabNames)) row.append(tabButton(tab, name));
  return row;
}

function tabButton(tab: string, name: string): HTMLElement {
  const button = document.createElement('button');
  button.className = `wbtn mini${tab === hand.homeTab ? ' green' : ''}`;
  button.dataset.tab = tab;
  button.textContent = name;
  return button;
}

/** What friends have given, and who it was; their names come from outside. */
function giftCards(): HTMLElement[] {
  const gifts = (farmState.homeGifts ?? []).flatMap(({ n, from }, index) => {
    const piece = furnitureOf(n);
    if (!piece) return [];
    const button = card(piece, `de ${nameText(from, 'um vizinho')}`, hand.placing?.gift === index);
    button.classList.add('green');
    button.dataset.hg = String(index);
    return [button];
  });
  return gifts.length > 0 ? gifts : [note('Os presentes dos amigos aparecem aqui.')];
}

function saleCard(piece: FurniturePiece): HTMLElement {
  const { placing } = hand;
  const isInHand = placing?.n === piece.model && !placing.moving && placing.gift === null;
  const button = card(piece, `🪙${formatNumber(piece.price)}`, isInHand);
  button.dataset.f = piece.model;
  cards.set(button, piece.price);
  return button;
}

function renderPresents(catalog: HTMLElement, list: HTMLElement, visitId: string): void {
  drawnObstacle = furnitureObstacle(visitId);
  if (visitId === showcaseId) {
    catalog.replaceChildren();
    return;
  }
  if (drawnObstacle) {
    list.classList.add('told');
    list.append(...explain(drawnObstacle));
    catalog.replaceChildren(list);
    return;
  }
  const presents = furniture.map(piece => {
    const button = card(piece, `🪙${formatNumber(piece.price)}`, false);
    button.dataset.gf = piece.model;
    cards.set(button, piece.price);
    return button;
  });
  list.append(note('🎁 Dar de presente:'), ...presents);
  catalog.replaceChildren(list);
}

/** Why nothing can be given, and what the visitor can do about it. */
function explain(obstacle: Obstacle): HTMLElement[] {
  const [text, remedy] = obstacles[obstacle];
  if (!remedy) return [note(text)];
  const button = document.createElement('button');
  button.className = 'wbtn mini green';
  button.dataset.ready = '';
  button.textContent = remedy;
  return [note(text), button];
}

function note(text: string): HTMLElement {
  const label = document.createElement('span');
  label.className = 'hgT';
  label.textContent = text;
  return label;
}

function card({ model, name }: FurniturePiece, detail: string, isInHand: boolean): HTMLElement {
  const button = document.createElement('button');
  button.className = `wbtn mini piece${isInHand ? ' on' : ''}`;
  const [title, dot, price] = ['b', 'i', 'em'].map(tag => document.createElement(tag));
  if (title && dot && price) {
    title.textContent = name;
    // Only for those who have it read to them.
    dot.textContent = ' · ';
    price.textContent = detail;
    button.append(pictureOf(model), title, dot, price);
  }
  return button;
}
