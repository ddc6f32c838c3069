// What a shut gate says to whoever stands before it.
import { translate } from '../../../base/language';
import type { BlockCell } from '../../../level/blockWorld';
import type { RpgGame } from '../../play/game';
import type { RpgUnit } from '../../play/unit';
import type { Ink } from './ink';

/** In blocks. */
const near = 5;
/** Blocks of a group belong to one gate when they are no farther apart. */
const gap = 3;

interface Gate {
  readonly cells: readonly BlockCell[];
  readonly x: number;
  readonly y: number;
  readonly z: number;
}

export class GateLabels {
  private readonly gates: readonly Gate[];

  /** All that quests open. */
  constructor({ design, host }: RpgGame) {
    const groups = new Set(design.quests.flatMap(({ reward }) => reward.opens ?? []));
    const cells = host.world.blocks.filter(({ group }) => group && groups.has(group));
    this.gates = gatesOf(cells);
  }

  draw(ink: Ink, hero: RpgUnit): void {
    for (const { cells, x, y, z } of this.gates) {
      if (cells[0]?.hidden || !cells.some(cell => hero.dist(cell) < near)) continue;
      ink.goTo(x, y, z);
      ink.write(`🔒 ${translate('Fechado por enquanto')}`, -12, '#ffe7ae', 'news');
    }
  }
}

function gatesOf(cells: readonly BlockCell[]): Gate[] {
  const left = new Set(cells);
  const gates: Gate[] = [];
  for (const first of left) {
    // The list grows while it is gone through.
    const gate = [first];
    for (const one of gate) {
      left.delete(one);
      for (const other of left) {
        if (other.group !== one.group || Math.hypot(other.x - one.x, other.z - one.z) > gap) continue;
        left.delete(other);
        gate.push(other);
      }
    }
    const middle = (at: 'x' | 'z'): number => gate.reduce((sum, cell) => sum + cell[at], 0) / gate.length;
    gates.push({ cells: gate, x: middle('x'), y: Math.max(...gate.map(({ y }) => y)) + 1, z: middle('z') });
  }
  return gates;
}
