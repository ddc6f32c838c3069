// What the player is told of a producer that he taps on.
import { goodIcon } from '../catalog/goods';
import { isProducerReady, missingInput } from './producerRules';
import { isDamaged, type Producer } from './producers';

/** How far it is, or what it waits for; nothing when it is ready, or when its own sign says all. */
export function progressText(producer: Producer): string | undefined {
  if (isProducerReady(producer) || isDamaged(producer)) return undefined;
  if (producer.kind === 'cofre') return '🏠 Cofre enchendo…';
  // A dry bed doesn't grow.
  if (producer.kind === 'bed' && !producer.wet) return undefined;
  const icon = goodIcon(producer.good);
  if (producer.kind !== 'proc' || producer.running) {
    return `⏳ ${icon} pronto em ${Math.ceil(producer.cycle - producer.t)}s`;
  }
  const missing = Object.keys(producer.recipe.in)
    .filter(good => missingInput(producer, good) > 0)
    .map(good => `${goodIcon(good)} ${missingInput(producer, good)}`);
  return `${icon} falta ${missing.join(' ')}`;
}
