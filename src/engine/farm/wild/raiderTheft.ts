// What a thief leaves behind.
import { goodIcon } from '../core/catalog/goods';
import { dryBed } from '../core/production/beds';
import type { Producer } from '../core/production/producers';
import { forCount } from '../front/grammar';
import { popText } from '../front/pops';
import { type RaiderKind, spoiledBeds } from './raiderKinds';

const lossColour = '#ffb0a0';

/** Beds begin anew from the seed; of anything else the ready good is gone. */
export function raiderSteal(record: Producer, kind: RaiderKind): void {
  const say = (text: string): void => popText(record.ax, 1.6, record.az, `${kind.icon} ${text}`, lossColour);
  if (record.kind !== 'bed') {
    record.t = 0;
    say(`roubou ${goodIcon(record.good)}`);
    return;
  }
  const beds = spoiledBeds(kind, record);
  for (const bed of beds) {
    bed.t = 0;
    dryBed(bed);
  }
  say(
    kind.tramples
      ? `pisoteou ${beds.length} ${forCount(beds.length, 'canteiro', 'canteiros')}!`
      : `comeu ${goodIcon(record.crop)}`,
  );
}
