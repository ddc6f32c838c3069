// Everything that the engine and its modules let the player hear: effects, loops, music and the weather's ambience.
import type { LoopOptions, SoundOptions } from '../module';
import { fetchBytes, fileKey } from './assetTable';
import { emptyTable, parseJson, readRecord } from './records';
import { type Ambience, fadeAmbience, startAmbience } from './soundAmbience';
import { Ducker, type Ducking } from './soundDucking';
import { recipeOf } from './soundRecipes';
import { Track } from './soundTrack';
import { pageStorage } from './storage';

export { soundEffectNames } from './soundRecipes';

export interface VolumeSettings {
  music: number;
  fx: number;
}

interface PlayingLoop {
  source: AudioBufferSourceNode;
  gain: GainNode;
}

/** What a channel was asked to play, whether or not it can sound just now. */
interface WantedLoop {
  name: string;
  vol: number;
  rate: number;
}

/** The sounds of the game module that plays, as files on their way and as far as they are decoded. */
interface ModuleSounds {
  readonly files: ReadonlyMap<string, Promise<ArrayBuffer>>;
  readonly buffers: Map<string, AudioBuffer>;
}

const masterGain = 0.55;
const tuneGain = 0.35;

/** One key for all games of the engine on this origin. */
export const volumeStorageKey = 'quelm.volume';

/** Every sound's address by name. The names stand from the start; an address is empty until the first unlock. */
export const soundUrls: Record<string, string> = emptyTable();
for (const path of [
  ...Object.keys(import.meta.glob('/assets/audio/*.{ogg,mp3,wav}')),
  ...Object.keys(import.meta.glob('@game/assets/audio/*.{ogg,mp3,wav}')),
]) {
  soundUrls[fileKey(path)] = '';
}

export class SoundManager {
  /** Absent until the first `unlock`: a page may sound only after a gesture. */
  ctx?: AudioContext;
  /** Everything but the music and whole files goes through it. */
  master?: GainNode;
  musicGain?: GainNode;
  readonly buffers = new Map<string, AudioBuffer>();
  /** The music last asked for. */
  musicKey?: string;
  /** The tune that plays, or is on its way. */
  music: Track | undefined;
  private readonly ducker = new Ducker();
  /** The player's own mute. */
  muted = false;
  /** Other reasons to be quiet: `platform`, `hidden`, `ad`, `module`. */
  readonly external = new Set<string>();
  /** No sound at all in this run, when set before the first `unlock`. */
  silent = false;
  vol: VolumeSettings = loadVolumeSettings();
  amb?: Ambience;
  /** The ambience last asked for, or empty. */
  ambKey = '';
  readonly loops = new Map<string, PlayingLoop>();
  private readonly wanted = new Map<string, WantedLoop>();
  private own: ModuleSounds = { files: new Map(), buffers: new Map() };
  private files?: Promise<void>;

  get quiet(): boolean {
    return this.muted || this.external.size > 0;
  }

  setVolume({ music = this.vol.music, fx = this.vol.fx }: Partial<VolumeSettings>): void {
    this.vol = { music, fx };
    pageStorage.setItem(volumeStorageKey, JSON.stringify(this.vol));
    this.applyMute();
  }

  /**
   * To be called on every gesture: the first makes the sound, later ones wake what the browser held back. The first one
   * with files downloads them; until then there is no music, and every effect is synthesized.
   */
  unlock(withFiles = true): void {
    if (this.silent) return;
    const ctx = this.ctx ?? this.open(new AudioContext());
    if (ctx.state !== 'running') ctx.resume().catch(ignore);
    if (withFiles) this.files ??= this.loadFiles(ctx);
  }

  /** Makes everything through which sounds go. */
  open(ctx: AudioContext): AudioContext {
    this.ctx = ctx;
    this.master = ctx.createGain();
    this.master.connect(ctx.destination);
    const ducked = ctx.createGain();
    this.ducker.follow(ducked);
    this.musicGain = ctx.createGain();
    this.musicGain.connect(ducked).connect(ctx.destination);
    this.applyMute();
    const kind = this.ambKey;
    this.ambKey = '';
    this.ambience(kind);
    this.decodeModuleSounds();
    return ctx;
  }

  applyMute(): void {
    if (this.master) this.master.gain.value = this.quiet ? 0 : masterGain * this.vol.fx;
    if (this.musicGain) this.musicGain.gain.value = this.quiet ? 0 : tuneGain * this.vol.music;
    this.refreshLoops();
  }

  /** Pushes the music down for what matters more, as long as that kind usually lasts or for these seconds; 0 ends it. */
  duck(kind: Ducking, seconds?: number): void {
    this.ducker.duck(kind, seconds);
  }

  toggleMute(): boolean {
    this.muted = !this.muted;
    this.applyMute();
    return this.muted;
  }

