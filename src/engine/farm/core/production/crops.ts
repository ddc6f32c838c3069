// The crops: how long they grow and what they look like on the way.
import { emptyTable } from '../../../base/records';

export interface CropKind {
  /** Seconds from the seed to the harvest. */
  readonly cycle: number;
  /** The models of the four stages. */
  readonly stages: readonly string[];
  /** The colour of its ripe fruit, for plants whose models show none. */
  readonly fruit?: string;
  /** Its fruit is large. */
  readonly big?: boolean;
  /** A palm stays when it is harvested. */
  readonly palm?: boolean;
}

const stageModels: Readonly<Record<string, string>> = {
  cornA: 'crops_cornStageA',
  cornB: 'crops_cornStageB',
  cornC: 'crops_cornStageC',
  cornD: 'crops_cornStageD',
  leafsA: 'crops_leafsStageA',
  leafsB: 'crops_leafsStageB',
  wheatA: 'crops_wheatStageA',
  wheatB: 'crops_wheatStageB',
  caneA: 'crops_bambooStageA',
  caneB: 'crops_bambooStageB',
  carrot: 'crop_carrot',
  potato: 'crop_turnip',
  melon: 'crop_melon',
  pumpkin: 'crop_pumpkin',
};

const rows: readonly (readonly [crop: string, cycle: number, stages: string, look?: Partial<CropKind>])[] = [
  ['milho', 24, 'cornA cornB cornC cornD'],
  ['alface', 18, 'leafsA leafsA leafsB leafsB', { fruit: '#8ae05a', big: true }],
  ['cenoura', 30, 'leafsA leafsA leafsB carrot'],
  ['batata', 34, 'leafsA leafsA leafsB potato'],
  ['arroz', 26, 'wheatA wheatA wheatB wheatB'],
  ['soja', 24, 'leafsA leafsA leafsB leafsB', { fruit: '#c8b050' }],
  ['pimenta', 30, 'leafsA leafsB leafsB leafsB', { fruit: '#d8202a' }],
  ['uva', 40, 'leafsA leafsB leafsB leafsB', { fruit: '#7a3aa0', big: true }],
  ['cafe', 44, 'leafsA leafsB leafsB leafsB', { fruit: '#a8301a' }],
  ['algodao', 36, 'leafsA leafsA leafsB leafsB', { fruit: '#ffffff', big: true }],
  ['cana', 30, 'caneA caneA caneB caneB'],
  ['coco', 60, 'leafsA leafsB leafsB leafsB', { palm: true }],
  ['melancia', 50, 'leafsA leafsB leafsB melon'],
  ['trigo', 20, 'wheatA wheatA wheatB wheatB'],
  ['morango', 32, 'leafsA leafsA leafsB leafsB', { fruit: '#e23a4a' }],
  ['tomate', 28, 'leafsA leafsB leafsB leafsB', { fruit: '#ff4a2a', big: true }],
  ['abobora', 44, 'leafsA leafsB leafsB pumpkin'],
];

export const cropKinds: Readonly<Record<string, CropKind | undefined>> = Object.assign(
  emptyTable<CropKind>(),
  Object.fromEntries(
    rows.map(([crop, cycle, stages, look]) => [
      crop,
      { cycle, stages: stages.split(' ').map(stage => stageModels[stage] ?? stage), ...look },
    ]),
  ),
);

export const ripeStage = 3;

/** The look of a plant that has grown for so long: 0 to 3. Only what can be harvested looks ripe. */
export function cropStage(t: number, cycle: number): number {
  return Math.min(ripeStage, Math.floor((t / cycle) * ripeStage));
}
