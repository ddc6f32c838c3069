// The mailbox beside the farmhouse, which is glad of everything that comes.
import type { AnimationAction, AnimationMixer, Group } from 'three';
import { farmhousePos } from '../../core/ground/places';
import type { Point } from '../../core/math';
import { farmScene } from '../../core/stage';
import { makeArtModel } from '../models/artModels';

/** It waves its flag for so long: five times. */
const greetSeconds = 6;
/** At first it hops, each time less high. */
const hops = { seconds: 1.5, count: 3, height: 0.35 };

export const mailboxPlace: Readonly<Point> = { x: farmhousePos.x + 1.5, z: farmhousePos.z + 1.6 };

let mailbox: Group | null = null;
/** Seconds that it still waves. */
let mailboxAnimT = 0;

export function buildMailbox(): void {
  mailbox = makeArtModel('bi_mailbox', 0.9, { byH: true });
  if (!mailbox) return;
  mailbox.position.set(mailboxPlace.x, 0, mailboxPlace.z);
  farmScene.add(mailbox);
  rest(mailbox);
}

/** Something has come. */
export function greetFromMailbox(): void {
  mailboxAnimT = greetSeconds;
}

export function tickMailbox(dt: number): void {
  if (!mailbox || mailboxAnimT <= 0) return;
  mailboxAnimT -= dt;
  const mixer: AnimationMixer | undefined = mailbox.userData.mixer;
  mixer?.update(dt);
  const t = (greetSeconds - mailboxAnimT) / hops.seconds;
  const hop = t < 1 ? Math.abs(Math.sin(t * hops.count * Math.PI)) * (1 - t) : 0;
  mailbox.position.y = hop * hops.height;
  mailbox.scale.y = 1 + hop * 0.3;
  if (mailboxAnimT <= 0) rest(mailbox);
}

/** With its flag down. */
function rest({ position, scale, userData }: Group): void {
  position.y = 0;
  scale.y = 1;
  const { act, mixer }: { act?: AnimationAction; mixer?: AnimationMixer } = userData;
  if (act) act.time = 0;
  mixer?.update(0);
}