  setExternalMute(reason: string, on: boolean): void {
    if (on) this.external.add(reason);
    else this.external.delete(reason);
    this.applyMute();
  }

  /** The sound of the weather, or none for an empty kind. */
  ambience(kind: string): void {
    if (kind === this.ambKey) return;
    this.ambKey = kind;
    const { ctx, master } = this;
    if (ctx && this.amb) fadeAmbience(ctx, this.amb);
    this.amb = ctx && master && kind && !this.silent ? startAmbience(ctx, master, kind) : undefined;
  }

  /** Loops the track, or the game's usual one where there is no file of that name. `none` is silence. */
  playMusic(key: string): void {
    this.musicKey = key;
    const url = key === 'none' ? undefined : (soundUrls[key] ?? soundUrls.music_game);
    // Another name may stand for the same track, as the title's and the first level's do.
    if (!this.musicGain || (url && url === this.music?.url)) return;
    this.music?.end();
    this.music = undefined;
    if (!url) return;
    const track = new Track(url, this.musicGain, () => {
      // Whoever asks next may have more luck.
      if (this.music === track) this.music = undefined;
    });
    this.music = track;
  }

  /** Plays a whole file once, outside the master gain. */
  playFile(name: string, volume = 0.6): void {
    const { ctx } = this;
    const url = soundUrls[name];
    if (!ctx || this.quiet || !url) return;
    const play = (buffer: AudioBuffer): void => {
      // By then the page may be hidden, or an ad may show.
      if (!this.quiet) playOnce(buffer, ctx.destination, volume * this.vol.fx);
    };
    const known = this.buffers.get(name);
    if (known) play(known);
    else decodeFile(ctx, url).then(play, ignore);
  }

  /** Whether there is a sound file of that name. */
  has(name: string): boolean {
    return this.own.files.has(name) || name in soundUrls;
  }

  /** Lets a game module's sounds be found before all others of the same name, until it gives way to the next or to none. */
  useModuleSounds(files: ModuleSounds['files'] = new Map()): void {
    this.own = { files, buffers: new Map() };
    this.decodeModuleSounds();
    this.refreshLoops();
  }

  /** Plays a sound file. True also where one exists that cannot sound just now, so that nothing else plays for it. */
  fx(name: string, options?: SoundOptions): boolean {
    return this.playDecoded(name, options) || this.has(name);
  }

  /**
   * Keeps a looping sound on the channel at this volume and speed; without a name the channel fades out. It sounds
   * whenever it can: from the first gesture on, once its file is here, and again after every mute.
   */
  loop(channel: string, name?: string, { vol = 0.5, rate = 1 }: LoopOptions = {}): void {
    if (name) this.wanted.set(channel, { name, vol, rate });
    else this.wanted.delete(channel);
    this.playLoop(channel);
  }

  /** Plays an effect: its file, or its recipe while there is none. */
  play(name: string, options: SoundOptions = {}): void {
    if (!this.ctx || this.quiet) return;
    if (!this.playDecoded(name, options)) this.synth(name, options.pitch ?? 1);
  }

  /** One tone gliding from one frequency to another. */
  tone(from: number, to: number, duration: number, wave: OscillatorType, peak = 0.3, delay = 0): void {
    const { ctx, master } = this;
    if (!ctx || !master) return;
    const start = ctx.currentTime + delay;
    const end = start + duration;
    const oscillator = ctx.createOscillator();
    oscillator.type = wave;
    oscillator.frequency.setValueAtTime(from, start);
    oscillator.frequency.exponentialRampToValueAtTime(Math.max(to, 20), end);
    const { gain } = connectGain(oscillator, master);
    gain.setValueAtTime(0.0001, start);
    gain.exponentialRampToValueAtTime(peak, start + 0.01);
    gain.exponentialRampToValueAtTime(0.0001, end);
    oscillator.start(start);
    oscillator.stop(end + 0.02);
  }

  /** One fading burst of noise below the cutoff frequency. */
  noise(duration: number, gain = 0.3, cutoff = 1200, delay = 0): void {
    const { ctx, master } = this;
    if (!ctx || !master) return;
    const source = ctx.createBufferSource();
    source.buffer = ctx.createBuffer(1, Math.floor(duration * ctx.sampleRate), ctx.sampleRate);
    const samples = source.buffer.getChannelData(0);
    for (let i = 0; i < samples.length; i++) samples[i] = (Math.random() * 2 - 1) * (1 - i / samples.length);
    const filter = ctx.createBiquadFilter();
    filter.frequency.value = cutoff;
    connectGain(source.connect(filter), master).gain.value = gain;
    source.start(ctx.currentTime + delay);
  }

