// The crystal that gives a colour power, and the mana gem.
import { Group, Mesh, type Object3D, OctahedronGeometry } from 'three';
import { toonMaterial } from '../base/art';
import { pixelsPerUnit } from '../base/common';
import { colorPowerNames, colorPowerPalette } from '../level/colorPowers';
import type { ColorPower, EntityDef } from '../level/definition';
import { numberOf } from '../level/values';
import { voxelFromArt } from '../scene/voxels';
import { Entity } from './entity';
import { glow, sharedLook } from './looks';

/**
 * Shows two things that turn and bob in place. Each constructor hangs a model in `obj`; each
 * update lets Entity go first, then sets the model's turn and height afresh from `t`, so no error
 * adds up from frame to frame. Looks that can serve several entities come from sharedLook under a
 * key.
 */
export class Crystal extends Entity {
  readonly color: ColorPower;
  private readonly gem: Object3D;

  /** Throws without one of the four colours: there is no power that it could give. */
  constructor(def: EntityDef) {
    super(def);
    // Searching the known names, instead of casting, narrows the definition's value to a
    // ColorPower; anything else ends as undefined and throws.
    const color = colorPowerNames.find(name => name === def.color);
    if (!color) throw new Error(`[level] cristal sem cor válida: ${def.color}`);
    this.color = color;
    this.gem = voxelFromArt(`crystal_${color}`, { maxDepth: 4 });
    this.obj.add(
      this.gem,
      sharedLook(`crystal light:${color}`, () => buildLight(color)),
    );
  }

  override update(dt: number, camYaw: number): void {
    super.update(dt, camYaw);
    this.gem.rotation.y = 1.6 * this.t;
    // Rounding makes the gem move in whole pixels, at most 3 either way around 0.12: a sine of 0.5
    // gives 1.5, rounded to 2 pixels up.
    this.gem.position.y = 0.12 + Math.round(3 * Math.sin(2.5 * this.t)) / pixelsPerUnit;
  }
}

export class ManaGem extends Entity {
  /** Mana that it gives. */
  readonly amount: number;
  /**
   * Set right after super() returns, so it is ready when the constructor adds it to `obj`.
   */
  private readonly gem = sharedLook('mana', buildManaGem);

  constructor(def: EntityDef) {
    super(def);
    this.amount = numberOf(def, 'amount', 40);
    this.obj.add(this.gem);
  }

  override update(dt: number, camYaw: number): void {
    super.update(dt, camYaw);
    this.gem.rotation.y = 2 * this.t;
    this.gem.position.y = 0.45 + 0.08 * Math.sin(2.5 * this.t);
  }
}

/** By day as by night one sees that it shines. */
function buildLight(color: ColorPower): Object3D {
  const { main } = colorPowerPalette[color];
  const light = new Group().add(glow(0.5, main, 0.16), glow(0.72, main, 0.1));
  // The light is the gem's sibling in `obj`, not its child, so it keeps this height while the gem
  // bobs.
  light.position.y = 0.55;
  return light;
}

function buildManaGem(): Mesh {
  const gem = new Mesh(
    new OctahedronGeometry(0.22).scale(1, 1.5, 1),
    toonMaterial({ color: '#b46bff', emissive: '#5a2a9a' }),
  );
  gem.castShadow = true;
  return gem;
}
