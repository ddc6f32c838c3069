// Kitchen, bathroom, and all that has a plug. Everything has the size at which it stands in the house, so that worktops
// line up and knobs are alike.

import type { Model } from '../kit/figure';
import { bathroom } from './appliances/bathroom';
import { fridges } from './appliances/fridges';
import { kitchen } from './appliances/kitchen';
import { laundry } from './appliances/laundry';
import { screens } from './appliances/screens';
import { sound } from './appliances/sound';
import { tableMachines } from './appliances/tableMachines';
import { pieces } from './furniture/parts';

export const models: readonly Model[] = pieces({
  ...kitchen,
  ...fridges,
  ...tableMachines,
  ...bathroom,
  ...laundry,
  ...screens,
  ...sound,
});
