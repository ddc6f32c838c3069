// Shows for a while what a conveyor belt takes from where to where.
import { BoxGeometry, Mesh, MeshBasicMaterial } from 'three';
import { addLabel, pinLabel } from '../../front/labels';
import { goods } from '../catalog/goods';
import { frameClock } from '../clock';
import { salesPoint } from '../ground/places';
import type { Point } from '../math';
import { accessOf } from '../production/producers';
import { farmScene } from '../stage';
import { miniSpotById } from './miniSpots';
import { miniStatus } from './miniStatus';

/**
 * Pins a label to each mark of a spot and lets a small box travel from the source over the spot to
 * the target, for 12 seconds. showRouteHints first clears what was shown before, so there is one
 * set of hints at a time; tickRouteHints counts the time down, pins the labels anew and moves the
 * box. The labels are removed with their hints, while the one box mesh is made on first use and
 * afterwards only hidden and recoloured.
 */
interface RouteHints {
  readonly labels: readonly (Point & { label: HTMLElement })[];
  /** The box runs from the first over the second to the last. */
  readonly course: readonly [Point, Point, Point] | null;
}

const shownSeconds = 12;
const labelHeight = 3.1;
const roundsPerSecond = 0.45;

let routeHints: RouteHints | null = null;
let routeHintTimer = 0;
let box: Mesh<BoxGeometry, MeshBasicMaterial> | undefined;

export function showRouteHints(id: string): void {
  clearRouteHints();
  const { marks } = miniStatus(id);
  const labels = marks.map(({ record: { x, z }, text }) => {
    const label = addLabel('pad route');
    label.textContent = text;
    return { x, z, label };
  });
  // The course hangs on how the marks' texts begin: without a ① there is no course and no box, and
  // without a ② the box ends at salesPoint.
  const source = marks.find(({ text }) => text.startsWith('①'))?.record;
  const target = marks.find(({ text }) => text.startsWith('②'))?.record;
  const { x, z } = miniSpotById(id);
  const end = target ? accessOf(target) : salesPoint;
  routeHints = { labels, course: source ? [accessOf(source), { x, z }, end] : null };
  routeHintTimer = shownSeconds;
  if (source) showBox(goods[source.good]?.color ?? '#ffffff');
}

export function tickRouteHints(dt: number): void {
  if (!routeHints) return;
  routeHintTimer -= dt;
  if (routeHintTimer <= 0) {
    clearRouteHints();
    return;
  }
  const height = labelHeight + 0.12 * Math.sin(4 * frameClock.time);
  for (const { x, z, label } of routeHints.labels) pinLabel(x, height, z, label);
  if (routeHints.course) moveBox(routeHints.course);
}

function moveBox([start, middle, end]: readonly [Point, Point, Point]): void {
  // Runs from 0 up to 2 in about 2.2 seconds (1 / 0.45). At 0.5 the box is halfway along the first
  // leg, at 1.5 halfway along the second, and each leg has its own arc.
  const round = 2 * ((roundsPerSecond * frameClock.time) % 1);
  const [from, to, part] = round < 1 ? [start, middle, round] : [middle, end, round - 1];
  const height = 0.45 + 0.4 * Math.sin(Math.PI * part);
  box?.position.set(from.x + (to.x - from.x) * part, height, from.z + (to.z - from.z) * part);
}

function showBox(colour: string): void {
  if (!box) {
    const material = new MeshBasicMaterial({ transparent: true, opacity: 0.75 });
    box = new Mesh(new BoxGeometry(0.34, 0.26, 0.34), material);
    farmScene.add(box);
  }
  box.material.color.set(colour);
  box.visible = true;
}

function clearRouteHints(): void {
  for (const { label } of routeHints?.labels ?? []) label.remove();
  routeHints = null;
  if (box) box.visible = false;
}
