// What is found on a course, built of small boxes.
import type { BufferGeometry } from 'three';
import { VoxelBatch } from '../../scene/voxels';

/** A mouse is stamped on it, as far as 49 boxes allow. */
export function coinShape(): BufferGeometry {
  const batch = new VoxelBatch();
  // Seven cells of this size make a coin half a block wide.
  const size = 1 / 14;
  for (let x = -3; x <= 3; x++) {
    for (let y = -3; y <= 3; y++) {
      const distance = Math.hypot(x, y);
      // Cuts the corners: (3, 1) at 3.16 stays, (3, 2) at 3.61 goes, which leaves 37 boxes.
      if (distance > 3.4) continue;
      const isEngraved = (x === 1 && y === 1) || (x === -1 && y === -1) || (x === 2 && y === -1);
      const color = isEngraved ? '#d89a1a' : distance > 2.2 ? '#e8a820' : '#ffd23a';
      // The stamped cells are also thinner than the rest, so the mark shows in relief and not by
      // colour alone.
      batch.add(x * size, y * size, 0, [size, size, isEngraved ? 1 / 28 : 0.1], color);
    }
  }
  return batch.culledGeometry();
}

const heartRows = ['.XX.XX.', 'XXXXXXX', 'XXXXXXX', '.XXXXX.', '..XXX..', '...X...'] as const;

export function heartShape(): BufferGeometry {
  const batch = new VoxelBatch();
  const size = 1 / 12;
  for (const [row, cells] of heartRows.entries()) {
    for (const [column, cell] of [...cells].entries()) {
      if (cell !== 'X') continue;
      const color = row === 1 && column === 1 ? '#ffb0b8' : '#ff3b4e';
      // Centres the seven columns and six rows. Row 0 is the top of the drawing while y grows
      // upwards, hence the subtraction: it lands at 2.5 cells, row 5 at -2.5.
      batch.add((column - 3) * size, (2.5 - row) * size, 0, [size, size, 1 / 8], color);
    }
  }
  return batch.culledGeometry();
}

/** A wedge with holes. */
export function cheeseShape(): BufferGeometry {
  const batch = new VoxelBatch();
  const size = 1 / 10;
  for (let x = 0; x < 8; x++) {
    // The top slopes down along x: five cells high at x = 0, one cell at x = 7.
    for (let y = 0; y < 5 && y <= 4 - x / 2; y++) {
      for (let z = 0; z < 5; z++) {
        const isOutside = z === 0 || z === 4 || y === 0;
        // The remainder scatters the holes, the same ones each time: x = 1, y = 2, z = 0 sums to 7
        // and is one. Only the two sides and the bottom have them.
        const isHole = isOutside && (x + 3 * y + 5 * z) % 7 === 0;
        const color = isHole ? '#d8961a' : y >= 3 - x / 2 ? '#ffe680' : '#ffcc33';
        batch.add((x - 3.5) * size, (y - 2) * size, (z - 2) * size, size, color);
      }
    }
  }
  return batch.culledGeometry();
}

/** The plate that one jumps on is a thing of its own: it gives way. */
export function springShape(): BufferGeometry {
  const batch = new VoxelBatch();
  batch.add(0, -0.4, 0, [0.9, 0.2, 0.9], '#5a6070');
  // Wide and narrow rows in turn look like a coil; the step of 0.09 equals their height, so no gap
  // shows.
  for (const [row, width] of [0.44, 0.32, 0.44, 0.32].entries()) {
    batch.add(0, -0.26 + 0.09 * row, 0, [width, 0.09, width], row % 2 === 0 ? '#c8ccd8' : '#9aa0b0');
  }
  return batch.culledGeometry();
}

export function postShape(): BufferGeometry {
  const batch = new VoxelBatch();
  batch.add(0, 0.3, 0, [0.1, 1.6, 0.1], '#8a6a4a');
  return batch.culledGeometry();
}

/** Without its foot and its cloth. */
export function poleShape(): BufferGeometry {
  const batch = new VoxelBatch();
  batch.add(0, 3, 0, [0.16, 7, 0.16], '#e8e4d8');
  batch.add(0, 6.7, 0, 0.4, '#ffd23a');
  return batch.culledGeometry();
}
