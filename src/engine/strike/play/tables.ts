// The shooter's numbers: weapons, shop, money, modes, skins.

export type Side = 'atk' | 'def';
export type ModeId = 'bomb3' | 'bomb5' | 'mayhem';
export type PrimaryId = 'smg' | 'escopeta' | 'rifle' | 'sniper';
export type WeaponId = 'pistola' | PrimaryId;

/** What somebody can fall by. */
export type KillerId = WeaponId | 'granada' | 'krakelon';

export interface Weapon {
  readonly name: string;
  /** 1 holds what is bought, 2 the pistol. */
  readonly slot: 1 | 2;
  /** For each pellet; a hit on the head counts `head` times. */
  readonly dmg: number;
  readonly head: number;
  /** Seconds between shots. */
  readonly rate: number;
  readonly pellets: number;
  readonly mag: number;
  readonly reserve: number;
  /** Seconds. */
  readonly reload: number;
  // Radians: the cone, what running adds, and what each shot adds.
  readonly spread: number;
  readonly moveSpread: number;
  readonly bloom: number;
  /** Up to here it does all its damage; at twice as far, this part of it. */
  readonly range: number;
  readonly falloffMin: number;
  readonly auto: boolean;
  readonly scope: boolean;
  /** Degrees of the view while aiming. */
  readonly zoomFov: number;
  /** How fast one runs with it. */
  readonly speed: number;
  readonly sound: string;
  readonly tracer: string;
}

type WeaponRow = readonly [
  name: string,
  slot: 1 | 2,
  dmg: number,
  head: number,
  rate: number,
  pellets: number,
  mag: number,
  reserve: number,
  reload: number,
  spread: number,
  moveSpread: number,
  bloom: number,
  range: number,
  falloffMin: number,
  auto: boolean,
  zoomFov: number,
  speed: number,
  sound: string,
  tracer: string,
];

// biome-ignore format: one weapon a line
const weaponRows: Readonly<Record<WeaponId, WeaponRow>> = {
  pistola:  ['Pistola Ricota',    2, 26,  3,   0.17,  1, 12, 36, 1.5, 0.008, 0.03,  0.012, 25, 0.8,  false, 55, 1,    'zq_pistol',  '#ffe9a0'],
  smg:      ['Ratatá SMG',        1, 22,  2.5, 0.075, 1, 25, 75, 2.2, 0.02,  0.025, 0.006, 18, 0.75, true,  55, 1,    'zq_smg',     '#ffe9a0'],
  escopeta: ['Escopeta Parmesão', 1, 15,  2,   0.9,   9, 6,  24, 2.4, 0.075, 0.02,  0,     8,  0.35, false, 60, 0.95, 'zq_shotgun', '#ffd27a'],
  rifle:    ['Rifle Cheddar',     1, 38,  4,   0.1,   1, 25, 75, 2.5, 0.004, 0.06,  0.009, 45, 0.85, true,  45, 0.92, 'zq_rifle',   '#fff3c0'],
  sniper:   ['Sniper Gorgonzola', 1, 150, 1.6, 1.4,   1, 5,  10, 3.4, 0.06,  0.12,  0,     99, 1,    false, 18, 0.85, 'zq_sniper',  '#bfe9ff'],
};

function weapon(id: WeaponId): Weapon {
  const [name, slot, dmg, head, rate, pellets, mag, reserve, reload, ...rest] = weaponRows[id];
  const [spread, moveSpread, bloom, range, falloffMin, auto, zoomFov, speed, sound, tracer] = rest;
  return {
    ...{ name, slot, dmg, head, rate, pellets, mag, reserve, reload, spread, moveSpread, bloom, range, falloffMin },
    ...{ auto, scope: id === 'sniper', zoomFov, speed, sound, tracer },
  };
}

export const strikeWeapons: Readonly<Record<WeaponId, Weapon>> = {
  pistola: weapon('pistola'),
  smg: weapon('smg'),
  escopeta: weapon('escopeta'),
  rifle: weapon('rifle'),
  sniper: weapon('sniper'),
};

export type ShopId = PrimaryId | 'colete' | 'colete_pesado' | 'granada';

export interface ShopItem {
  readonly id: ShopId;
  readonly price: number;
  readonly name: string;
  readonly info: string;
}

