// Keeps the files of `src` from growing into one circle of imports, in which none can be read or tested alone.
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { expect, test } from 'vitest';

/** Files of one circle. A few that know each other are no harm. */
const largestCircle = 10;

/** What runs when the file is imported; types and dynamic imports don't. */
const valueImport = /^(?:import|export)\s+(?!type\b)(?:[\w\s{},*$]+\sfrom\s+)?'(\.[^']+)'/gm;

type ImportsByFile = ReadonlyMap<string, readonly string[]>;

/** Every group of files that all import each other, if by way of others; the largest first. */
function findCircles(importsByFile: ImportsByFile): string[][] {
  const reached = new Map([...importsByFile.keys()].map(file => [file, reachedFrom(file, importsByFile)]));
  const placed = new Set<string>();
  const circles: string[][] = [];
  for (const [file, others] of reached) {
    if (placed.has(file) || !others.has(file)) continue;
    const circle = [...others].filter(other => reached.get(other)?.has(file));
    for (const other of circle) placed.add(other);
    circles.push(circle.sort());
  }
  return circles.sort((a, b) => b.length - a.length);
}

function reachedFrom(start: string, importsByFile: ImportsByFile): Set<string> {
  const reached = new Set<string>();
  const open = [start];
  for (let file = open.pop(); file !== undefined; file = open.pop()) {
    for (const next of importsByFile.get(file) ?? []) {
      if (reached.has(next)) continue;
      reached.add(next);
      open.push(next);
    }
  }
  return reached;
}

function readImports(file: string, text: string): string[] {
  return [...text.matchAll(valueImport)].map(([, path = '']) => join(dirname(file), path));
}

function sourceFile(path: string): string {
  return [`${path}.ts`, join(path, 'index.ts')].find(file => existsSync(file)) ?? path;
}

test('finds a circle of value imports, and none of types or dynamic imports', () => {
  const files = {
    'a/one': "import { x } from 'three';\nimport {\n  type T,\n  two,\n} from '../b/two';\nimport './own.css';",
    'b/two': "export { three } from './three';",
    'b/three': "import '../a/one';\nimport { apart } from './apart';",
    'b/apart': "import type { T } from './two';\nconst later = () => import('./three');\n// import './two'",
  };
  const importsByFile = new Map(Object.entries(files).map(([file, text]) => [file, readImports(file, text)]));
  expect(findCircles(importsByFile)).toEqual([['a/one', 'b/three', 'b/two']]);
});

test('no circle of files is larger than a few', () => {
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter(file => file.endsWith('.ts') && !file.endsWith('.test.ts'))
    .map(file => join('src', file));
  expect(files.length).toBeGreaterThan(0);
  const importsByFile = new Map(
    files.map(file => [file, readImports(file, readFileSync(file, 'utf8')).map(sourceFile)]),
  );
  expect(findCircles(importsByFile).filter(({ length }) => length > largestCircle)).toEqual([]);
});
