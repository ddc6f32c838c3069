/*
 * Reads the generated FBX files with the loader of three and measures the skin they produce. Most
 * checks look at corner positions: cornersOf takes them for one pose, and watch plays a clip on a
 * fresh rig and gathers heights and movement over its length. The last check compares the
 * generated files with those in the game's folder.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { type AnimationClip, AnimationMixer, Box3, type Group, type SkinnedMesh, Vector3 } from 'three';
import { FBXLoader } from 'three/examples/jsm/loaders/FBXLoader.js';
import { describe, expect, it } from 'vitest';
import { characterFiles } from './index';

/**
 * The files are made once, but load parses them anew at each call, so a test may pose its rig
 * without disturbing the others.
 */
const files = characterFiles();

function load(name: string): Group {
  const bytes = new TextEncoder().encode(String(files.get(name)));
  return new FBXLoader().parse(bytes.buffer, '');
}

function clipOf(name: string): AnimationClip {
  const [clip, ...others] = load(`${name}.fbx`).animations;
  // A second clip in a file would otherwise go unnoticed, since only the first is played.
  if (!clip || others.length > 0) throw new Error(`${name} must have one clip`);
  return clip;
}

function skinOf(rig: Group): SkinnedMesh {
  return rig.getObjectsByProperty('isSkinnedMesh', true)[0] as SkinnedMesh;
}

/** Where all corners of the skin are in the rig's present pose. */
function cornersOf(rig: Group): Vector3[] {
  // Corners are computed from the bones' world matrices, which would still hold the former pose
  // without this.
  rig.updateMatrixWorld(true);
  const skin = skinOf(rig);
  const { count } = skin.geometry.getAttribute('position');
  return Array.from({ length: count }, (_, i) => skin.getVertexPosition(i, new Vector3()));
}

/** What a clip does to the skin: heights above the ground at many moments. */
function watch(name: string): { left: number[]; right: number[]; top: number[]; path: number } {
  const rig = load('characterMedium.fbx');
  const clip = clipOf(name);
  const mixer = new AnimationMixer(rig);
  mixer.clipAction(clip).play();
  const seen = { left: [] as number[], right: [] as number[], top: [] as number[], path: 0 };
  let before = cornersOf(rig);
  // The moments run from 0 to 49/50 of the clip; its end is left out because there the movement
  // starts over.
  for (let i = 0; i < 50; i++) {
    mixer.setTime((clip.duration * i) / 50);
    const corners = cornersOf(rig);
    // Left is where x is positive. The lowest corner on a side is the sole of that foot.
    const lowest = (side: number): number => Math.min(...corners.filter(({ x }) => x * side > 0).map(({ y }) => y));
    seen.left.push(lowest(1));
    seen.right.push(lowest(-1));
    seen.top.push(Math.max(...corners.map(({ y }) => y)));
    // Adds up the farthest way that a single corner went between two moments, so a clip that moves
    // nothing gives 0. The first moment is skipped, as it would count the jump from the rest pose.
    if (i > 0) seen.path += Math.max(...corners.map((corner, c) => corner.distanceTo(before[c] ?? corner)));
    before = corners;
  }
  return seen;
}

describe("the player's figure", () => {
  it('stands upright on the ground, 1.5 high, in a skin that lies on the picture', () => {
    const rig = load('characterMedium.fbx');
    const { min, max } = new Box3().setFromObject(rig);
    expect(min.y).toBeCloseTo(0, 3);
    expect(max.y).toBeCloseTo(1.5, 3);
    const { geometry } = skinOf(rig);
    const places = Array.from(geometry.getAttribute('uv').array);
    expect(Math.min(...places)).toBeGreaterThanOrEqual(0);
    expect(Math.max(...places)).toBeLessThanOrEqual(1);
    // Three corners make a triangle, so the limit is a thousand triangles.
    expect(geometry.getAttribute('position').count / 3).toBeLessThan(1000);
  });

  it('moves its hand with its arm, and nothing else', () => {
    const rig = load('characterMedium.fbx');
    const before = cornersOf(rig);
    rig.getObjectByName('armLeft')?.rotateX(-1);
    const after = cornersOf(rig);
    const moved = before.filter((corner, i) => corner.distanceTo(after[i] ?? corner) > 1e-4);
    // The outermost corner on the left belongs to the hand, so it must be among those that moved.
    // If the joint were missing, nothing would move and the maximum would be -Infinity.
    expect(Math.max(...moved.map(({ x }) => x))).toBe(Math.max(...before.map(({ x }) => x)));
    expect(Math.min(...moved.map(({ x }) => x))).toBeGreaterThan(0.1);
  });

  it('breathes with both feet on the ground', () => {
    const { left, right, path } = watch('idle');
    for (const height of [...left, ...right]) expect(Math.abs(height)).toBeLessThan(0.02);
    expect(path).toBeGreaterThan(0.1);
  });

  it('runs on both feet in turn and never sinks into the ground', () => {
    const { left, right, path } = watch('run');
    // Each foot must come down to the ground at some moment and rise clearly above it at another.
    for (const foot of [left, right]) {
      expect(Math.min(...foot)).toBeGreaterThan(-0.05);
      expect(Math.min(...foot)).toBeLessThan(0.01);
      expect(Math.max(...foot)).toBeGreaterThan(0.15);
    }
    expect(path).toBeGreaterThan(1);
  });

  it.each(['idle', 'run'])('keeps its head in the hat, whose brim reaches from 1.535 to 1.585: %s', name => {
    const { top } = watch(name);
    // At rest the head ends at 1.5, below the brim; the clips lift it by stretching the neck.
    expect(Math.min(...top)).toBeGreaterThan(1.53);
    expect(Math.max(...top)).toBeLessThan(1.585);
  });

  it('lies in the game as the scripts make it', () => {
    // After a change to the figure, its clips or its skins, the files in this folder must be
    // written again, as they are compared byte by byte.
    const folder = new URL('../../games/pomarel/assets/chars/', import.meta.url);
    expect(readdirSync(folder).sort()).toEqual([...files.keys()].sort());
    for (const [name, content] of files) {
      expect(readFileSync(new URL(name, folder)).equals(Buffer.from(content)), name).toBe(true);
    }
  });
});
