// What the player has seen of a level: squares of 4 by 4 blocks, which lift from its map as he walks.

/** Blocks along a side of a tile. */
export const tileSize = 4;
/** Blocks around the player that he sees. */
const sight = 10;
/** How far the corners of what he sees reach beyond that: squared, in parts of its own square. */
const roundness = 1.2;

export interface MapArea {
  readonly x: number;
  readonly z: number;
  readonly w: number;
  readonly h: number;
}

export class FogOfWar {
  /** Numbers of the tiles without fog, counted row by row. */
  readonly seen = new Set<number>();
  /** Where the map begins in the level, and how many blocks it spans. */
  x0 = 0;
  z0 = 0;
  w = 0;
  h = 0;

  get columns(): number {
    return Math.ceil(this.w / tileSize);
  }

  get rows(): number {
    return Math.ceil(this.h / tileSize);
  }

  /** The tile at a place of the level; nothing beyond the map. */
  tileOf(x: number, z: number): number | undefined {
    const column = Math.floor((x - this.x0) / tileSize);
    const row = Math.floor((z - this.z0) / tileSize);
    const isInside = column >= 0 && column < this.columns && row >= 0 && row < this.rows;
    return isInside ? row * this.columns + column : undefined;
  }

  isSeen(x: number, z: number): boolean {
    const tile = this.tileOf(x, z);
    return tile !== undefined && this.seen.has(tile);
  }

  /** Lifts the fog around a place: for good, or only in another set of tiles. */
  reveal(x: number, z: number, radius = sight, seen = this.seen): void {
    for (let dz = -radius; dz <= radius; dz += tileSize) {
      for (let dx = -radius; dx <= radius; dx += tileSize) {
        if (dx * dx + dz * dz > roundness * radius * radius) continue;
        const tile = this.tileOf(x + dx, z + dz);
        if (tile !== undefined) seen.add(tile);
      }
    }
  }

  /** The part of the map in which these tiles lie, in blocks of the level. */
  areaOf(tiles: Iterable<number>): MapArea {
    const [min, max] = [
      { x: this.columns, z: this.rows },
      { x: 0, z: 0 },
    ];
    for (const tile of tiles) {
      const [x, z] = [tile % this.columns, Math.floor(tile / this.columns)];
      Object.assign(min, { x: Math.min(min.x, x), z: Math.min(min.z, z) });
      Object.assign(max, { x: Math.max(max.x, x + 1), z: Math.max(max.z, z + 1) });
    }
    const [w, h] = [tileSize * (max.x - min.x), tileSize * (max.z - min.z)];
    return { x: this.x0 + tileSize * min.x, z: this.z0 + tileSize * min.z, w, h };
  }

  /** A bit for each tile, as base64; empty without a map. */
  save(): string {
    const bytes = new Uint8Array(Math.ceil((this.columns * this.rows) / 8));
    for (const tile of this.seen) {
      const byte = tile >> 3;
      if (byte < bytes.length) bytes[byte] = (bytes[byte] ?? 0) | (1 << (tile & 7));
    }
    let characters = '';
    for (const byte of bytes) characters += String.fromCharCode(byte);
    return btoa(characters);
  }

  /** Takes up what `save` has written, for as many tiles as the map has; any other text leaves all in fog. */
  load(text = ''): void {
    this.seen.clear();
    const characters = decode(text);
    const tiles = Math.min(this.columns * this.rows, 8 * characters.length);
    for (let tile = 0; tile < tiles; tile++) {
      if (characters.charCodeAt(tile >> 3) & (1 << (tile & 7))) this.seen.add(tile);
    }
  }
}

function decode(text: string): string {
  try {
    return atob(text);
  } catch {
    return '';
  }
}
