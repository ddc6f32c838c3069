// A few real lights that always stand at the glowing things nearest to the viewer.
import { PointLight, Vector3 } from 'three';
import { Lanternfish, LightOrb } from '../../entities/createEntity';
import { numberOf, textOf } from '../../level/values';
import type { Engine } from '../engine';
import { markCharacter } from './characterMask';
import { ReusedList } from './reusedList';

interface GlowPlace {
  readonly pos: Vector3;
  color: string;
  /** Squared, from the viewer. */
  distance: number;
}

export class GlowLights {
  private lights: PointLight[] = [];
  private readonly places = new ReusedList<GlowPlace>(() => ({ pos: new Vector3(), color: '', distance: 0 }));

  /** Makes as many as the level asks for. They stand in it, and go with it. */
  setup(engine: Engine): void {
    const glow = engine.comp('glow');
    const count = glow ? numberOf(glow, 'count', 4) : 0;
    this.lights = Array.from({ length: count }, () => new PointLight(textOf(glow, 'color', '#529ac8'), 0, 5, 2));
    for (const light of this.lights) {
      markCharacter(light);
      engine.levelRoot.add(light);
    }
  }

  update(engine: Engine): void {
    const glow = engine.comp('glow');
    if (!glow || this.lights.length === 0) return;
    this.findPlaces(engine, textOf(glow, 'color', '#529ac8'));
    const { items } = this.places;
    for (let i = 0; i < this.lights.length; i++) {
      const [light, place] = [this.lights[i], items[i]];
      if (!light) continue;
      light.intensity = place ? numberOf(glow, 'intensity', 1.5) : 0;
      if (!place) continue;
      light.position.copy(place.pos);
      light.distance = numberOf(glow, 'distance', 5);
      light.color.set(place.color);
    }
  }

  /** All that glows, the nearest first. */
  private findPlaces({ activeCam, entities, picture }: Engine, usualColor: string): void {
    // A camera that looks from afar is nearest to things in front of what it shows.
    const viewer = picture.view.distance > 0 ? picture.view.target : activeCam.position;
    this.places.clear();
    for (const entity of entities) {
      if (!entity.alive || !(entity instanceof LightOrb || entity instanceof Lanternfish)) continue;
      const place = this.places.add();
      if (entity instanceof LightOrb) place.pos.copy(entity.at);
      else entity.lureWorld(place.pos);
      place.color = entity instanceof LightOrb && entity.kind ? entity.color : usualColor;
      place.distance = place.pos.distanceToSquared(viewer);
    }
    this.places.items.sort((a, b) => a.distance - b.distance);
  }
}
