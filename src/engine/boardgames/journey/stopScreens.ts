// The cards at the stops of the journey: who waits there and what he wants, the shop, rewards, and the army.

import { escapeHtml } from '../../base/html';
import { htmlText } from '../../base/htmlText';
import { translate } from '../../base/language';
import { toolHtml } from '../../boardkit/parts';
import { stopKinds } from './journeyCatalogs';
import type { JourneyStop } from './journeyData';
import { applyEventEffect, applyRest } from './journeyGains';
import {
  cheesesHtml,
  enemyIcons,
  gainText,
  offerHtml,
  ruleText,
  strangersHtml,
  tricksHtml,
  unitHtml,
} from './journeyMarkup';
import type { JourneyMatch } from './journeyMatch';
import { offerPrice, shopStock } from './journeyOffers';
import { type JourneyOffer, saveJourneyRun } from './journeyRun';
import { besideTrail } from './trailCamera';

const bad = '#ff6b6b';
const good = '#5fe08a';

/**
 * Keyed by the `data-a` of the button that sets the action off; a name that differs between the
 * two leaves the button dead.
 */
type Actions = Readonly<Record<string, () => void>>;

/**
 * Joins what all stops share with the buttons and actions that `choicesOf` picks for this kind.
 * Opening the card changes nothing on the run, so it can be closed for the trail or the army and
 * opened again.
 */
export function showStop(match: JourneyMatch, stop: JourneyStop): void {
  const kind = stopKinds[stop.kind];
  const [buttons, actions] = choicesOf(match, stop);
  const card = match.openOverlay(
    besideTrail,
    `<div class="kit-card"><div class="journey-head">${match.icon(stop.sheet, 72)}
    <div><small>${kind.icon} ${htmlText(kind.name)}</small><h2>${htmlText(stop.npc)}</h2></div></div>
    <p class="journey-say">“${htmlText(stop.say)}”</p>${battleHtml(match, stop)}
    <div class="kit-row">${buttons}${trailButton()}</div></div>`,
    () => showStop(match, stop),
  );
  // The stop's own actions are spread last and would replace `army` or `trail` if they had the
  // same name.
  match.bind(card, {
    army: () => match.showArmy(() => showStop(match, stop)),
    trail: () => match.backToTrail(),
    ...actions,
  });
}

function isBattle({ kind }: JourneyStop): boolean {
  return kind === 'duel' || kind === 'elite' || kind === 'boss';
}

function battleHtml(match: JourneyMatch, stop: JourneyStop): string {
  const rule = ruleText(stop.rules);
  // Without a rule this is the empty string and not undefined, so the parts below can be appended.
  let html = rule && `<p class="journey-rule">⚠️ ${escapeHtml(rule)}</p>`;
  // Shops, rests and events show at most their rule; a puzzle goes on, as it may have a prize to
  // announce.
  if (!isBattle(stop) && stop.kind !== 'puzzle') return html;
  if (stop.rows) {
    html += `<div class="journey-enemy"><label>${htmlText('Exército dele')}</label>
      <div class="journey-army">${enemyIcons(match.host.pictures, stop, 48)}</div>
      ${strangersHtml(stop)}</div>`;
  }
  if (stop.crumbs) {
    html += `<p>🏆 ${htmlText('Prêmio: {n} migalhas + 1 recompensa', { n: stop.crumbs })}</p>`;
  }
  return html;
}

/** The buttons of a stop's card, and what they do. */
function choicesOf(match: JourneyMatch, stop: JourneyStop): readonly [buttons: string, actions: Actions] {
  // Each case returns markup and actions together, because the names in both have to match.
  switch (stop.kind) {
    case 'shop':
      return [mainButton('shop', `🛒 ${htmlText('Ver a loja')}`), { shop: () => showShop(match, stop) }];
    case 'rest': {
      const text = lacksHeart(match) ? 'Descansar (cura as feridas e +1 ❤️)' : 'Descansar (cura as feridas)';
      return [mainButton('rest', `🔥 ${htmlText(text)}`), { rest: () => rest(match) }];
    }
    case 'puzzle':
      return [
        `${mainButton('solve', `🧩 ${htmlText('Resolver')}`)}<button type="button" data-a="skip">${htmlText('Pular o enigma')}</button>`,
        { solve: () => match.startPuzzle(), skip: () => match.completeStop() },
      ];
    case 'event': {
      const choices = stop.choices ?? [];
      // The index ties a button to its effect: the second choice is `choice1` in both lists, so
      // both must go through `choices` in the same order. An event without choices is left with
      // the trail button alone.
      const buttons = choices.map(({ text }, i) => {
        return `<button type="button" class="wide${i === 0 ? ' primary' : ''}" data-a="choice${i}">${htmlText(text)}</button>`;
      });
      const actions = choices.map(({ effect }, i) => [`choice${i}`, () => match.applyEffect(effect)] as const);
      return [buttons.join(''), Object.fromEntries(actions)];
    }
    // Duels, elites and bosses come here. The battle starts in the callback of `afterAd`, not at
    // the press itself.
    default:
      return [
        `${mainButton('fight', `⚔️ ${htmlText('Desafiar!')}`)}${armyButton()}`,
        { fight: () => match.afterAd(() => match.startBattle()) },
      ];
  }
}

