// Makes the sound files, and writes them where the game looks for them.
import { writeFile } from '../files';
import { soundFolders } from './list';
import { encodeOgg } from './ogg';
import { render } from './render';

/** Writes every sound, or those with the text in their name. */
export async function writeSounds(only = ''): Promise<void> {
  const chosen = soundFolders.flatMap(({ folder, sounds }) =>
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
