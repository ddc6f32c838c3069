// The players' accounts: who is signed in, his farm, the public farms, and what players send each other.
import type { FarmCloud } from '../save/farmSources';

export const farmCloud = { cloudOn: () => false } as FarmCloud;