function mainButton(action: string, html: string): string {
  return `<button type="button" class="primary big" data-a="${action}">${html}</button>`;
}

function trailButton(): string {
  return `<button type="button" data-a="trail">🗺 ${htmlText('Voltar para a trilha')}</button>`;
}

function armyButton(): string {
  return `<button type="button" data-a="army">🎒 ${htmlText('Exército')}</button>`;
}

function lacksHeart({ run }: JourneyMatch): boolean {
  return run !== undefined && run.hearts < run.maxHearts;
}

function rest(match: JourneyMatch): void {
  // Once the stop is being finished, further presses end here; otherwise a second one would heal
  // and pass again.
  if (!match.run || !match.canFinishStop) return;
  // Chosen before `applyRest`, which may fill the missing heart: going from 2 to 3 of 3, the run
  // would no longer lack one, and the message would lose its “+1”.
  const text = lacksHeart(match) ? 'Todos curados! ❤️ +1' : 'Todos curados!';
  applyRest(match.run);
  match.snd('chess_promote', 'crystal');
  match.host.toast(translate(text), good);
  match.completeStop();
}

/** What an event's choice brings. The run is stored together with the stop that is done, never one without the other. */
export function applyEffect(match: JourneyMatch, effect: string): void {
  if (!match.run || !match.canFinishStop) return;
  const outcome = applyEventEffect(match.run, effect);
  // A refusal, such as a price of 600 with 10 crumbs, leaves the stop unfinished and its card open
  // for another choice.
  if (outcome.kind === 'refused') {
    match.host.toast(translate(outcome.reason), bad);
    return;
  }
  if (outcome.kind !== 'left') match.snd('chess_promote', 'crystal');
  if (outcome.kind === 'done' && outcome.gained) match.host.toast(gainText(match.host.pictures, outcome.gained), good);
  // Taken before `completeStop` moves the run on, because the card of a bet still shows the one
  // who offered it.
  const stop = match.nextStop;
  if (outcome.kind !== 'gambled' || !stop) {
    match.completeStop();
    return;
  }
  const text = translate(outcome.won ? 'Ganhou! +{n} 🍞' : 'Perdeu… −{n} 🍞', { n: outcome.crumbs });
  match.banner(text, '', outcome.won ? good : bad);
  // The stop is finished first and the card only follows in the callback, so closing the page
  // before it appears does not undo the bet.
  match.completeStop(() => showGamble(match, stop, text, outcome.won));
}

/** How a bet has ended stays in sight until the player goes on. */
function showGamble(match: JourneyMatch, stop: JourneyStop, text: string, won: boolean): void {
  const crumbs = htmlText('Você tem {n} migalhas', { n: match.run?.crumbs ?? 0 });
  const card = match.openOverlay(
    besideTrail,
    `<div class="kit-card"><div class="journey-head">${match.icon(stop.sheet, 72)}
    <div><small>${htmlText(stop.npc)}</small><h2 class="${won ? 'win' : 'loss'}">${escapeHtml(text)}</h2></div></div>
    <p>${crumbs}</p><div class="kit-row">${mainButton('on', `➜ ${htmlText('Seguir caminho')}`)}</div></div>`,
  );
  // The stop is already done by now, so the button only leads back to the trail.
  match.bind(card, { on: () => match.enterMap() });
}

/**
 * `shelf` is the list of goods as this visit to the shop began. Redrawing the card and returning
 * from the army hand it on, which keeps sold places and button numbers; coming from the stop's
 * card leaves it out and shows only what is still for sale.
 */