  /** Plays the recipe of a built-in effect. */
  synth(name: string, pitch: number): void {
    const recipe = recipeOf(name);
    if (!recipe) return;
    const up = recipe.pitched ? pitch : 1;
    for (const step of recipe.steps) {
      if (step.kind === 'noise') this.noise(step.duration, step.gain, step.cutoff, step.delay);
      else this.tone(step.from * up, step.to * up, step.duration, step.wave, step.peak, step.delay);
    }
  }

  private playDecoded(name: string, { pitch = 1, vol = 0.8 }: SoundOptions = {}): boolean {
    const buffer = this.decoded(name);
    if (!this.master || !buffer || this.quiet) return false;
    playOnce(buffer, this.master, vol, pitch);
    return true;
  }

  private decoded(name: string): AudioBuffer | undefined {
    return (this.own.files.has(name) ? this.own : this).buffers.get(name);
  }

  /** Makes the channel sound as it was asked to, as far as it can. */
  private playLoop(channel: string): void {
    const { ctx, master } = this;
    if (!ctx || !master) return;
    const wish = this.wanted.get(channel);
    const buffer = wish && !this.quiet && !this.silent ? this.decoded(wish.name) : undefined;
    let playing = this.loops.get(channel);
    if (playing && playing.source.buffer !== buffer) {
      playing.gain.gain.setTargetAtTime(0, ctx.currentTime, 0.04);
      playing.source.stop(ctx.currentTime + 0.25);
      this.loops.delete(channel);
      playing = undefined;
    }
    if (!wish || !buffer) return;
    if (!playing) {
      playing = { source: ctx.createBufferSource(), gain: ctx.createGain() };
      playing.source.buffer = buffer;
      playing.source.loop = true;
      playing.gain.gain.value = 0;
      playing.source.connect(playing.gain).connect(master);
      playing.source.start(0, Math.random() * buffer.duration);
      this.loops.set(channel, playing);
    }
    playing.gain.gain.setTargetAtTime(wish.vol, ctx.currentTime, 0.05);
    playing.source.playbackRate.setTargetAtTime(wish.rate, ctx.currentTime, 0.08);
  }

  /** To be called whenever another sound can be heard than before. */
  private refreshLoops(): void {
    for (const channel of this.wanted.keys()) this.playLoop(channel);
  }

  private decodeModuleSounds(): void {
    const { ctx, own } = this;
    if (!ctx) return;
    for (const [name, file] of own.files) {
      // Decoding takes the bytes away, and the next match needs them again.
      const decoding = file.then(bytes => ctx.decodeAudioData(bytes.slice(0)));
      this.keepDecoded(own.buffers, name, decoding);
    }
  }

  private keepDecoded(buffers: Map<string, AudioBuffer>, name: string, decoding: Promise<AudioBuffer>): void {
    decoding.then(buffer => {
      buffers.set(name, buffer);
      this.refreshLoops();
    }, ignore);
  }

  private async loadFiles(ctx: AudioContext): Promise<void> {
    await fetchSounds();
    if (this.musicKey !== undefined) this.playMusic(this.musicKey);
    for (const [name, url] of Object.entries(soundUrls)) {
      if (name.startsWith('music_') || !url) continue;
      this.keepDecoded(this.buffers, name, decodeFile(ctx, url));
    }
  }
}

/** The kept volumes; 1 for what is missing or no volume. */
export function loadVolumeSettings(): VolumeSettings {
  const { music = 1, fx = 1 } = readRecord(parseJson(pageStorage.getItem(volumeStorageKey)), readVolume);
  return { music, fx };
}

function readVolume(value: unknown): number | undefined {
  return typeof value === 'number' && value >= 0 && value <= 1 ? value : undefined;
}

async function fetchSounds(): Promise<void> {
  try {
    const { engineSoundUrls, gameSoundUrls } = await import('./soundFiles');
    // The game's sounds come last, and so replace the engine's of the same name.
    for (const [path, url] of [...Object.entries(engineSoundUrls), ...Object.entries(gameSoundUrls)]) {
      soundUrls[fileKey(path)] = url;
    }
  } catch {
    // Without the files the effects are synthesized.
  }
}

async function decodeFile(ctx: AudioContext, url: string): Promise<AudioBuffer> {
  return ctx.decodeAudioData(await fetchBytes(url));
}

function playOnce(buffer: AudioBuffer, output: AudioNode, volume: number, rate = 1): void {
  const source = output.context.createBufferSource();
  source.buffer = buffer;
  source.playbackRate.value = rate;
  connectGain(source, output).gain.value = volume;
  source.start();
}

function connectGain(source: AudioNode, output: AudioNode): GainNode {
  const gain = source.context.createGain();
  source.connect(gain).connect(output);
  return gain;
}

/** For refusals that the next gesture, or a recipe, makes good. */
function ignore(): void {}
