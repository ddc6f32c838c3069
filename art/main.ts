// npm run art: makes the game's pictures, models and sounds and writes them where the game looks for them.
//
//   pictures, models, chars, scenes, sounds  only these steps
//   --only <text>     only what has the text in its key or folder
//   --sheet           also a contact sheet of each folder of pictures and family of models, in .cache/sheets
//   --zoom <number>   the contact sheets' enlargement

import { parseArgs } from 'node:util';

const { values: options, positionals } = parseArgs({
  options: { only: { type: 'string' }, sheet: { type: 'boolean' }, zoom: { type: 'string' } },
  allowPositionals: true,
});

const steps: Readonly<Record<string, () => Promise<void>>> = {
  async pictures() {
    const { drawPictures } = await import('./draw-pictures');
    drawPictures({ only: options.only, sheet: options.sheet, zoom: options.zoom ? Number(options.zoom) : undefined });
  },
  async models() {
    const { makeModels } = await import('./make-models');
    await makeModels({
      only: options.only,
      sheet: options.sheet,
      zoom: options.zoom ? Number(options.zoom) : undefined,
    });
  },
  async chars() {
    const { writeCharacters } = await import('./chars/index');
    writeCharacters(options.only);
  },
  async scenes() {
    const { writeMenuPictures } = await import('./scenes/menu');
    await writeMenuPictures();
  },
  async sounds() {
    const { writeSounds } = await import('./sounds/index');
    await writeSounds(options.only);
  },
};

for (const name of positionals.length > 0 ? positionals : Object.keys(steps)) {
  const step = Object.hasOwn(steps, name) ? steps[name] : undefined;
  if (!step) throw new Error(`no such step: ${name} (there are ${Object.keys(steps).join(', ')})`);
  await step();
}
