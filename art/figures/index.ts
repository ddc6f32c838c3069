// Draws the sheets of the figures that games load, and with --sheet shows all of them, enlarged.

import { type Canvas, layer } from '../canvas';
import { writeFile } from '../files';
import { encodePng } from '../png';
import { type FigureRow, figures } from './list';
import { clips } from './puppet';
import { frameSize, portraitOf, portraitSize, sheetOf } from './sheet';

export interface FigureOptions {
  only?: string;
  sheet?: boolean;
  zoom?: number;
}

export async function drawFigures({ only = '', sheet = false, zoom = 3 }: FigureOptions): Promise<void> {
  const chosen = figures.filter(
    ({ key, folder }) => (key.includes(only) || folder?.includes(only)) && (sheet || folder),
  );
  for (const figure of chosen) {
    const { frames, portrait } = await drawFigure(figure);
    if (figure.folder) {
      writeFile(`${figure.folder}/${figure.key}.png`, encodePng(frames));
      if (figure.portrait) writeFile(`${figure.folder}/${figure.key}_face.png`, encodePng(portrait));
    }
    if (!sheet) continue;
    const path = `.cache/sheets/figures/${figure.key}.png`;
    writeFile(path, encodePng(folded(frames, portrait, zoom)));
    console.log(path);
  }
  console.log(`${chosen.length} figures drawn`);
}

async function drawFigure({ key, build, rows }: FigureRow): Promise<{ frames: Canvas; portrait: Canvas }> {
  const puppet = await build();
  try {
    return { frames: sheetOf(puppet, rows), portrait: portraitOf(puppet) };
  } catch (error) {
    throw new Error(`${key}: ${error instanceof Error ? error.message : error}`);
  }
}

/** Standing and running above, fighting and falling below, the face beside them. */
function folded(frames: Canvas, portrait: Canvas, zoom: number): Canvas {
  const upper = (clips.idle + clips.run) * frameSize;
  const width = Math.max(upper + portraitSize, frames.width - upper);
  const page = layer(width, frames.height * 2, canvas => {
    canvas.fill((x, y) => ((Math.floor(x / frameSize) + Math.floor(y / frameSize)) % 2 ? '#8fae7c' : '#9cba88'));
    canvas.within(
      x => x < upper,
      () => canvas.blit(frames, 0, 0),
    );
    canvas.within(
      (_, y) => y >= frames.height,
      () => canvas.blit(frames, -upper, frames.height),
    );
    canvas.blit(portrait, width - portraitSize, 0);
  });
  return layer(width * zoom, page.height * zoom, canvas =>
    canvas.fill((x, y) => page.get(Math.floor(x / zoom), Math.floor(y / zoom))),
  );
}
