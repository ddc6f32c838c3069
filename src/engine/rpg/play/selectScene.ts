// The classes stand around the fire while a hero is chosen.
import type { RpgGame } from './game';
import { RpgUnit } from './unit';

const ringColor = '#ffd84a';
/** They stand on this arc of a circle round the fire, in shares of a half turn. */
const [firstPlace, arc] = [0.15, 0.7];
const radius = 2.3;

export function showSelectScene(game: RpgGame, on: boolean): void {
  const { cfg, classFigures, design, firePos, host } = game;
  classFigures.length = 0;
  if (!on) return;
  const { yaw } = host.cam;
  const classes = Object.entries(design.classes);
  classes.forEach(([id, { sheet }], n) => {
    const angle = Math.PI * (firstPlace + (arc * n) / Math.max(1, classes.length - 1));
    const [sin, cos] = [radius * Math.sin(angle), radius * Math.cos(angle)];
    const figure = new RpgUnit('hero', 0, { sheet, h: cfg.heroHeight });
    figure.name = id;
    figure.x = firePos.x + Math.sin(yaw) * sin + Math.cos(yaw) * cos;
    figure.z = firePos.z + Math.cos(yaw) * sin - Math.sin(yaw) * cos;
    figure.face(firePos.x, firePos.z);
    classFigures.push(figure);
  });
}

/** Rings the figure of a class, which turns to the player and shows what it can; nobody's without one. */
export function highlightClass({ classFigures, host }: RpgGame, cls: string | undefined): void {
  const { yaw } = host.cam;
  for (const { actor, name } of classFigures) {
    actor.ring = name === cls ? ringColor : undefined;
    if (name !== cls) continue;
    actor.facing.x = Math.sin(yaw);
    actor.facing.z = Math.cos(yaw);
    actor.play('fight', true);
  }
}
