// The farm's sound: synthesized on a context of its own, apart from the engine's.
import { isRecord, parseJson } from '../../base/records';
import { pageStorage } from '../../base/storage';
import { byId } from '../front/hud';
import { showToast } from '../front/messages';
import { frameClock, playing } from './clock';
import { distance } from './math';
import { startMusic } from './music';
import { farmPlayer } from './player';
import { farmKey } from './save/session';
import { openOutput } from './soundOutput';
import { type FarmSound, farmEffects, lifts } from './soundTables';
import { playVoice } from './voices';

export interface AudioPrefs {
  sfx: boolean;
  music: boolean;
}

interface FarmAudio {
  readonly ctx: AudioContext;
  readonly fx: GainNode;
  readonly music: GainNode;
}

const effectsGain = 0.55;
const musicGain = 0.16;
const hearing = 13;
/** By then the answer to a press can be seen. */
const pictureMs = 100;

export const audioPrefs: AudioPrefs = readAudioPrefs();

/** Nothing before the first gesture, and where the browser has no sound. */
let audio: FarmAudio | undefined;
/** Why the sound is held just now. */
const holds = new Set<'ad' | 'platform'>();
/** When each effect last began, by the context's clock. */
const lastPlayed = new Map<FarmSound, number>();

/** Makes the sound with the player's first press, wherever it falls, and wakes it whenever the browser held it back. */
export function listenForSound(): void {
  const onRelease = (): void => {
    if (audio?.ctx.state !== 'running') startAudioSoon();
  };
  // A finger counts as a gesture only when it is lifted. Some elements keep their presses from the window.
  addEventListener('pointerup', onRelease, { capture: true });
}

/** What the press was for goes first: to open the sound takes a phone as long as several pictures. */
export function startAudioSoon(firstSound?: FarmSound): void {
  setTimeout(() => {
    const isFirstPictureDue = playing && frameClock.time === 0;
    if (isFirstPictureDue) return startAudioSoon(firstSound);
    startAudio();
    if (firstSound) playSound(firstSound);
  }, pictureMs);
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
  for (const voice of farmEffects[name]) playVoice(voice, now + 0.005, audio.fx, lifts[name]);
}

/** Plays an effect only where the farmer can hear it. */
export function playSoundNear(name: FarmSound, x: number, z: number, gap?: number): void {
  if (distance(farmPlayer.o.position, { x, z }) < hearing) playSound(name, gap);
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
  const created = { ctx, fx: ctx.createGain(), music: ctx.createGain() };
  const output = openOutput(ctx);
  created.fx.connect(output);
  created.music.connect(output);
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
