// Makes the engine's sound files, the second game's tune and those of its board games, and writes them where the game looks for them.
import { writeFile } from '../files';
import { boardSounds } from './boardSounds';
import { engineSounds } from './engineSounds';
import { music } from './music';
import { encodeOgg } from './ogg';
import { render } from './synth';

const folders = [
  { folder: 'assets/audio', sounds: engineSounds },
  { folder: 'games/farol/assets/audio', sounds: music },
  { folder: 'games/farol/assets/board', sounds: boardSounds },
];

/** Writes every sound, or those with the text in their name. */
export async function writeSounds(only = ''): Promise<void> {
  const chosen = folders.flatMap(({ folder, sounds }) =>
    sounds.filter(({ name }) => name.includes(only)).map(sound => ({ folder, sound })),
  );
  let bytes = 0;
  for (const { folder, sound } of chosen) {
    const file = await encodeOgg(render(sound), sound.quality ?? 2);
    writeFile(`${folder}/${sound.name}.ogg`, file);
    bytes += file.length;
  }
  console.log(`${chosen.length} sounds made, ${Math.round(bytes / 1024)} KB`);
}
