// The levels of the game that this build is made from, and their order of play.
import campaign from '@game/levels/campaign.json';
import { fileKey } from '../base/assetTable';
import { emptyTable } from '../base/records';
import type { CampaignDef, LevelDef } from './definition';

/** The file of the level folder that is no level. */
const campaignFile = 'campaign';

export interface Campaign {
  /** Every level file by id; without a prototype, since ids also come from the page's address. */
  readonly levelTable: Readonly<Record<string, LevelDef>>;
  readonly campaignLevels: readonly LevelDef[];
  /** Beside them, those that have an order of their own. */
  readonly levelRows: readonly (readonly LevelDef[])[];
  readonly hubLevelId: string | undefined;
}

/** Sorts the level folder's files (path → record) into the table of levels and the order of play. */
export function buildCampaign(levelFiles: Readonly<Record<string, LevelDef>>, campaign: CampaignDef): Campaign {
  const levelTable = emptyTable<LevelDef>();
  for (const [path, level] of Object.entries(levelFiles)) {
    const id = fileKey(path);
    if (id !== campaignFile) levelTable[id] = { ...level, id };
  }
  const levelsOf = (ids: readonly string[]): LevelDef[] =>
    ids.flatMap(id => {
      const level = levelTable[id];
      if (!level) console.warn('[campanha] fase não encontrada:', id);
      return level ?? [];
    });
  const campaignLevels = levelsOf(campaign.order);
  const levelRows = (campaign.rows ?? []).map(levelsOf);
  const hubLevelId = campaign.hub !== undefined && levelTable[campaign.hub] ? campaign.hub : undefined;
  return { levelTable, campaignLevels, levelRows, hubLevelId };
}

const levelFiles = import.meta.glob<LevelDef>('@game/levels/*.json', { eager: true, import: 'default' });

export const campaignDef: CampaignDef = campaign;

export const { levelTable, campaignLevels, levelRows, hubLevelId } = buildCampaign(levelFiles, campaignDef);

/** The ground under the map on which levels are chosen. */
export const defaultMapLevel: LevelDef = {
  id: '_mapa',
  name: 'Mapa',
  killY: -30,
  start: { pos: [0, 1, 0], view: 0 },
  requiredCrystals: [],
  decor: { seed: 5, density: 0.3, trees: false },
  blocks: [{ type: 'grass', from: [-3, -1, -3], to: [3, 0, 3] }],
  entities: [],
};

/** A level's first place in the order of play; -1 for a level outside it. */
export function campaignIndex(id: string): number {
  return campaignLevels.findIndex(level => level.id === id);
}
