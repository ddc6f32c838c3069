/*
 * Runs a real sawmill in a test page and checks when it uses up wood, when it rests and what it
 * tells the farmer. Each test starts from a new farm with one sawmill on spot sw1. Taps go through
 * screen coordinates as a finger's would, and time passes through resource ticks of one second, so
 * labels, toasts and the wood that is left show the outcome.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { element } from '../../front/hud';
import { project, screenX, screenY } from '../../front/screen';
import { openTestPage } from '../../front/testPage';
import { zoneAt } from '../../world/terrain/zones';
import { buildingObjects } from '../building/buildingObjects';
import { placeBuilding, removeBuilding } from '../building/placeBuilding';
import { putSpotRecords, takeSpotRecords } from '../building/spotRecords';
import { input } from '../input';
import { adoptState } from '../save/adoptState';
import { farmState, newFarmState, setFarmState } from '../save/state';
import { farmCamera } from '../stage';
import { takeAim } from '../tapHits';
import { onWorldTap } from '../taps';
import { usersOf } from './converters';
import { keepForGoal } from './reserve';
import { tickResources } from './resourceStep';
import { resumeWork } from './underway';

const place = { x: -3.4, z: 3.4 };
/**
 * Runs on through all tests, so that the first tap of one is never a quick second tap after the
 * last of another.
 */
let time = 0;

beforeAll(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  openTestPage();
  farmCamera.position.set(2, 15, 13);
  farmCamera.lookAt(0, 0, 0);
  farmCamera.updateMatrixWorld();
});

beforeEach(() => {
  // The ids are copied first, as removing buildings changes the map.
  for (const id of [...buildingObjects.keys()]) removeBuilding(id);
  setFarmState(newFarmState());
  farmState.built.sw1 = 'serraria';
  zoneAt(0, 0);
  placeBuilding('sw1', place.x, place.z, 'serraria', false);
});

function tapSawmill(pause = 1000): void {
  time += pause;
  project(place.x, 0.8, place.z);
  takeAim();
  onWorldTap({ clientX: screenX(), clientY: screenY(), timeStamp: time, pointerType: 'touch' } as PointerEvent);
}

/** The wood that it leaves after two minutes, of twenty. */
function woodLeft(): number {
  farmState.res.madeira = 20;
  // Time enough for about fifteen batches of two, more than the twenty hold, so only the reserve
  // or a rest can leave wood over.
  for (let second = 0; second < 120; second++) tickResources(1);
  return farmState.res.madeira;
}

test('the sawmill leaves a little, and what the next buildings need; a tap tells why it rests', () => {
  // Seven batches of two take 14 of the 20.
  expect(woodLeft()).toBe(6);
  expect(element('labels').textContent).toContain('só com mais de 6 🪵');
  farmState.choice.se1 = 'serraria';
  expect(woodLeft()).toBe(12);
  keepForGoal({ madeira: 4 });
  expect(woodLeft()).toBe(16);
  keepForGoal();
  farmState.res.madeira = 12;
  // With no more than its reserve, a tap only explains and doesn't switch it off.
  tapSawmill();
  expect(element('toast').textContent).toBe('🪚 Serraria guarda 12 🪵 para você e usa o resto');
  expect(woodLeft()).toBe(12);
});

test('a tap stops the sawmill, another sets it going again, and he walks there as before', () => {
  // Above the reserve of 6, or the tap would only bring the explanation.
  farmState.res.madeira = 20;
  expect(usersOf('madeira')).toBe('Serraria usa 🪵2 a cada 8s');
  tapSawmill();
  expect(input.walkTarget).toMatchObject({ x: place.x });
  expect(woodLeft()).toBe(20);
  expect(usersOf('madeira')).toBe('');
  expect(element('labels').textContent).toContain('parada');
  // The second of two quick taps lets him run.
  tapSawmill(5000);
  tapSawmill(100);
  // Plenty of wood, so a sign could only mean that the quick tap had stopped it again.
  farmState.res.madeira = 99;
  tickResources(1);
  expect(element('labels').textContent).not.toContain('💤');
});

test('it rests on after a reload and on another spot; what is no building is forgotten', () => {
  farmState.res.madeira = 20;
  tapSawmill();
  // Only sw1 has a building, and sw3 holds no valid mark either.
  setFarmState(adoptState({ ...farmState, resting: { ...farmState.resting, sw2: 1, sw3: 'x' } }) ?? expect.fail());
  resumeWork();
  expect(farmState.resting).toEqual({ sw1: 1 });
  putSpotRecords('se1', takeSpotRecords('sw1'));
  expect(farmState.resting).toEqual({ se1: 1 });
});
