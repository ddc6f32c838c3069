// How the fish of the rivers look: all of them drawn at once.
import { ConeGeometry, SphereGeometry } from 'three';
import { Swarm, type SwarmMember } from './swarm';

const mostFish = 48;
/** From where the body ends, the tail wags. */
const wag = `
  if (joint != 0.0) {
    float bend = 0.6 * sin(12.0 * uT + beat);
    vec2 arm = transformed.xz + vec2(0.0, 0.17);
    transformed.xz = vec2(cos(bend) * arm.x + sin(bend) * arm.y, cos(bend) * arm.y - sin(bend) * arm.x - 0.17);
  }`;

const skin = { colour: '#ffffff', isTinted: true };

let swarm: Swarm | undefined;

/** Before the first picture: nobody waits for them when they come. */
export function prepareFish(): Swarm {
  swarm ??= new Swarm(
    [
      { shape: new SphereGeometry(0.16, 10, 8).scale(0.6, 0.8, 1.4), ...skin },
      {
        shape: new ConeGeometry(0.11, 0.18, 4)
          .rotateX(Math.PI / 2)
          .scale(0.5, 1.2, 1)
          .translate(0, 0, -0.27),
        ...skin,
        joint: 1,
      },
      { shape: new SphereGeometry(0.035, 6, 4).translate(-0.07, 0.04, 0.14), colour: '#ffffff' },
      { shape: new SphereGeometry(0.035, 6, 4).translate(0.07, 0.04, 0.14), colour: '#ffffff' },
    ],
    mostFish,
    wag,
  );
  return swarm;
}

export function drawFish(fish: readonly SwarmMember[]): void {
  const drawn = prepareFish();
  for (const one of fish) drawn.add(one);
  drawn.send();
}
