// Talking to the people of a level, with what follows from it.
import type { Npc } from '../entities/createEntity';
import type { Engine } from '../run/engine';
import { openDialog } from './dialogs';
import { friendTalked } from './friends';
import { makeTrade, planTalk } from './trades';

export function talk(engine: Engine, npc: Npc): void {
  const { deal, lines } = planTalk(engine.rules, npc);
  openDialog(engine, lines, npc.name, npc, () => {
    if (deal) makeTrade(engine, npc, deal);
    engine.rules.fire('talk', npc.def.tag ?? '');
    friendTalked(engine, npc);
  });
}
