// Who comes for what is ripe, by its kind: when, what it wants, and what a trap that catches it earns.
import { emptyTable } from '../../base/records';
import type { Bed, Producer } from '../core/production/producers';

export interface RaiderKind {
  /** The animal's kind. */
  readonly model: string;
  readonly icon: string;
  /** With its article. */
  readonly name: string;
  /** Coins for a trap that catches it; nobody catches who only grazes. */
  readonly bounty: number;
  /** Units a second. */
  readonly speed: number;
  /** The goods of buildings that it steals. */
  readonly goods: readonly string[];
  readonly beds: 'none' | 'fresh' | 'all';
  readonly trees?: boolean;
  readonly flies?: boolean;
  readonly tramples?: boolean;
  readonly scale?: number;
  /** What the player is told when it comes. */
  readonly arrival?: string;
}

// biome-ignore format: one kind a line, and its arrival below it
const kinds = {
  raposa:   { model: 'fox',     icon: '🦊', name: 'a raposa',   bounty: 120, speed: 2.2, goods: ['ovo', 'pena'], beds: 'none',
    arrival: 'Uma raposa está rondando as aves!' },
  guaxinim: { model: 'raccoon', icon: '🦝', name: 'o guaxinim', bounty: 100, speed: 1.8, goods: ['maca', 'mel', 'pelo'], beds: 'fresh', trees: true,
    arrival: 'Um guaxinim veio atrás das frutas!' },
  corvo:    { model: 'crow',    icon: '🐦', name: 'o corvo',    bounty: 50,  speed: 2.8, goods: [], beds: 'fresh', flies: true,
    arrival: 'Um corvo está de olho na plantação!' },
  javali:   { model: 'boar',    icon: '🐗', name: 'o javali',   bounty: 200, speed: 2,   goods: [], beds: 'all', tramples: true,
    arrival: 'Um javali vai pisotear a plantação!' },
  urso:     { model: 'bear',    icon: '🐻', name: 'o urso',     bounty: 250, speed: 1.5, goods: ['mel', 'maca'], beds: 'none',
    arrival: 'Um urso veio atrás do mel e das maçãs!' },
  cervo:    { model: 'deer',    icon: '🦌', name: 'o cervo',    bounty: 0,   speed: 1.6, goods: [], beds: 'none' },
  lebre:    { model: 'rabbit',  icon: '🐇', name: 'a lebre',    bounty: 0,   speed: 2.4, goods: [], beds: 'none', scale: 0.8 },
} satisfies Record<string, RaiderKind>;

export type RaiderKey = keyof typeof kinds;

export const raiderKinds: Readonly<Record<RaiderKey, RaiderKind>> = Object.assign(emptyTable<RaiderKind>(), kinds);

const byNight = [
  ['raposa', 0.35],
  ['guaxinim', 0.65],
  ['javali', 0.85],
  ['urso', 1],
] as const;
const byDay = [
  ['corvo', 0.3],
  ['cervo', 0.6],
  ['lebre', 0.85],
  ['raposa', 1],
] as const;

/** Who comes at that hour, by a number of chance from 0 up to 1. */
export function raiderAt(night: number, chance: number): RaiderKey {
  const [key] = (night > 0.5 ? byNight : byDay).find(([, below]) => chance < below) ?? ['raposa'];
  return key;
}

/** The others only pass through and graze. */
export function isThief({ arrival }: RaiderKind): boolean {
  return arrival !== undefined;
}

/** Whether it steals from that. */
export function wants({ goods, beds, trees }: RaiderKind, record: Producer): boolean {
  if (record.kind === 'bed') return beds === 'all' || (beds === 'fresh' && !record.rotten);
  if (record.kind === 'wild') return !!trees;
  return record.kind === 'build' && goods.includes(record.good);
}

/** The beds that a visit to one costs: who tramples hits the first three of its group. */
export function spoiledBeds({ tramples }: RaiderKind, bed: Bed): readonly Bed[] {
  return tramples ? bed.group.beds.slice(0, 3) : [bed];
}
