// The pictures of the folder inimigos.

import type { Picture } from '../picture';

export const pictures: Picture[] = [];
