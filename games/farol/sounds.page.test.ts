import { expect, test } from 'vitest';
import { soundFolders } from '../../art/sounds/list';
import { offKind } from '../../art/sounds/loudness';
import { sampleRate } from '../../art/sounds/synth';

/** Also those that somebody has put in the place of a drawn one. */
const urls: Record<string, string> = import.meta.glob(
  ['/assets/**/*.{ogg,mp3,wav}', '/games/farol/**/*.{ogg,mp3,wav}', '/src/**/*.{ogg,mp3,wav}'],
  { query: '?url', eager: true, import: 'default' },
);
const files = new Map(Object.entries(urls).map(([path, url]) => [path.replace(/\.\w+$/, ''), url]));

const levels: Record<string, { music?: string }> = import.meta.glob('./levels/*.json', {
  eager: true,
  import: 'default',
});

test('every sound has its file, as loud as its kind, and no file is without a kind', async () => {
  const ctx = new OfflineAudioContext(1, 1, sampleRate);
  const wrong: string[] = [];
  const unknown = new Set(files.keys());
  for (const { folder, sounds } of soundFolders) {
    for (const { kind, name } of sounds) {
      const path = `/${folder}/${name}`;
      unknown.delete(path);
      const file = await fetch(files.get(path) ?? 'data:,');
      const sound = await ctx.decodeAudioData(await file.arrayBuffer()).catch(() => undefined);
      const off = sound ? offKind(kind, sound.getChannelData(0)) : Number.NaN;
      if (!(Math.abs(off) < 4)) wrong.push(`${path} is ${off.toFixed(1)} dB off a ${kind}`);
    }
  }
  expect([...wrong, ...unknown]).toEqual([]);
});

test('every level names a tune that there is, or none', () => {
  const missing = Object.entries(levels).filter(
    ([, { music = 'none' }]) => music !== 'none' && !files.has(`/games/farol/assets/audio/${music}`),
  );
  expect(missing).toEqual([]);
});
