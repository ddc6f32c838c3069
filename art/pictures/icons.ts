// The pictures of the folder icones.

import type { Picture } from './picture';

export const pictures: Picture[] = [];
