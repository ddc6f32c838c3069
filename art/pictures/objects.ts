// The pictures of the folder objetos.

import type { Picture } from './picture';

export const pictures: Picture[] = [];
