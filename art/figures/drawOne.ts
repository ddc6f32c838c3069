// A process that draws figures one after the other, as it is told.

import { writeFile } from '../files';
import { encodePng } from '../png';
import { casts } from './casts/index';
import { closeUp, type Glimpse, glimpseOf } from './contacts';
import { portraitOf, sheetOf, usualFrame } from './sheet';

export interface Order {
  cast: string;
  key: string;
  /** How much the contact sheet is enlarged; without it there is none. */
  zoom: number | undefined;
}

/** What is wrong with a figure, where it can't be drawn. */
export interface Refusal {
  fault: string;
}

process.on('message', async (order: Order) => {
  const refuse = (error: unknown): Refusal => ({ fault: error instanceof Error ? error.message : String(error) });
  process.send?.(await draw(order).catch(refuse));
});

async function draw({ cast: name, key, zoom }: Order): Promise<Glimpse> {
  const cast = casts.find(known => known.name === name);
  const figure = cast?.figures.find(known => known.key === key);
  if (!cast || !figure) throw new Error(`no such figure: ${name} ${key}`);
  const puppet = await figure.build();
  const { frame: size = usualFrame } = figure;
  const frames = sheetOf(puppet, { rows: cast.rows, ...figure });
  const face = portraitOf(puppet);
  if (cast.folder) {
    writeFile(`${cast.folder}/${key}.png`, encodePng(frames));
    const { portrait } = figure;
    const name = typeof portrait === 'string' ? portrait : `${key}_face`;
    if (portrait) writeFile(`${cast.folder}/${name}.png`, encodePng(face));
  }
  if (zoom) writeFile(`.cache/sheets/figures/${name}/${key}.png`, encodePng(closeUp(frames, face, size, zoom)));
  return glimpseOf(frames, size);
}
