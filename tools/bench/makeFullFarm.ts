// The full farm for programs that run outside of the build.
import { withFarmTables } from '../farmTables';
import type * as FullFarm from '../fullFarm';

export function makeFullFarm(): Promise<ReturnType<typeof FullFarm.fullFarm>> {
  return withFarmTables('/tools/fullFarm.ts', ({ fullFarm }: typeof FullFarm) => fullFarm());
}
