// Talking to the people of a level, with what follows from it.
import { isRecord } from '../base/records';
import type { Npc } from '../entities/createEntity';
import type { Engine } from '../run/engine';
import { openDialog } from './dialogs';
import { friendTalked } from './friends';
import { openShop } from './powers/powersScreens';
import { makeTrade, planTalk } from './trades';

export function talk(engine: Engine, npc: Npc): void {
  // What is said and whether there is a deal are settled before the dialog opens. The trade itself
  // waits for its end, and comes before the 'talk' event, so that rules answering it find the
  // items already exchanged.
  const { deal, lines } = planTalk(engine.rules, npc);
  openDialog(engine, lines, npc.name, npc, () => {
    if (deal) makeTrade(engine, npc, deal);
    engine.rules.fire('talk', npc.def.tag ?? '');
    const offers = Array.isArray(npc.def.shop) ? npc.def.shop.filter(isRecord) : [];
    if (offers.length > 0) openShop(engine, npc.name || 'Loja', offers);
    friendTalked(engine, npc);
  });
}
