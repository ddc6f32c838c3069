// How the page's address chooses what the engine starts with.
import { pageQuery } from '../base/query';
import { campaignIndex, levelTable } from '../level/campaign';
import type { Engine } from './engine';

/** Opens the level that the address names, else the title over the first level of the campaign. */
export function startByQuery(engine: Engine): void {
  const query = pageQuery();
  const def = levelTable[query.get('level') ?? ''];
  if (def) {
    engine.loadDef(def, campaignIndex(def.id));
    engine.startGame(true);
  } else {
    engine.loadCampaignLevel(0);
    engine.toTitle();
  }
  if (query.has('shots')) Object.assign(window, { __game: engine });
}
