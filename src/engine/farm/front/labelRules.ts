// Who may speak over the world, and how: near things are written out, farther ones show a small picture, and none stands in
// the way of the farmer, the arrow or another one.

/** Written out, as a small picture, or not at all. */
export type Form = 'full' | 'icon' | 'none';

/** In pixels of the window. */
export interface Box {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

export interface Voice {
  /** The lower speaks first. */
  readonly rank: number;
  /** So near the farmer it is written out, in units of the world. */
  readonly reach: number;
  /** Farther away it shows its picture. */
  readonly far: boolean;
  /** It hangs below its point; the others stand on theirs. */
  readonly hangs?: boolean;
  /** The task waits for a press on it: in sight it is always written out, wherever there is room. */
  readonly insists?: boolean;
}

export interface Speaker {
  voice: Voice;
  /** Its point on the screen, in pixels. */
  x: number;
  y: number;
  /** Units from the farmer. */
  away: number;
  /** The task's goal, or what is close to the farmer. */
  called: boolean;
  /** Called, and the farmer stands on what it tells of: it speaks before all others. */
  isUnderfoot: boolean;
  /** Written out, in pixels; 0 until it was measured. */
  width: number;
  height: number;
  text: string;
  /** The picture that stands for its text; empty where it has none. */
  icon: string;
  form: Form;
  /** How far it makes way for the farmer and the window's edge, in pixels. */
  aside: number;
  lift: number;
}

/** What is there before any label: nothing is said over it. */
export interface Scene {
  readonly farmer: Readonly<Box>;
  /** Labels make way for it as they do for him. */
  readonly arrow: Readonly<Box> | null;
  /** The page's own counters and buttons. */
  readonly others: readonly Readonly<Box>[];
  /** The window. */
  readonly width: number;
  readonly height: number;
  /** Pixels of a unit of the world. */
  readonly unit: number;
}

const always = Number.POSITIVE_INFINITY;
const usual: Voice = { rank: 3, reach: 5, far: true };

/** By what the label's element is: its class, or else its id. */
const voices: Readonly<Record<string, Voice>> = {
  mvBtn: { rank: 0, reach: always, far: false },
  'pad route': { rank: 0, reach: always, far: false },
  'pad free market': { rank: 2, reach: 5, far: true },
  'bub ready': { rank: 1, reach: 6, far: true },
  'bub hurt': { rank: 1, reach: 7, far: true },
  'bub stray': { rank: 1, reach: 7, far: true },
  'bub dry': { rank: 2, reach: 5, far: true },
  'bub need': { rank: 4, reach: 4.5, far: false },
  site: { rank: 2, reach: 8, far: true },
  mbub: { rank: 2, reach: 8, far: true },
  'mbub poor': { rank: 3, reach: 6, far: false },
  'mbub wanted': { rank: -1, reach: always, far: true, insists: true },
  vsay: { rank: 2, reach: 8, far: true },
  'vsay born': { rank: 0, reach: always, far: true },
  'vsay order': { rank: 1, reach: 6, far: true },
  'vsay order host': { rank: 0, reach: always, far: false, insists: true },
  obs: { rank: 4, reach: 5, far: false },
  'obs work': { rank: 3, reach: 9, far: false },
  pantry: { rank: 4, reach: 5, far: false },
  belt: { rank: 5, reach: 3.5, far: false },
  low: { rank: 3, reach: 6, far: true },
  penTag: { rank: 4, reach: 6, far: false },
  ready: { rank: 2, reach: 8, far: true },
  // Squares to build on can be seen themselves.
  'pad open': { rank: 2, reach: 5, far: false, hangs: true },
  'pad mini open': { rank: 5, reach: 7, far: false },
  'pad mini': { rank: 5, reach: 0, far: true },
  'pad mini free': { rank: 4, reach: 0, far: true },
  // A picture that says where the vehicle stands.
  veh: { rank: 5, reach: 0, far: true },
};
const pad: Voice = { rank: 2, reach: 5, far: true, hangs: true };

/** More of them at once would be a wall of words. */
const wordsPerPixel = 1 / 100;
const iconSize = 26;
const iconRoom = 3;
const labelRoom = 5;
/** Who already speaks is heard a little farther, and may come a little closer to the others. */
const patience = { reach: 1.25, rank: 1.5, room: 9 };
/** A label gives way to the farmer by no more than that. */
const longestLift = 76;
/** Equal ones within so many units speak with one voice. */
const chorus = { full: 5.5, icon: 2.4 };

const taken: Box[] = [];
const box: Box = { left: 0, top: 0, right: 0, bottom: 0 };

export function voiceOf(className: string, id: string): Voice {
  return voices[className] ?? voices[id] ?? (className.startsWith('pad') ? pad : usual);
}

const picture = '\\p{Extended_Pictographic}(?:\\uFE0F|\\u200D\\p{Extended_Pictographic})*';
const onlyPictures = new RegExp(`^(?:${picture}|＋)+$`, 'u');
const firstPicture = new RegExp(`^(?:${picture}|＋)`, 'u');

/** The picture that stands for a text: the one at its beginning, or all of them where there is nothing else. */
export function iconOf(text: string): string {
  return onlyPictures.test(text) ? text : (firstPicture.exec(text)?.[0] ?? '');
}

/** Gives everybody his form. The list is put into the order in which they speak. */
export function arrange(speakers: Speaker[], scene: Readonly<Scene>): void {
  speakers.sort((a, b) => turn(a) - turn(b));
  taken.length = 0;
  taken.push(...scene.others);
  let words = Math.max(3, Math.floor(scene.width * wordsPerPixel));
  for (const speaker of speakers) {
    const before = speaker.form;
    speaker.form = 'none';
    if (speaker.voice.insists) {
      insist(speaker, scene);
      speaker.form = 'full';
      taken.push({ ...box });
      continue;
    }
    if (words > 0 && isNear(speaker, before) && !isEchoed(speaker, speakers, 'full', scene.unit)) {
      if (standsFree(speaker, before, scene)) {
        speaker.form = 'full';
        words--;
        continue;
      }
    }
    if (showsIcon(speaker) && !isEchoed(speaker, speakers, 'icon', scene.unit)) {
      iconBox(speaker);
      const { farmer, arrow } = scene;
      const isHidden = overlaps(box, farmer, 0) || (arrow !== null && overlaps(box, arrow, 0));
      if (!isHidden && isFree(before === 'icon' ? -iconRoom : iconRoom)) {
        speaker.form = 'icon';
        taken.push({ ...box });
      }
    }
  }
}

function turn({ voice, away, form, called, isUnderfoot }: Readonly<Speaker>): number {
  if (isUnderfoot) return Number.NEGATIVE_INFINITY;
  return (called ? 0 : voice.rank * 100) + away - (form === 'full' ? patience.rank : 0);
}

function isNear({ voice, away, called, text, icon }: Readonly<Speaker>, before: Form): boolean {
  // One picture says it all.
  if (text === icon) return false;
  return called || away <= voice.reach * (before === 'full' ? patience.reach : 1);
}

function showsIcon({ voice, icon, away, called }: Readonly<Speaker>): boolean {
  return icon !== '' && (voice.far || called || away <= voice.reach);
}

/** Whether somebody close by says the same already. */
function isEchoed(
  speaker: Readonly<Speaker>,
  speakers: readonly Speaker[],
  form: 'full' | 'icon',
  unit: number,
): boolean {
  for (const other of speakers) {
    if (other === speaker) return false;
    if (other.form === 'none' || Math.hypot(other.x - speaker.x, other.y - speaker.y) > chorus[form] * unit) continue;
    if (form === 'full' ? other.text === speaker.text : other.icon === speaker.icon) return true;
  }
  return false;
}

/** Finds a place for the whole label, and takes it. */
function standsFree(speaker: Speaker, before: Form, { farmer, arrow, width }: Readonly<Scene>): boolean {
  const room = before === 'full' ? labelRoom - patience.room : labelRoom;
  speaker.aside = 0;
  speaker.lift = 0;
  fullBox(speaker);
  const { left, right } = box;
  if (left < labelRoom) speaker.aside = labelRoom - left;
  else if (right > width - labelRoom) speaker.aside = width - labelRoom - right;
  if (Math.abs(speaker.aside) > speaker.width / 2) return false;
  fullBox(speaker);
  makeWay(speaker, farmer);
  if (arrow) makeWay(speaker, arrow);
  if (Math.abs(speaker.lift) > longestLift || overlaps(box, farmer, 0)) return false;
  if (!isFree(room)) return false;
  taken.push({ ...box });
  return true;
}

/** Beside the buttons, below the counters, and above or below the farmer and the arrow. */
function insist(speaker: Speaker, { farmer, arrow, others, width }: Readonly<Scene>): void {
  const middle = width / 2;
  const from = Math.max(0, ...others.map(({ right }) => (right < middle ? right : 0))) + labelRoom;
  const to = Math.min(width, ...others.map(({ left }) => (left > middle ? left : width))) - labelRoom;
  const half = speaker.width / 2;
  speaker.aside = Math.max(from + half, Math.min(to - half, speaker.x)) - speaker.x;
  speaker.lift = 0;
  fullBox(speaker);
  const { left, top, right, bottom } = box;
  const counters = others.filter(other => other.left < right && other.right > left);
  const beneath = Math.max(top, ...counters.map(other => other.bottom + labelRoom)) - top;
  const figures = arrow ? [farmer, arrow] : [farmer];
  const above = Math.min(...figures.map(figure => figure.top)) - bottom;
  const below = Math.max(...figures.map(figure => figure.bottom)) + labelRoom - top;
  for (const lift of [beneath, above, below]) {
    speaker.lift = lift;
    fullBox(speaker);
    if (isFree(0) && !figures.some(figure => overlaps(box, figure, 0))) return;
  }
}

/** Above whatever stands there; what hangs may also hang lower. */
function makeWay(speaker: Speaker, { left, top, right, bottom }: Readonly<Box>): void {
  if (box.left >= right || box.right <= left || box.top >= bottom || box.bottom <= top) return;
  const up = top - box.bottom;
  const down = bottom - box.top;
  speaker.lift += speaker.voice.hangs && down < -up ? down : up;
  fullBox(speaker);
}

function fullBox({ x, y, width, height, aside, lift, voice }: Readonly<Speaker>): void {
  box.left = x + aside - width / 2;
  box.right = box.left + width;
  box.top = y + lift - (voice.hangs ? 0 : height);
  box.bottom = box.top + height;
}

function iconBox({ x, y }: Readonly<Speaker>): void {
  box.left = x - iconSize / 2;
  box.right = box.left + iconSize;
  box.top = y - iconSize;
  box.bottom = y;
}

function isFree(room: number): boolean {
  return !taken.some(other => overlaps(box, other, room));
}

function overlaps(one: Readonly<Box>, other: Readonly<Box>, room: number): boolean {
  return (
    one.left < other.right + room &&
    one.right > other.left - room &&
    one.top < other.bottom + room &&
    one.bottom > other.top - room
  );
}
