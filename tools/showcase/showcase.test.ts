/*
 * Compares the committed showcase with what its script would write now, then loads the committed
 * one as a saved farm and checks that it is complete and has room enough.
 */
import { readFileSync } from 'node:fs';
import { buildingCatalog } from '@farm/core/catalog/buildings';
import { houseCapacity, teamSize } from '@farm/core/ground/houses';
import { adoptState } from '@farm/core/save/adoptState';
import { setFarmState } from '@farm/core/save/state';
import { penCapacity } from '@farm/world/life/pens';
import { describe, expect, it } from 'vitest';
import { showcaseFile, showcaseText } from './showcaseFile';

const committed = readFileSync(showcaseFile, 'utf8');

describe('the showcase', () => {
  it('is what its script writes: after a change of the catalog or the plans, run tools/writeShowcase.ts', () => {
    expect(showcaseText()).toBe(committed);
  });

  it('has everything that can be built, and room for all who live there', () => {
    const { state } = JSON.parse(committed);
    const farm = adoptState(state);
    expect(farm).toMatchObject(state);
    if (!farm) return;
    const stands = new Set([...Object.values(farm.built), ...Object.values(farm.mini ?? {})]);
    // Collects the missing keys instead of counting them, so that a failure names the buildings.
    expect(Object.keys(buildingCatalog).filter(key => !stands.has(key))).toEqual([]);
    // The capacities below take no farm as an argument, so this one has to be set first.
    setFarmState(farm);
    expect(houseCapacity()).toBeGreaterThanOrEqual(teamSize());
    expect(penCapacity()).toBeGreaterThanOrEqual(farm.cows.length);
  });
});
