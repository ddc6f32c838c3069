// npm run art: makes the game's pictures, models and sounds and writes them where the game looks for them.
//
//   pictures, pages, signs, figures, models, chars, scenes, sounds  only these steps
//   --only <text>     only what has the text in its key or folder; for models also a family, or several with commas
//   --sheet           also contact sheets in .cache/sheets: of each folder of pictures, figure, and family of models
//   --zoom <number>   the contact sheets' enlargement

import { fork } from 'node:child_process';
import { parseArgs } from 'node:util';

const { values, positionals } = parseArgs({
  options: { only: { type: 'string' }, sheet: { type: 'boolean' }, zoom: { type: 'string' } },
  allowPositionals: true,
});
const options = { ...values, zoom: values.zoom ? Number(values.zoom) : undefined };

const steps: Readonly<Record<string, () => Promise<void>>> = {
  async pictures() {
    const { drawPictures } = await import('./draw-pictures');
    drawPictures(options);
  },
  async pages() {
    const { drawPages } = await import('./pages/index');
    drawPages(options);
  },
  async signs() {
    const [{ encodeSigns }, { signs }, { symbols }, { encodeLetters }, letters, { writeFile }] = await Promise.all([
      import('./signFont'),
      import('./pictures/signs'),
      import('./pictures/symbols'),
      import('./letterFont'),
      import('./letterShapes'),
      import('./files'),
    ]);
    writeFile('assets/ui/signs.woff2', await encodeSigns('Signs', signs));
    writeFile('assets/ui/symbols.woff2', await encodeSigns('Symbols', symbols));
    const all = letters.letterRows();
    const sizes = { em: 11, above: 10, below: 3 };
    writeFile('assets/ui/letters.woff2', await encodeLetters('Letters', sizes, all));
    const guests = new Map([...all].filter(([letter]) => letters.isGuest(letter)));
    // As far apart as the letters among which they stand.
    const beside = [0.625, 0.75] as const;
    writeFile('assets/ui/guests.woff2', await encodeLetters('Guests', { ...sizes, beside }, guests));
    writeFile(
      'assets/ui/titles.woff2',
      await encodeLetters('Titles', { em: 8, above: 8, below: 2 }, letters.titleRows),
    );
  },
  async figures() {
    const { drawFigures } = await import('./figures/index');
    await drawFigures(options);
  },
  async models() {
    const { makeModels } = await import('./make-models');
    await makeModels(options);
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

const chosen = positionals.length > 0 ? positionals : Object.keys(steps);
for (const name of chosen) {
  const step = Object.hasOwn(steps, name) ? steps[name] : undefined;
  if (!step) throw new Error(`no such step: ${name} (there are ${Object.keys(steps).join(', ')})`);
  if (chosen.length === 1) await step();
  else runBeside(name);
}

/** No step needs what another writes, so several run at once, each as a process of its own. */
function runBeside(name: string): void {
  const given = Object.entries(values).map(([option, value]) =>
    value === true ? `--${option}` : `--${option}=${value}`,
  );
  fork(import.meta.filename, [name, ...given]).on('exit', code => {
    if (code !== 0) process.exitCode = 1;
  });
}
