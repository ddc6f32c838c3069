// A tap on a door of the hub, or on its sign, goes in there from wherever the player stands.
import { Raycaster, Vector2 } from 'three';
import { pointOn } from '../base/pointer';
import { Door } from '../entities/createEntity';
import type { Engine } from '../run/engine';
import { touchDoor } from './touchDoor';

/** Pixels that a finger may slip, and milliseconds that it may stay: a thumb that steers does more. */
const slip = 10;
const longest = 350;

const raycaster = new Raycaster();
const point = new Vector2();

export function listenForDoorTaps(engine: Engine): void {
  const { canvas } = engine;
  let press: PointerEvent | undefined;
  // Before the touch controls, which lie over the picture and keep their events to themselves.
  const early = { capture: true };
  const isOnPicture = ({ target }: PointerEvent): boolean =>
    target === canvas || (target instanceof Element && target.closest('.t-zone') !== null);
  addEventListener(
    'pointerdown',
    event => {
      press = event.button === 0 && isOnPicture(event) && canEnter(engine) ? event : undefined;
    },
    early,
  );
  addEventListener(
    'pointerup',
    event => {
      if (press?.pointerId !== event.pointerId || event.timeStamp - press.timeStamp > longest) return;
      if (Math.hypot(event.clientX - press.clientX, event.clientY - press.clientY) > slip) return;
      const door = canEnter(engine) ? doorAt(engine, event) : undefined;
      if (door) touchDoor(engine, door);
    },
    early,
  );
  canvas.addEventListener('pointermove', event => {
    if (event.pointerType !== 'mouse' || !engine.hub) return;
    canvas.style.cursor = canEnter(engine) && doorAt(engine, event) ? 'pointer' : '';
  });
}

/** A tap during a talk belongs to the talk. */
function canEnter({ dialog, hub, leaving, state }: Engine): boolean {
  return hub !== undefined && state === 'playing' && !dialog && !leaving;
}

function doorAt({ activeCam, canvas, entities }: Engine, event: PointerEvent): Door | undefined {
  raycaster.setFromCamera(pointOn(canvas, event, point), activeCam);
  let nearest: Door | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (const door of entities) {
    if (!(door instanceof Door) || !door.alive) continue;
    const [hit] = raycaster.intersectObject(door.obj);
    if (!hit || hit.distance >= least) continue;
    nearest = door;
    least = hit.distance;
  }
  return nearest;
}
