// Which level a page opens with.
import { pageQuery } from '../base/query';
import { campaignLevels, levelTable } from '../level/campaign';
import type { LevelDef } from '../level/definition';

/** The level that the address wants to be played at once. The map and the screens open over the title instead. */
export function levelOfAddress(): LevelDef | undefined {
  const query = pageQuery();
  const overTitle = query.has('map') || query.get('screen');
  return overTitle ? undefined : levelTable[query.get('level') ?? ''];
}

/** Nothing in a game without levels. */
export function firstLevel(): LevelDef | undefined {
  return levelOfAddress() ?? campaignLevels[0];
}
