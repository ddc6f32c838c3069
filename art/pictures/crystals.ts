// The pictures of the folder cristais.

import type { Picture } from './picture';

export const pictures: Picture[] = [];