function showShop(match: JourneyMatch, stop: JourneyStop, shelf?: readonly JourneyOffer[]): void {
  const { run } = match;
  if (!run) return;
  // The stock is drawn once and stored at once, so opening the shop again or reloading brings the
  // same goods.
  if (!run.shop) {
    run.shop = shopStock(run, run.stop);
    saveJourneyRun(run);
  }
  // What is sold leaves a gap until the shop is opened anew, so that a second press buys nothing else.
  const goods = shelf ?? [...run.shop];
  const items = goods.map((offer, i) => {
    return `<button type="button" data-a="buy${i}">${offerHtml(match.host.pictures, offer)}
      <small class="journey-price">🍞 ${offerPrice(offer)}</small></button>`;
  });
  const card = match.openOverlay(
    besideTrail,
    `<div class="kit-card"><h2>🛒 ${htmlText(stop.npc)}</h2>
    <p>🍞 <span data-crumbs></span></p><div class="journey-list">${items.join('')}</div>
    <div class="kit-row">${toolHtml('trail', '🗺', translate('Voltar para a trilha'))}${armyButton()}
    <button type="button" class="primary" data-a="leave">➜ ${htmlText('Seguir caminho')}</button></div></div>`,
    () => showShop(match, stop, goods),
  );
  // Adjusts the buttons that are there instead of building the card anew, so nothing moves under
  // the player's finger.
  const refresh = (): void => {
    const crumbs = card.querySelector('[data-crumbs]');
    if (crumbs) crumbs.textContent = translate('Você tem {n} migalhas', { n: run.crumbs });
    for (const [i, offer] of goods.entries()) {
      const button = card.querySelector<HTMLButtonElement>(`[data-a=buy${i}]`);
      if (!button) continue;
      // `includes` compares objects and not their contents, so `goods` has to hold the very offers
      // of `run.shop`. Two equal offers are therefore sold separately.
      const isSold = !run.shop?.includes(offer);
      button.disabled = isSold || run.crumbs < offerPrice(offer);
      button.classList.toggle('sold', isSold);
    }
  };
  const buy = (offer: JourneyOffer): void => {
    const price = offerPrice(offer);
    // Asked again at the press and not left to the disabled button: a second press finds the offer
    // gone from the stock and costs nothing.
    if (run.crumbs < price || !run.shop?.includes(offer)) return;
    run.crumbs -= price;
    match.gain(offer);
    // Makes a new list and leaves `goods` alone, whose places must not shift. Saving comes after
    // this, so the price, the thing bought and the smaller stock are stored together.
    run.shop = run.shop.filter(other => other !== offer);
    saveJourneyRun(run);
    match.snd('chess_promote', 'crystal');
    refresh();
  };
  // The markup has an empty place for the crumbs and no disabled buttons; this first call fills in
  // both.
  refresh();
  match.bind(card, {
    ...Object.fromEntries(goods.map((offer, i) => [`buy${i}`, () => buy(offer)])),
    army: () => match.showArmy(() => showShop(match, stop, goods)),
    trail: () => match.backToTrail(),
    // Leaving finishes the stop, whereas `trail` only closes the card and keeps the shop within
    // reach.
    leave: () => match.completeStop(),
  });
}

/** One of the rewards may be taken. */
export function showOffer(match: JourneyMatch, offers: readonly JourneyOffer[]): void {
  const buttons = offers.map((offer, i) => {
    return `<button type="button" data-a="take${i}">${offerHtml(match.host.pictures, offer)}</button>`;
  });
  const card = match.openOverlay(
    besideTrail,
    `<div class="kit-card"><h2>🎁 ${htmlText('Escolha uma recompensa')}</h2>
    <div class="journey-list">${buttons.join('')}</div>
    <div class="kit-row">${toolHtml('home', '🏠', translate('Jornada do Rato'))}${armyButton()}
    <button type="button" data-a="none">${htmlText('Não quero nada')}</button></div></div>`,
    () => showOffer(match, offers),
  );
  const take = (offer: JourneyOffer): void => {
    // Only one reward can be taken: after the first press the stop is being finished, and every
    // other `take` ends here.
    if (!match.canFinishStop) return;
    // Must come before `completeStop`, so that the run moves on with the reward already in it.
    match.gain(offer);
    match.snd('chess_promote', 'crystal');
    match.host.toast(gainText(match.host.pictures, offer), good);
    match.completeStop();
  };
  match.bind(card, {
    ...Object.fromEntries(offers.map((offer, i) => [`take${i}`, () => take(offer)])),
    army: () => match.showArmy(() => showOffer(match, offers)),
    // Goes home without finishing the stop, so the offer stays on the run and waits there when the
    // journey is resumed.
    home: () => match.showHome(),
    none: () => match.completeStop(),
  });
}

/**
 * `back` opens whatever card the player came from, so the army can be looked at from a stop, the
 * shop or a reward without losing the place.
 */
export function showArmy(match: JourneyMatch, back: () => void): void {
  const { run } = match;
  if (!run) return;
  const rule = 'Peças feridas ficam de fora da próxima batalha. 3 capturas = veterana (não se fere).';
  const card = match.openOverlay(
    match.phase === 'map' ? besideTrail : '',
    `<div class="kit-card"><h2>🎒 ${htmlText('Exército')}</h2><p data-rule>${htmlText(rule)}</p>
    <ul class="journey-units">${run.army.map(unit => unitHtml(match.host.pictures, unit)).join('')}</ul>
    <div class="journey-goods"><h3>🧀 ${htmlText('Queijos')}</h3>${cheesesHtml(run)}
    <h3>🃏 ${htmlText('Truques')}</h3>${tricksHtml(run)}</div>
    <div class="kit-row"><button type="button" class="primary" data-a="back">${htmlText('Voltar')}</button></div></div>`,
    () => showArmy(match, back),
  );
  match.bind(card, { back });
  const line = card.querySelector('[data-rule]');
  for (const unit of card.querySelectorAll<HTMLElement>('.journey-units li')) {
    // A tooltip needs a pointer that hovers; a press puts the same text in the line above, where
    // it replaces the general rule until another unit is pressed or the card is drawn anew.
    unit.addEventListener('click', () => {
      match.snd('ui_move');
      if (line) line.textContent = unit.title;
    });
  }
}
