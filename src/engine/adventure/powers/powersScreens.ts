// The shop and the list of the player's powers. The game stands still behind them.
import { translate } from '../../base/language';
import type { CarriedRecord } from '../../level/definition';
import type { Engine } from '../../run/engine';
import { totalStars } from '../../run/play/collected';
import { type PowerCard, PowersBar, type Purchase, type ShopCard } from '../../ui/powersBar';
import type { Kit } from '../arms/arms';
import { selectTool, toolSlots, weaponLevel } from '../arms/kits';
import { afterTalk } from '../dialogs';
import { saveHub } from '../hub';
import { keepPower } from '../hubVisits';
import { type Customer, type Offer, readOffer, shopCard } from './shopRules';
import { fillPack } from './waterPack';

const coin = 'moeda';

const toolUses: Readonly<Record<Kit, string>> = {
  weapon: '[@attack] golpeia na frente, [@special] gira em volta.',
  broom: 'Varre a sujeira do caminho. Bate fraco, mas empurra.',
  water: 'Apaga fogo. Encha em poços e fontes.',
  shot: 'Bola de energia que acerta de longe.',
};

/** What works by itself; the sign stands before how many the player has. */
const quietPowers = [
  // item, name, what it does, icon, sign
  ['escudo', 'Escudo', 'Aguenta um golpe e volta depois de 10 s.', 'poder_escudo', ''],
  ['forca', 'Força', 'Todos os golpes batem mais forte.', 'poder_forca', '×'],
  ['vida', 'Corações extras', 'Mais vida para aguentar os chefes.', 'poder_vida', '+'],
] as const;

/** What closes an open screen, beside the keys for pause. */
const wayOut = ['Escape', 'KeyI', 'Pad1', 'Pad11'];

const directions = [
  // to the right, down, keys
  [-1, 0, ['ArrowLeft', 'KeyA', 'Pad14', 'PadLeft']],
  [1, 0, ['ArrowRight', 'KeyD', 'Pad15', 'PadRight']],
  [0, -1, ['ArrowUp', 'KeyW', 'Pad12', 'PadUp']],
  [0, 1, ['ArrowDown', 'KeyS', 'Pad13', 'PadDown']],
] as const;

/** The one bar of the engine, made by its first use. */
export function powersBar(engine: Engine): PowersBar {
  engine.arms.bar ??= new PowersBar(
    engine.ui.el,
    kit => selectTool(engine, kit),
    () => openPowers(engine),
  );
  return engine.arms.bar;
}

/** Lists what the player owns. */
export function openPowers(engine: Engine): void {
  if (engine.dialog) return;
  stopFor(engine, (bar, onClose) => bar.powers(ownedPowers(engine), onClose));
}

/** Offers what a villager sells: the `shop` of its definition. What he still has to say comes first. */
export function openShop(engine: Engine, title: string, entries: readonly CarriedRecord[]): void {
  const offers = entries.flatMap(readOffer);
  afterTalk(engine, () => {
    stopFor(engine, (bar, onClose) =>
      bar.shop(
        title,
        'Troque o que você juntou por poderes. Cada um fica com a Tiri para sempre.',
        engine.rules.count(coin),
        totalStars(engine),
        shopCards(engine, offers),
        id => buy(engine, offers, id),
        onClose,
      ),
    );
  });
}

/** An open screen has keys and pad for itself; the first thing in a frame. */
export function closeByKeys(engine: Engine): void {
  const { arms, hub, input, sfx, state } = engine;
  const { bar } = arms;
  if (!bar?.open) return;
  if (state !== 'paused') {
    // Something else has led the player away from here.
    bar.close();
    return;
  }
  const menu = input.menu();
  const direction = directions.find(([, , keys]) => keys.some(key => input.key(key)));
  // Played on in another tab, the hub has something to tell.
  if (hub?.outdated || input.hit('pause') || wayOut.some(key => input.key(key))) bar.back();
  else if (menu.ok) bar.confirm();
  else if (input.key('Tab')) bar.next();
  else if (!direction) return;
  else if (bar.move(direction[0], direction[1])) sfx.play('ui_move');
  // So that one press doesn't open it again, or pause the game.
  input.flush();
}

/** Only a running game can be stopped, and goes on where it was. */
function stopFor(engine: Engine, open: (bar: PowersBar, onClose: () => void) => void): void {
  const bar = powersBar(engine);
  if (engine.state !== 'playing' || engine.leaving || bar.open) return;
  engine.setState('paused');
  open(bar, () => engine.setState('playing'));
}

function ownedPowers(engine: Engine): PowerCard[] {
  const { arms, rules } = engine;
  const tags: Partial<Record<Kit, string>> = {
    weapon: translate('Nível {n}', { n: weaponLevel(engine) + 1 }),
    water: `${Math.round(arms.water)}%`,
  };
  const tools = toolSlots(engine).map(({ icon, id, name }) => ({ name, desc: toolUses[id], icon, tag: tags[id] }));
  const others = quietPowers.flatMap(([item, name, desc, icon, sign]) => {
    const n = rules.count(item);
    return n > 0 ? { name, desc, icon, tag: sign && `${sign}${n}` } : [];
  });
  return [...tools, ...others];
}

function shopCards(engine: Engine, offers: readonly Offer[]): ShopCard[] {
  const customer: Customer = {
    count: item => engine.rules.count(item),
    weaponLevel: weaponLevel(engine),
    stars: totalStars(engine),
    nameOf: item => offers.find(offer => offer.item === item)?.name,
  };
  return offers.map(offer => shopCard(offer, customer));
}

/** Gives the shop as it is afterwards; nothing when the player can't have it. */
function buy(engine: Engine, offers: readonly Offer[], id: string): Purchase | undefined {
  const { hub, rules, sfx, ui } = engine;
  const place = shopCards(engine, offers).findIndex(card => card.id === id && !card.owned && !card.locked);
  const offer = offers[place];
  // A hub that was played on in another tab is not saved any more.
  if (!offer || hub?.outdated || rules.count(coin) < offer.price) return undefined;
  const { item, level, name, price } = offer;
  rules.add(coin, -price);
  if (level === undefined) rules.add(item, 1);
  else rules.add('arma', level - rules.count('arma'));
  if (item === 'mochila') fillPack(engine);
  saveHub(engine);
  keepPower(engine, level === undefined ? item : 'arma');
  sfx.play('crystal');
  ui.toast(translate('Novo poder: {p}!', { p: translate(name) }), '#ffd21f');
  return { items: shopCards(engine, offers), coins: rules.count(coin) };
}
