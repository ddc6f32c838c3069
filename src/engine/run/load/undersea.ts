// The ground without blocks, the schools of fish and the bubbles of a level.
import { MathUtils } from 'three';
import type { LevelDef, Vec3 } from '../../level/definition';
import { numberOf } from '../../level/values';
import { BubbleEmitters } from '../../scene/undersea/bubbles';
import { type Collide, FishSchools } from '../../scene/undersea/fishSchools';
import { type FlockSpec, readFlocks, readPlaces } from '../../scene/undersea/sceneRecord';
import { wavesTime } from '../../scene/undersea/seabedMaterial';
import { TerrainWorld } from '../../scene/undersea/terrainWorld';
import type { Engine } from '../engine';

/** What lives in the loaded level's water. */
export class UnderseaLife {
  /**
   * Undefined without a flock component. With one whose model is missing it is still there, only
   * without fish.
   */
  schools: FishSchools | undefined;
  bubbles: BubbleEmitters | undefined;
}

/** One of the steps of a level load. */
export function setupUndersea(engine: Engine): void {
  // The sea comes first, since the schools ask for it while they are built. All three are assigned
  // on each load, also with undefined, so that nothing of the level before goes on being updated.
  const { def, levelRoot, picture } = engine;
  const scene3d = engine.comp('scene3d');
  // Needs both the component and the level's own scene3d record; either one alone gives no sea.
  // Only an explicit false turns lambert off.
  engine.sea = scene3d && def.scene3d && new TerrainWorld(def.scene3d, { lambert: scene3d.lambert !== false });
  if (engine.sea) levelRoot.add(engine.sea.group);
  picture.undersea.schools = addSchools(engine);
  picture.undersea.bubbles = addBubbles(engine);
}

/** Once a frame, in every state. */
export function updateUndersea({ picture, player }: Engine, dt: number): void {
  const { bubbles, schools } = picture.undersea;
  // One clock for the whole module: it runs on without a sea too, and a new level does not set it
  // back here.
  wavesTime.value += dt;
  schools?.update(dt, player);
  bubbles?.update(dt);
}

/** The ground against which the level's swimmers and fish collide, if they do. */
export function solidSea(engine: Engine): TerrainWorld | undefined {
  // A missing collision setting counts as solid. Where it is false, engine.sea stays for those who
  // read it directly.
  return engine.sea && engine.comp('scene3d')?.collision !== false ? engine.sea : undefined;
}

function addSchools(engine: Engine): FishSchools | undefined {
  const flock = engine.comp('flock');
  if (!flock) return undefined;
  const { def, levelRoot } = engine;
  const own = def.scene3d ? readFlocks(def.scene3d) : [];
  // The level's own flocks win, and the component's count is then not read. Only when there are
  // none does one school of that count, or of 60, gather at the start.
  const specs = own.length > 0 ? own : [schoolAtStart(def, numberOf(flock, 'count', 60))];
  const sea = solidSea(engine);
  // The schools keep the sea of this load in the closure; undefined lets them swim through the
  // ground.
  const collide: Collide | undefined = sea && ((position, radius) => sea.collideSphere(position, radius));
  const schools = new FishSchools(specs, flock, collide);
  levelRoot.add(schools.group);
  return schools;
}

function schoolAtStart({ start }: LevelDef, size: number): FlockSpec {
  const [x, y, z] = start.pos;
  // The middle lies 2 above the start: from [0, 12, 0] it becomes [0, 14, 0].
  return { center: [x, y + 2, z], size, spawnBounds: [6, 2, 6], minSpeed: 0.3, maxSpeed: 1, radius: 10 };
}

function addBubbles(engine: Engine): BubbleEmitters | undefined {
  const settings = engine.comp('bubbles');
  if (!settings) return undefined;
  const { def, levelRoot, sfx } = engine;
  const own = readPlaces(def.scene3d?.bubbles);
  const [x, y, z] = def.start.pos;
  // randFloatSpread takes the full width and gives half of it to either side, hence the doubling:
  // a spread of 12 gives −12 to 12.
  const spread = (): number => MathUtils.randFloatSpread(2 * numberOf(settings, 'spread', 12));
  const scattered = Array.from(
    { length: own.length > 0 ? 0 : numberOf(settings, 'emitters', 6) },
    (): Vec3 => [x + spread(), y - 1, z + spread()],
  );
  const bubbles = new BubbleEmitters([...own, ...scattered]);
  bubbles.onBurst = () => {
    // About three bursts in ten are heard, or many bubbles would pile up their sounds.
    if (Math.random() < 0.3) sfx.playFile('sea_bubbles', 0.15);
  };
  levelRoot.add(bubbles.points);
  return bubbles;
}
