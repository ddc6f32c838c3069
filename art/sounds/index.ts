// Makes the engine's sound files and writes them where the game looks for them.
import { mkdirSync, writeFileSync } from 'node:fs';
import { engineSounds } from './engineSounds';
import { encodeOgg } from './ogg';
import { render } from './synth';

const folder = new URL('../../assets/audio/', import.meta.url);

/** Writes every sound, or those with the text in their name. */
export async function writeSounds(only = ''): Promise<void> {
  const chosen = engineSounds.filter(({ name }) => name.includes(only));
  if (chosen.length === 0) return;
  mkdirSync(folder, { recursive: true });
  let bytes = 0;
  for (const sound of chosen) {
    const file = await encodeOgg(render(sound), sound.quality ?? 2);
    writeFileSync(new URL(`${sound.name}.ogg`, folder), file);
    bytes += file.length;
  }
  console.log(`${chosen.length} sounds made, ${Math.round(bytes / 1024)} KB`);
}
