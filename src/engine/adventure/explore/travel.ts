// The way from the map to a place that the player knows.
import { Vector3 } from 'three';
import { Checkpoint, Door, Well } from '../../entities/createEntity';
import type { Vec3 } from '../../level/definition';
import type { Engine } from '../../run/engine';
import { playerFocus } from '../../run/picture/cameraGoal';
import { later } from '../../run/play/later';
import { saveHub } from '../hub';
import { doorFront, placePlayer, wellFront } from '../places';
import type { MapMarker } from './markers';

/** Milliseconds until the picture is dark. */
const fadeTime = 380;

const arrivalColor = '#8fd0ff';

const place = new Vector3();

/** Takes the player to a well, a checkpoint or the door of a game's house, behind the fade; play goes on at once where there is none any more. */
export function travelTo(engine: Engine, marker: MapMarker): void {
  const pos = findDestination(engine, marker);
  if (!pos) {
    resumePlay(engine);
    return;
  }
  engine.sfx.play('portal');
  engine.ui.fade(true);
  engine.setState('paused');
  later(engine, fadeTime, () => arrive(engine, pos));
}

/** Play goes on. The press that ended the map doesn't act in the game, nor does a pad's button until it is let go. */
export function resumePlay(engine: Engine): void {
  engine.input.poll();
  engine.input.flush();
  engine.setState('playing');
}

function findDestination(engine: Engine, { x, y, z }: MapMarker): Vec3 | undefined {
  for (const entity of engine.entities) {
    if (!entity.alive || !(entity instanceof Well || entity instanceof Checkpoint || entity instanceof Door)) continue;
    const { pos } = entity;
    if (pos[0] !== x || pos[2] !== z || (y !== undefined && pos[1] !== y)) continue;
    if (entity instanceof Door) return doorFront(engine, entity);
    return entity instanceof Well ? wellFront(engine, entity) : pos;
  }
  return undefined;
}

function arrive(engine: Engine, pos: Vec3): void {
  const { cam, hub, ui, view } = engine;
  placePlayer(engine, { pos, view });
  cam.target.copy(playerFocus(engine));
  if (hub) hub.safePos = hub.insidePos = undefined;
  place.set(...pos).y += 0.5;
  engine.burst(place, arrivalColor, 30, 4);
  ui.fade(false);
  resumePlay(engine);
  saveHub(engine);
}