/** In the order of the keys that buy them. */
export const strikeShop: readonly ShopItem[] = [
  { id: 'smg', price: 950, name: 'Ratatá SMG', info: 'Rápida, perto' },
  { id: 'escopeta', price: 1300, name: 'Escopeta Parmesão', info: 'Bem de perto' },
  { id: 'rifle', price: 2900, name: 'Rifle Cheddar', info: 'Todo alcance' },
  { id: 'sniper', price: 4500, name: 'Sniper Gorgonzola', info: 'Um tiro, longe' },
  { id: 'colete', price: 400, name: 'Colete leve', info: '+25 escudo' },
  { id: 'colete_pesado', price: 1000, name: 'Colete pesado', info: '+50 escudo' },
  { id: 'granada', price: 300, name: 'Granada de queijo', info: 'Explode e quebra caixas' },
];

/** What the vests protect. */
export const vests: Readonly<Partial<Record<ShopId, number>>> = { colete: 25, colete_pesado: 50 };

export const strikeEconomy = {
  start: 800,
  max: 9000,
  kill: 200,
  plant: 300,
  win: 3000,
  /** For the first, the second and each further loss in a row. */
  loss: [1900, 2400, 2900],
} as const;

export const strikeGrenade = { fuse: 1.7, radius: 4.5, damage: 95, speed: 13, max: 1 } as const;

export interface Mode {
  readonly name: string;
  /** Agents a team. */
  readonly size: number;
  readonly bomb: boolean;
  readonly info: string;
}

export const strikeModes: Readonly<Record<ModeId, Mode>> = {
  bomb3: { name: 'Krakelon 3x3', size: 3, bomb: true, info: 'Primeiro a 4 rodadas' },
  bomb5: { name: 'Krakelon 5x5', size: 5, bomb: true, info: 'Primeiro a 4 rodadas' },
  mayhem: { name: 'Mayhem 10x10', size: 10, bomb: false, info: 'Mata-mata com renascer' },
};

export interface Skin {
  readonly sheet: string;
  readonly name: string;
  readonly origin: string;
  readonly color: string;
}

export const strikeSkins: readonly Skin[] = [
  { sheet: 'rato', name: 'Rato', origin: 'Quimbal', color: '#c1a997' },
  { sheet: 'rato_preto', name: 'Rato Preto', origin: 'Quimbal', color: '#4a4450' },
  { sheet: 'rato_princesa', name: 'Princesa Rata', origin: 'Quimbal', color: '#e9a5aa' },
  { sheet: 'rato_rei', name: 'Rei Rato', origin: 'Quimbal', color: '#ffd23a' },
  { sheet: 'esquilo', name: 'Esquilo', origin: 'Quimbal', color: '#ec8e57' },
  { sheet: 'esquilo_neve', name: 'Esquilo da Neve', origin: 'Quimbal', color: '#978f89' },
  { sheet: 'castor', name: 'Castor', origin: 'Quimbal', color: '#64392a' },
  { sheet: 'macaco', name: 'Macaco', origin: 'Globbotin', color: '#8d4131' },
  { sheet: 'tiri', name: 'Tiri', origin: 'Chromaloo', color: '#ebebeb' },
];

/** The player's team, and the other one. */
export const strikeTeamColors = ['#ff8a2a', '#3aa0ff'] as const;

export const strikeBotNames: readonly string[] = [
  ...['Queijinho', 'Ricota', 'Gouda', 'Brie', 'Edam', 'Feta', 'Grana', 'Minas', 'Coalho', 'Prato', 'Gruyère'],
  ...['Emmental', 'Muçarela', 'Pecorino', 'Camembert', 'Requeijão', 'Provolone', 'Catupiry', 'Cottage', 'Mascarpone'],
];

/** Sizes of a body, in blocks. */
export const strikeBody = { half: 0.32, height: 1.5, crouched: 1.15, eye: 1.32, crouchedEye: 1 } as const;

export const strikeMovement = {
  run: 5.2,
  walk: 2.6,
  crouch: 2,
  accG: 60,
  accA: 12,
  friction: 14,
  jump: 6.4,
  gravity: 19,
} as const;

/** The top of the ground. */
export const strikeFloorY = 0.5;
