// What stands about the farm: mill, well, barn, hives. Their fronts look to −z.

import type { Model } from '../kit/figure';
import { farmhouse } from './farmProps/farmhouse';
import { appleTree, barn, beehive, mailbox, well, windmill } from './farmProps/moving';
import { hayBale, waterTrough, wheelbarrow } from './farmProps/still';

/**
 * Lists the farm's things by key, each with a function that builds it on demand. Shapes from
 * `farmhouse` and `still` are drawn looking to +z and get their half turn here; figures from
 * `moving` have already turned, joints and clips included.
 */
export const models: readonly Model[] = [
  { key: 'bi_apple-tree', build: appleTree },
  { key: 'bi_barn', build: barn },
  { key: 'bi_beehive', build: beehive },
  { key: 'bi_farmhouse', build: () => farmhouse().turnY(180) },
  { key: 'bi_hay-bale', build: () => hayBale().turnY(180) },
  { key: 'bi_mailbox', build: mailbox },
  { key: 'bi_water-trough', build: () => waterTrough().turnY(180) },
  { key: 'bi_well', build: well },
  { key: 'bi_wheelbarrow', build: () => wheelbarrow().turnY(180) },
  { key: 'bi_windmill', build: windmill },
];
