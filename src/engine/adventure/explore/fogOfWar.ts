// What the player has seen of a level: squares of 4 by 4 blocks, which lift from its map as he walks.

/** Blocks along a side of a tile. */
export const tileSize = 4;
/** Blocks around the player that he sees. */
const sight = 10;
/** How far the corners of what he sees reach beyond that: squared, in parts of its own square. */
const roundness = 1.2;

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

  /** Lifts the fog around a place. */
  reveal(x: number, z: number, radius = sight): void {
    for (let dz = -radius; dz <= radius; dz += tileSize) {
      for (let dx = -radius; dx <= radius; dx += tileSize) {
        if (dx * dx + dz * dz > roundness * radius * radius) continue;
        const tile = this.tileOf(x + dx, z + dz);
        if (tile !== undefined) this.seen.add(tile);
      }
    }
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
