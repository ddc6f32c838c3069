import { expect, test } from 'vitest';
import { soundFolders } from '../../art/sounds/list';
import { loudestMoment, offKind } from '../../art/sounds/loudness';
import { sportsContacts } from '../../art/sounds/sportsContacts';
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
  const wrong: string[] = [];
  const unknown = new Set(files.keys());
  for (const { folder, sounds } of soundFolders) {
    for (const { kind, name } of sounds) {
      const path = `/${folder}/${name}`;
      unknown.delete(path);
      const sound = await samplesOf(path).catch(() => undefined);
      const off = sound ? offKind(kind, sound) : Number.NaN;
      if (!(Math.abs(off) < 4)) wrong.push(`${path} is ${off.toFixed(1)} dB off a ${kind}`);
    }
  }
  expect([...wrong, ...unknown]).toEqual([]);
});

test('who hits by ear hears every contact within 10 ms, and a hard hit above all passes', async () => {
  const late: string[] = [];
  for (const name of [...sportsContacts.map(sound => sound.name), 'sp_point', 'sp_out']) {
    const sound = (await samplesOf(sports(name))).map(Math.abs);
    const loudest = (sound.indexOf(Math.max(...sound)) / sampleRate) * 1000;
    if (loudest > 10) late.push(`${name}: ${loudest.toFixed(1)} ms`);
  }
  expect(late).toEqual([]);

  const loud = async (name: string): Promise<number> => loudestMoment(await samplesOf(sports(name)));
  // Six decibels are twice as much.
  expect(await loud('sp_spike')).toBeGreaterThan(6 + Math.max(await loud('sp_bump'), await loud('sp_set')));
});

test('every level names a tune that there is, or none', () => {
  const missing = Object.entries(levels).filter(
    ([, { music = 'none' }]) => music !== 'none' && !files.has(`/games/farol/assets/audio/${music}`),
  );
  expect(missing).toEqual([]);
});

function sports(name: string): string {
  return `/games/farol/assets/sports/${name}`;
}

async function samplesOf(path: string): Promise<Float32Array> {
  const file = await fetch(files.get(path) ?? 'data:,');
  const ctx = new OfflineAudioContext(1, 1, sampleRate);
  return (await ctx.decodeAudioData(await file.arrayBuffer())).getChannelData(0);
}
