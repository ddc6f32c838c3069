// The level files of all games in this repository.
import { expect, test, vi } from 'vitest';
import { BlockWorld } from './blockWorld';
import { buildCampaign } from './campaign';
import { catalogByType } from './catalog';
import type { CampaignDef, LevelDef } from './definition';

/**
 * Loaded eagerly and keyed by path; campaign files lie among the levels, hence the joint type.
 */
const files = import.meta.glob<LevelDef & CampaignDef>('/games/*/levels/*.json', { eager: true, import: 'default' });
const campaigns = Object.entries(files).filter(([path]) => path.endsWith('/campaign.json'));

test.each(campaigns)('%s', (path, campaign) => {
  // Set before the build, so that an ordered level without a file, which only logs a warning,
  // fails the test at the end.
  const warn = vi.spyOn(console, 'warn');
  // Keeps the last slash: `/games/a/levels/campaign.json` gives `/games/a/levels/`, so the filter
  // below takes that game's files alone.
  const folder = path.slice(0, path.lastIndexOf('/') + 1);
  const own = Object.fromEntries(Object.entries(files).filter(([file]) => file.startsWith(folder)));
  const { campaignLevels, levelTable } = buildCampaign(own, campaign);
  // The loop below would pass without a single check if the table were empty.
  expect(campaignLevels.length).toBeGreaterThan(0);
  for (const level of Object.values(levelTable)) {
    const world = new BlockWorld(level);
    const [x, y, z] = level.start.pos;
    expect(world.solid3(x, y, z), `${level.id}: the start is free`).toBe(false);
    // An undersea ground has no blocks.
    expect(world.floorBelow(x, z, y) ?? level.scene3d, `${level.id}: the start has ground`).toBeDefined();
    for (const { type } of level.components ?? []) expect(catalogByType.has(type), `${level.id}: ${type}`).toBe(true);
  }
  expect(warn).not.toHaveBeenCalled();
  warn.mockRestore();
});
