// The game's record as it begins, before anybody stands in it.
import { Vector2 } from 'three';
import type { EngineHooks } from '../../module';
import type { RpgDesign } from '../data/design';
import { WorldGrid } from '../map/worldGrid';
import type { RpgConfig, RpgControl, RpgGame, RpgUi } from './game';

/** Where a pointer is that is nowhere in the picture. */
const away = 9;

/** The screens are built by `openUi` when they are first asked for: they know the game, and it knows them. */
export function newGame(
  cfg: RpgConfig,
  host: EngineHooks,
  design: RpgDesign,
  signal: AbortSignal,
  openUi: (game: RpgGame) => RpgUi,
): RpgGame {
  // Built first, since the record below takes its number of cells for the explored map, one byte
  // for each.
  const grid = new WorldGrid(host.world, host.def);
  // Holds the screens once they exist; the getter below is the only one that writes it.
  let ui: RpgUi | undefined;
  const game: RpgGame = {
    cfg,
    host,
    design,
    grid,
    signal,
    explored: new Uint8Array(grid.cells.length),
    // Called at the first read and remembered, so there is one set of screens for each game. By
    // then the record is complete and can be handed to openUi, which must not read game.ui itself
    // while it builds: nothing is remembered yet, and it would be called again without end.
    get ui() {
      ui ??= openUi(game);
      return ui;
    },
    control: newControl(),
    dungeon: design.dungeons?.find(({ level }) => level === host.def.id),
    phase: 'idle',
    viewH: cfg.zoom,
    time: 0,
    hero: undefined,
    heroUnit: undefined,
    stats: noStats(),
    hp: 1,
    res: 0,
    cooldowns: {},
    buff: { t: 0, dmg: 0, armor: 0 },
    potionHeal: { t: 0, rate: 0 },
    whirl: { t: 0, tick: 0, skill: undefined },
    portalCast: 0,
    dodgeTime: 0,
    units: [],
    npcs: [],
    classFigures: [],
    waypoints: [],
    props: [],
    nodes: [],
    loot: [],
    popups: [],
    projectiles: [],
    areas: [],
    effects: [],
    waits: [],
    fixedMobs: [],
    bossSpot: undefined,
    stashPos: undefined,
    firePos: { x: host.def.start.pos[0], z: host.def.start.pos[2] },
    portals: { field: undefined, town: undefined },
    respawn: {},
    zoneNow: undefined,
    bossNear: undefined,
    saveTime: 0,
    exploreTime: 0,
    doorTime: 0,
    cheat: { god: false, infRes: false, noCd: false },
    damageLog: [],
    damageTotal: 0,
  };
  // No hero, units or loot are in it yet: whoever starts the level has to fill these in.
  return game;
}

/**
 * Makes new objects at each call, so two games never share a pointer, stick or wish. The pointer
 * starts at (9, 9), outside the picture, and movedAt at minus infinity, so that the time since its
 * last move counts as endless and not as just now.
 */
function newControl(): RpgControl {
  return {
    mouse: new Vector2(away, away),
    mouseIn: false,
    leftDown: false,
    rightDown: false,
    movedAt: Number.NEGATIVE_INFINITY,
    moveTime: 0,
    steers: false,
    isCovered: false,
    padTaken: false,
    stick: { x: 0, y: 0 },
    hover: undefined,
    hoverLoot: undefined,
    hoverWaypoint: undefined,
    hoverNode: undefined,
    hoverProp: undefined,
    selected: undefined,
    order: undefined,
    wish: { skill: '', t: 0 },
  };
}

/**
 * Numbers for a game without a hero. Maximum life is 1 and not 0, in step with the record's hp of
 * 1, so a share of life comes out as 1 instead of a division by zero.
 */
function noStats(): RpgGame['stats'] {
  const attributes = { for: 0, des: 0, vit: 0, ene: 0 };
  const shares = { dmgPct: 0, crit: 0, ias: 0, leech: 0, ms: 0, regen: 0, gold: 0, skill: 0, undead: 0 };
  return { ...attributes, ...shares, maxHp: 1, maxRes: 0, armor: 0, dmg: [1, 3] };
}
