// The list of neighbours as it stands on the page.
import { escapeHtml } from '../../base/html';
import type { FriendRequest } from '../core/save/farmSources';
import { showcaseId } from '../core/save/visitedFarm';
import { formatNumber } from '../front/format';
import { forCount } from '../front/grammar';
import { nameText, neighbourName } from './farmNames';
import { wishText } from './giftRules';
import { accountFarm, type Groups, type Neighbour } from './neighbourList';

export type Bond = 'friend' | 'asked' | 'none';

export interface ListView {
  readonly groups: Groups;
  readonly requests: readonly FriendRequest[];
  readonly isSignedIn: boolean;
  /** There is somebody who keeps accounts. */
  readonly hasAccounts: boolean;
  /** The neighbours see the player's own farm. */
  readonly isListed: boolean;
  /** More farms may still come. */
  readonly isWaiting: boolean;
  bondOf(id: string): Bond;
  /** The farm has had today's gift. */
  isHelped(id: string): boolean;
}

/**
 * Only builds text and touches no element: drawNeighbours hands the result to setHtmlIfChanged.
 * Names, ids and wishes are escaped where the rows are built, because all that is joined here is
 * markup.
 */
export function listMarkup(view: ListView): string {
  // Both functions are called bare from here on, so what a caller passes mustn't depend on `this`.
  const { groups, requests, isSignedIn, hasAccounts, isListed, isWaiting, bondOf, isHelped } = view;
  const { showcase, friends, others } = groups;
  const rows = (farms: readonly Neighbour[]): string =>
    farms.map(farm => farmRow(farm, bondOf(farm.id), isHelped(farm.id))).join('');
  // Whatever has nothing to show is an empty string, which leaves no trace in the join. A tip
  // appears while accounts exist but the farm isn't listed: who is signed in is told to keep it
  // there, anyone else to sign in.
  const parts = [
    isListed || !hasAccounts ? '' : isSignedIn ? keepTip : signInTip,
    requests.length > 0 ? `<h4>🤝 Pedidos de amizade</h4>${requests.map(requestRow).join('')}` : '',
    rows(showcase),
    friends.length > 0 ? `<h4>⭐ Amigos</h4>${rows(friends)}` : '',
    others.length > 0 ? `<h4>🏘️ Vizinhos</h4>${rows(others)}` : '',
  ];
  // The showcase and the requests don't count: with those alone, the list still says that there
  // are no other farms. Waiting goes first, so that this isn't said while answers are outstanding.
  const isEmpty = friends.length + others.length === 0;
  if (isWaiting) parts.push('<p>Carregando…</p>');
  else if (isEmpty) parts.push('<p>Ainda não há outras fazendas para visitar.</p>');
  return parts.join('');
}

/**
 * Both tips have a button with the same id, which stays unique because listMarkup takes at most
 * one of them.
 */
const signInTip = `<div class="tip">
  <span>🔑 Entre na sua conta para sua fazenda aparecer para os vizinhos.</span>
  <button id="giftLogin" class="wbtn mini">Entrar</button>
</div>`;

const keepTip = `<div class="tip">
  <span>☁️ Guarde sua fazenda na conta para ela aparecer para os vizinhos.</span>
  <button id="giftLogin" class="wbtn mini">Guardar na conta</button>
</div>`;

function farmRow(farm: Neighbour, bond: Bond, isHelped: boolean): string {
  // The id goes into quoted attributes, where a bare quote would end the value early.
  const id = escapeHtml(farm.id);
  const isShowcase = farm.id === showcaseId;
  const helpful = `<button class="wbtn mini" data-star="${id}">${bondText(farm.id, bond)}</button>
    <button class="wbtn mini" data-gift="${id}">${isHelped ? '✅ Enviado' : '🎁 Ajudar'}</button>`;
  return `<div class="sfarm${farm.wish ? ' wants' : ''}">
    <b>${escapeHtml(isShowcase ? farm.name : neighbourName(farm.id, farm.name))}</b>
    <small>${isShowcase ? '🤖 tudo que dá para construir no jogo' : aboutFarm(farm)}</small>
    <div>${isShowcase ? '' : helpful}<button class="wbtn mini" data-visit="${id}">👀 Visitar</button></div>
  </div>`;
}

function aboutFarm({ zones, wish }: Neighbour): string {
  const land = `🗺 ${formatNumber(zones)} ${forCount(zones, 'área', 'áreas')}`;
  return wish ? `${land} · ${escapeHtml(wishText(wish))}` : land;
}

function bondText(id: string, bond: Bond): string {
  if (bond === 'friend') return '⭐ Amigos';
  if (bond === 'asked') return '⏳ Pedida';
  // An id such as `c:rui` gets the handshake, one without that prefix the hollow star.
  return id.startsWith(accountFarm) ? '🤝 Amizade' : '☆ Amizade';
}

function requestRow({ from, fromName }: FriendRequest): string {
  // This is the bare account, such as `bia`, while account farms' rows carry `c:bia`; the two
  // kinds of id mustn't be mixed up.
  const id = escapeHtml(from);
  return `<div class="sfarm wants">
    <b>${escapeHtml(nameText(fromName, 'Um vizinho'))}</b>
    <small>quer ser sua amiga</small>
    <div>
      <button class="wbtn mini green" data-fa="${id}">✅ Aceitar</button>
      <button class="wbtn mini" data-fd="${id}" title="recusar">✕</button>
    </div>
  </div>`;
}
