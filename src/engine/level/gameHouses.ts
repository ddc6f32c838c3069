// The houses of the hub in which its smaller games live. A door that has the colour of its house leads into one.
import { hubLevelId, levelTable } from './campaign';
import { textOf } from './values';

export interface GameHouse {
  readonly level: string;
  /** A source text. */
  readonly name: string;
  /** Pixel-art key of the sign over the door. */
  readonly picture: string;
  readonly color: string;
}

/** Those whose game there is, in the order in which the hub lists their doors. */
export function gameHouses(): GameHouse[] {
  const { entities = [] } = levelTable[hubLevelId ?? ''] ?? {};
  return entities.flatMap(door => {
    const color = textOf(door, 'house');
    const level = levelTable[textOf(door, 'level')];
    if (!color || !level) return [];
    return { level: level.id, name: textOf(door, 'label', level.name), picture: textOf(door, 'picture'), color };
  });
}
