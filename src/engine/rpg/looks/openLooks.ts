// All that the role-playing game draws into the level.
import type { Group } from 'three';
import type { RpgGame } from '../play/game';
import type { RpgUnit } from '../play/unit';
import { EffectLooks } from './effects';
import { Figures } from './figures';
import { iconAtlas } from './icons';
import { layFlat, Quads } from './quads';
import { glowTexture, spotCells, spotTexture } from './spots';
import { ThingLooks } from './things';

export interface RpgLooks {
  /** Once a frame, in every phase. */
  update(dt: number): void;
  dispose(): void;
}

/**
 * `safe` goes before the other two, which need the pointer on the unit.
 */
const rims = { safe: '#f4f8ff', enemy: '#ff6a5a', person: '#ffe9a8' } as const;
const selectedRing = { radius: 0.55, color: '#ff3a2a' } as const;

/** After the level's travel points are known. */
export function openLooks(game: RpgGame, root: Group): RpgLooks {
  const [spots, glow] = [spotTexture(), glowTexture()];
  // Lower orders are drawn first: the floor's pictures at 1, solid ones and goods at the usual 2,
  // light at 3 on top of them.
  const floor = new Quads(spots, { order: 1 });
  const solid = new Quads(spots);
  const light = new Quads(glow, { isLight: true, order: 3 });
  const icons = iconAtlas(game.host.pictures);
  const goods = new Quads(icons.texture);
  const all = [floor, solid, light, goods];
  for (const { mesh } of all) root.add(mesh);
  const figures = new Figures(game, root, floor);
  const effects = new EffectLooks(game, root, solid, light, goods, icons);
  const things = new ThingLooks(game, root, light, goods, icons);

  const rimOf = (unit: RpgUnit): string | undefined => {
    if (unit.actor.isSafe) return rims.safe;
    if (unit !== game.control.hover) return undefined;
    return unit.faction === 1 ? rims.enemy : rims.person;
  };
  return {
    // Quads are emptied first and handed over for drawing last, so everything must be laid in
    // between. Figures come before effects, which age the ghosts that the figures have just drawn.
    // The figures' own sheets begin and end inside `figures.update`.
    update(dt) {
      for (const quads of all) quads.begin();
      figures.update(dt, rimOf);
      showSelected(game, floor);
      effects.update(dt);
      things.update(dt);
      for (const quads of all) quads.end();
    },
    dispose() {
      for (const look of [...all, figures]) look.dispose();
      // `Quads.dispose` frees geometry and materials but not the texture, which `floor` and
      // `solid` share.
      for (const texture of [spots, glow, icons.texture]) texture.dispose();
    },
  };
}

function showSelected({ control, time, units }: RpgGame, floor: Quads): void {
  const { selected } = control;
  // A selection may outlast its unit, so the dead and those no longer in the level get no ring.
  if (!selected || selected.dead || !units.includes(selected)) return;
  // A figure 1.5 high gets the plain radius of 0.55, one 3 high twice that, and the ring breathes
  // by 6 percent about once a second.
  const scale = (selected.actor.h / 1.5) * (1 + 0.06 * Math.sin(6 * time));
  const { color, radius } = selectedRing;
  layFlat(floor, selected.x, selected.z, 0.035, radius * scale, color, 0.85, spotCells.ring);
}
