// Makes the engine's sound files and writes them where the game looks for them.
import { writeFile } from '../files';
import { engineSounds } from './engineSounds';
import { encodeOgg } from './ogg';
import { render } from './synth';

/** Writes every sound, or those with the text in their name. */
export async function writeSounds(only = ''): Promise<void> {
  const chosen = engineSounds.filter(({ name }) => name.includes(only));
  let bytes = 0;
  for (const sound of chosen) {
    const file = await encodeOgg(render(sound), sound.quality ?? 2);
    writeFile(`assets/audio/${sound.name}.ogg`, file);
    bytes += file.length;
  }
  console.log(`${chosen.length} sounds made, ${Math.round(bytes / 1024)} KB`);
}
