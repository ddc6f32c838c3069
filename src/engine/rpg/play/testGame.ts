// For tests of the rules, which run without a page: a small map with a hero on it, in the second game's design.
// The test's file mocks `data/design` as `data/testDesign.ts` tells.
import { OrthographicCamera, Vector3 } from 'three';
import { vi } from 'vitest';
import { BlockWorld } from '../../level/blockWorld';
import type { BlockDef, EntityDef, LevelDef } from '../../level/definition';
import type { EngineHooks } from '../../module';
import { rpgData } from '../data/design';
import { newHero, type RpgHero } from '../data/heroes';
import type { RpgConfig, RpgGame, RpgUi } from './game';
import { refreshStats } from './heroState';
import { newGame } from './newGame';
import { RpgUnit } from './unit';

/** What isn't given is a spy that does nothing. */
function spies<T extends object>(given: Partial<T>): T {
  return new Proxy(given, {
    get: (target, key) => {
      const known = target as Record<PropertyKey, unknown>;
      if (!(key in target)) known[key] = vi.fn();
      return known[key];
    },
  }) as T;
}

export interface TestWorld {
  /** One text a row along z, one letter a cell along x: `.` ground, `#` wall, `~` water, a capital a wall of that group, ` ` nothing. */
  readonly map?: readonly string[];
  readonly entities?: readonly EntityDef[];
  /** The level's id: `vale` has the design's regions. */
  readonly id?: string;
  readonly cfg?: Partial<RpgConfig>;
  readonly hooks?: Partial<EngineHooks>;
}

const field = Array.from({ length: 31 }, () => '.'.repeat(31));

/** An empty field of 31 x 31 cells, when no map is given. Nobody stands on it. */
export function testGame({ cfg = {}, entities = [], hooks = {}, id = 'campo', map = field }: TestWorld = {}): RpgGame {
  if (!rpgData) throw new Error('mock the design as data/testDesign.ts tells');
  const def: LevelDef = {
    id,
    name: id,
    start: { pos: [2, 1, 2], view: 0 },
    requiredCrystals: [],
    blocks: map.flatMap((row, z) => [...row].flatMap((letter, x) => blocksOf(letter, x, z))),
    entities,
  };
  const host = spies<EngineHooks>({
    def,
    world: new BlockWorld(def),
    entities: [],
    cam: { yaw: Math.PI / 4, pitch: 0.84, viewH: 13, target: new Vector3() },
    camera: () => new OrthographicCamera(),
    held: () => false,
    hit: () => false,
    stick: { x: 0, y: 0 },
    ...hooks,
  });
  const usual = { zoom: 13, elevation: 48, yaw: 45, heroHeight: 1.5, mode: 'jogo', ambience: '', ambienceVolume: 0 };
  const fade: RpgUi['fade'] = act => act();
  return newGame({ ...usual, ...cfg }, host, rpgData, new AbortController().signal, () =>
    spies<RpgUi>({ fade, isReading: false, showLabels: false, labelRects: new Map() }),
  );
}

function blocksOf(letter: string, x: number, z: number): BlockDef[] {
  if (letter === ' ') return [];
  if (letter === '~') return [{ type: 'water', at: [x, 0, z] }];
  const floor: BlockDef = { type: 'grass', at: [x, 0, z] };
  if (letter === '.') return [floor];
  const wall: BlockDef = { type: 'stone', at: [x, 1, z] };
  return [floor, letter === '#' ? wall : { ...wall, group: letter }];
}

/** Puts a hero into the game, ready to play. */
export function addHero(
  game: RpgGame,
  x: number,
  z: number,
  cls = 'cavaleiro',
  fields: Partial<RpgHero> = {},
): RpgUnit {
  const unit = new RpgUnit('hero', 0, { sheet: cls, h: game.cfg.heroHeight });
  Object.assign(unit, { x, z });
  game.hero = Object.assign(newHero('Teste', cls), fields);
  game.heroUnit = unit;
  game.units.push(unit);
  refreshStats(game);
  game.hp = game.stats.maxHp;
  game.phase = 'play';
  return unit;
}
