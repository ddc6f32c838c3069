// The four kinds of hordes: how many come, what they pay, and what is said of them.
import { producers } from '../core/production/producers';
import { farmState } from '../core/save/state';
import type { HordeKey } from './activeHorde';

export interface HordeKind {
  readonly icon: string;
  /** Many of them, and one. */
  readonly name: string;
  readonly one: string;
  /** Coins for each of the horde at its end, and for each that is beaten. */
  readonly bonus: number;
  readonly drop: number;
  readonly time: 'night' | 'day' | 'any';
  /** How many come: at first, more for each that was won, and for so many things that they want. */
  readonly size: { readonly first: number; readonly more: number; readonly things?: number };
  /** The farm's counter of those that were won. */
  readonly won: 'hordes' | 'pestsDone' | 'seaHordes' | 'beastsDone';
  readonly question: string;
  /** What follows on how many of them there are. */
  readonly desc: string;
  /** What the farm can lose, and for how long. */
  readonly risk: string;
  readonly comes: (count: number) => string;
  readonly beaten: string;
}

const brokenBuildings =
  'Ninguém se machuca de verdade: quem cai acorda em casa. O que quebrar só para até você consertar, com 🪵2.';
const eatenCrops = 'Ninguém se machuca. O canteiro comido cresce de novo, e a despensa perde só comida.';

/** In the order in which the player is shown them. */
export const hordeKinds: Readonly<Record<HordeKey, HordeKind>> = {
  zumbi: {
    icon: '🧟',
    name: 'zumbis',
    one: 'zumbi',
    bonus: 60,
    drop: 12,
    time: 'night',
    size: { first: 6, more: 3, things: 3 },
    won: 'hordes',
    question: 'a horda de zumbis (à noite)',
    desc: ' atacam suas construções à noite. Torres 🗼, barricadas 🧱, guardas 🪖 e ajudantes por perto ajudam; você atira sozinho.',
    risk: brokenBuildings,
    comes: count => `🌙 ${count} zumbis vindo das áreas fechadas!`,
    beaten: '🏆 Zumbis derrotados!',
  },
  praga: {
    icon: '🐀',
    name: 'pragas',
    one: 'praga',
    bonus: 35,
    drop: 8,
    time: 'night',
    size: { first: 8, more: 4, things: 4 },
    won: 'pestsDone',
    question: 'a infestação de pragas (à noite)',
    desc: ': ratos e gafanhotos saem à noite, comem a plantação e roubam a despensa. Encoste neles para espantar (você e os ajudantes); espantalhos 🎃 ajudam.',
    risk: eatenCrops,
    comes: count => `🐀 Infestação! ${count} pragas atrás da sua plantação!`,
    beaten: '✅ Pragas espantadas!',
  },
  mar: {
    icon: '🦈',
    name: 'bichos do mar',
    one: 'bicho',
    bonus: 90,
    drop: 15,
    time: 'any',
    size: { first: 5, more: 2 },
    won: 'seaHordes',
    question: 'o ataque no mar',
    desc: ' atacam primeiro as defesas (redes e patrulhas) e depois as construções no mar. A patrulha 🚤 e você de barco os espantam.',
    risk: brokenBuildings,
    comes: count => `🦈 ${count} bichos do mar vindo atacar suas redes e construções!`,
    beaten: '🌊 Mar seguro de novo!',
  },
  bichos: {
    icon: '🦊',
    name: 'bichos',
    one: 'bicho',
    bonus: 50,
    drop: 10,
    time: 'day',
    size: { first: 6, more: 3, things: 6 },
    won: 'beastsDone',
    question: 'a invasão de bichos (de dia)',
    desc: ': raposas, guaxinins e javalis famintos invadem de dia atrás da plantação. Encoste neles para espantar (você e os ajudantes).',
    risk: eatenCrops,
    comes: count => `🦊 ${count} bichos famintos atrás da sua plantação!`,
    beaten: '✅ Bichos espantados!',
  },
};

const hordeOrder = Object.keys(hordeKinds) as readonly HordeKey[];

/** How many would come now. */
export function countFoes(type: HordeKey): number {
  const { size, won } = hordeKinds[type];
  const wanted = type === 'zumbi' ? Object.keys(farmState.built).length : countBeds();
  return size.first + size.more * (farmState[won] ?? 0) + (size.things ? Math.floor(wanted / size.things) : 0);
}

function countBeds(): number {
  let beds = 0;
  for (const { kind } of producers) if (kind === 'bed') beds++;
  return beds;
}

/** Whether the horde comes at once when the player agrees to it. */
export function comesNow(type: HordeKey, night: number): boolean {
  const { time } = hordeKinds[type];
  return time === 'any' || (time === 'night' ? night > 0.5 : night <= 0.4);
}

/** Which kind is in turn when the player asks for the next. */
export function kindInTurn(turn: number, hasSea: boolean): HordeKey {
  const offered = hordeOrder.filter(type => hasSea || type !== 'mar');
  return offered[turn % offered.length] ?? 'zumbi';
}

/** Who asks for an invitation by himself. */
export function invitedKind(night: number, hasOpenSea: boolean, random: () => number = Math.random): HordeKey {
  if (hasOpenSea && random() < 0.3) return 'mar';
  if (night <= 0.5) return 'bichos';
  return random() < 0.6 ? 'zumbi' : 'praga';
}
