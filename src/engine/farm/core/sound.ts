// The farm's sound: synthesized on a context of its own, apart from the engine's.
import { isRecord, parseJson } from '../../base/records';
import { pageStorage } from '../../base/storage';
import { byId, showToast } from '../front/hud';
import { distance } from './math';
import { startMusic } from './music';
import { farmPlayer } from './player';
import { farmKey } from './session';
import { type FarmSound, farmEffects, type Noise, type Tone, type Voice } from './soundTables';

export type { FarmSound };

export interface AudioPrefs {
  sfx: boolean;
  music: boolean;
}

interface FarmAudio {
  readonly ctx: AudioContext;
  readonly fx: GainNode;
  readonly music: GainNode;
  readonly noise: AudioBuffer;
}

const effectsGain = 0.55;
const musicGain = 0.16;
const hearing = 13;
const silence = 0.0001;
const lowestFrequency = 30;

export const audioPrefs: AudioPrefs = readAudioPrefs();

/** Nothing before the first gesture, and where the browser has no sound. */
let audio: FarmAudio | undefined;
/** Why the sound is held just now. */
const holds = new Set<'ad' | 'platform'>();
/** When each effect last began, by the context's clock. */
const lastPlayed = new Map<FarmSound, number>();

/** Makes the sound with the player's first press, wherever it falls. */
export function listenForSound(): void {
  // A finger counts as a gesture only when it is lifted. Some elements keep their presses from the window.
  const first = { once: true, capture: true };
  for (const gesture of ['pointerdown', 'pointerup']) addEventListener(gesture, startAudio, first);
}

/** Makes the sound, or wakes it. Browsers allow it from a gesture only. */
export function startAudio(): void {
  audio ??= createAudio();
  followHolds();
}

/** Keeps everything silent for that reason. Sound returns when none is left. */
export function holdSound(reason: 'ad' | 'platform', on: boolean): void {
  if (on) holds.add(reason);
  else holds.delete(reason);
  followHolds();
}

/** Keeps the preferences and follows them. */
export function saveAudioPrefs(): void {
  pageStorage.setItem(farmKey('audio'), JSON.stringify(audioPrefs));
  if (audio) followPrefs(audio);
}

/** Plays an effect, unless it began less than `gap` seconds ago. */
export function playSound(name: FarmSound, gap = 0.05): void {
  if (!audio || !audioPrefs.sfx) return;
  const now = audio.ctx.currentTime;
  if (now - (lastPlayed.get(name) ?? Number.NEGATIVE_INFINITY) < gap) return;
  lastPlayed.set(name, now);
  for (const voice of farmEffects[name]) playVoice(voice, now + 0.005, audio.fx);
}

/** Plays an effect only where the farmer can hear it. */
export function playSoundNear(name: FarmSound, x: number, z: number, gap?: number): void {
  if (distance(farmPlayer.o.position, { x, z }) < hearing) playSound(name, gap);
}

/** Plays one voice; `start` is the time of the whole sound on the context's clock. */
export function playVoice(voice: Voice, start: number, output: GainNode): void {
  if (voice.kind === 'tone') playTone(voice, start + voice.at, output);
  else playNoise(voice, start + voice.at, output);
}

/** Shows the preferences on the sound button and in the settings. */
export function renderSoundButton(): void {
  const button = byId('bSnd');
  if (button) button.textContent = soundLabel();
  showChecked('sSfx', audioPrefs.sfx);
  showChecked('sMus', audioPrefs.music);
}

/** The sound button: from everything to the effects alone, to nothing, and back. */
export function cycleSound(): void {
  startAudio();
  const { sfx, music } = audioPrefs;
  Object.assign(audioPrefs, sfx ? { sfx: music, music: false } : { sfx: true, music: true });
  saveAudioPrefs();
  renderSoundButton();
  showToast({ '🔊': '🔊 Som e música ligados', '🔉': '🔉 Só efeitos', '🔇': '🔇 Mudo' }[soundLabel()]);
}

function showChecked(id: string, checked: boolean): void {
  const box = byId(id) as HTMLInputElement | null;
  if (box) box.checked = checked;
}

function soundLabel(): '🔊' | '🔉' | '🔇' {
  if (!audioPrefs.sfx) return '🔇';
  return audioPrefs.music ? '🔊' : '🔉';
}

function readAudioPrefs(): AudioPrefs {
  const stored = parseJson(pageStorage.getItem(farmKey('audio')));
  const { sfx, music } = isRecord(stored) ? stored : {};
  return { sfx: sfx !== false, music: music !== false };
}

function createAudio(): FarmAudio | undefined {
  const older = globalThis as { webkitAudioContext?: typeof AudioContext };
  const Context = globalThis.AudioContext ?? older.webkitAudioContext;
  if (!Context) return undefined;
  const ctx = new Context();
  const created = { ctx, fx: ctx.createGain(), music: ctx.createGain(), noise: makeNoise(ctx) };
  created.fx.connect(ctx.destination);
  created.music.connect(ctx.destination);
  followPrefs(created);
  startMusic(created.music);
  return created;
}

function followPrefs({ fx, music }: FarmAudio): void {
  fx.gain.value = audioPrefs.sfx ? effectsGain : 0;
  music.gain.value = audioPrefs.music ? musicGain : 0;
}

function followHolds(): void {
  if (!audio) return;
  const change = holds.size > 0 ? audio.ctx.suspend() : audio.ctx.resume();
  // The next gesture wakes what the browser refuses now.
  change.catch(() => {});
}

function makeNoise(ctx: AudioContext): AudioBuffer {
  const buffer = ctx.createBuffer(1, ctx.sampleRate, ctx.sampleRate);
  const samples = buffer.getChannelData(0);
  for (let i = 0; i < samples.length; i++) samples[i] = Math.random() * 2 - 1;
  return buffer;
}

function playTone({ frequency, duration, wave, peak, glide }: Tone, start: number, output: GainNode): void {
  const end = start + duration;
  const oscillator = output.context.createOscillator();
  const gain = output.context.createGain();
  oscillator.type = wave;
  oscillator.frequency.setValueAtTime(frequency, start);
  if (glide) oscillator.frequency.exponentialRampToValueAtTime(Math.max(lowestFrequency, frequency * glide), end);
  gain.gain.setValueAtTime(silence, start);
  gain.gain.exponentialRampToValueAtTime(peak, start + 0.01);
  gain.gain.exponentialRampToValueAtTime(silence, end);
  oscillator.connect(gain).connect(output);
  oscillator.start(start);
  oscillator.stop(end + 0.03);
}

function playNoise({ duration, peak, cutoff, q, filter: type }: Noise, start: number, output: GainNode): void {
  if (!audio) return;
  const end = start + duration;
  const source = output.context.createBufferSource();
  const filter = output.context.createBiquadFilter();
  const gain = output.context.createGain();
  source.buffer = audio.noise;
  filter.type = type;
  filter.frequency.value = cutoff;
  filter.Q.value = q;
  gain.gain.setValueAtTime(peak, start);
  gain.gain.exponentialRampToValueAtTime(silence, end);
  source.connect(filter).connect(gain).connect(output);
  source.start(start, Math.random() * 0.5);
  source.stop(end + 0.03);
}
