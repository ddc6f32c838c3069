// The showcase as the file that the game ships.
import { join } from 'node:path';
import { showcaseId } from '@farm/core/save/visitedFarm';
import { projectFolder } from '../run.js';
import { showcaseFarm } from './showcaseFarm';

export const showcaseFile = join(projectFolder, 'games/pomarel/assets/showcase', `${showcaseId}.json`);

export function showcaseText(): string {
  return `${JSON.stringify({ id: showcaseId, name: 'Fazenda dos Robôs', state: showcaseFarm() })}\n`;
}
