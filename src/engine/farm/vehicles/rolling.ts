// All that rolls or sails. Its soft shade goes with it, and is never painted on the ground.
import type { Object3D } from 'three';

export const rollingThings: Set<Object3D> = new Set();
