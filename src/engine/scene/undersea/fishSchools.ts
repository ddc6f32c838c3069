// Schools of fish as they are seen: one drawing for each, and a wave along every body.
import {
  type BufferGeometry,
  DynamicDrawUsage,
  Group,
  InstancedMesh,
  type Material,
  Matrix4,
  type Mesh,
  Vector3,
  type Vector3Like,
} from 'three';
import type { ComponentRecord } from '../../level/definition';
import { numberOf, textOf } from '../../level/values';
import { modelMeshes } from './propGeometry';
import type { FlockSpec } from './sceneRecord';
import { newSchool, type School, SchoolGrid, type SchoolHabits, stepSchool } from './schoolRules';

/** Pushes a sphere out of what is solid, and tells whether it had to. */
export type Collide = (position: Vector3, radius: number) => boolean;

const fishLength = 0.35;
/** Of a fish that meets the ground. */
const bodyRadius = 0.3;
const rebound = 4;
/** The ground is asked for every fourth fish of a frame. */
const turns = 4;
const longestStep = 1 / 20;
/** From here on a school moves only in every third frame: nobody sees the difference, and a phone has less to do. */
const far = 40;
const farTurns = 3;

/** The waves of a tail: how far, how fast, and how much later along the body and from fish to fish. */
const wave = 'swing * (1.0 - along) * sin(11.0 * schoolTime + 1.37 * float(gl_InstanceID) + 5.0 * along)';

const whole = new Vector3(1, 1, 1);
const matrix = new Matrix4();
const before = new Vector3();

export class FishSchools {
  readonly group = new Group();
  readonly schools: School[] = [];
  private readonly meshes: InstancedMesh[] = [];
  private readonly grid = new SchoolGrid();
  /** Seconds, which the shader reads too. */
  private readonly time = { value: 0 };
  private readonly habits: SchoolHabits;
  private frame = 0;

  /** Without the model there are no fish. */
  constructor(
    specs: readonly FlockSpec[],
    flock: ComponentRecord,
    private readonly collide?: Collide,
  ) {
    this.habits = {
      speedScale: numberOf(flock, 'speedScale', 1),
      separation: numberOf(flock, 'separation', 1.6),
      alignment: numberOf(flock, 'alignment', 1),
      cohesion: numberOf(flock, 'cohesion', 0.7),
      follow: numberOf(flock, 'follow', 0.8),
    };
    const [model] = modelMeshes(textOf(flock, 'model', 'FlocksFish'));
    if (!model) return;
    const geometry = fishGeometry(model);
    const material = swimmingMaterial(model, geometry, this.time);
    for (const [index, spec] of specs.entries()) {
      const school = newSchool(spec, index);
      const mesh = new InstancedMesh(geometry, material, school.fish.length);
      mesh.instanceMatrix.setUsage(DynamicDrawUsage);
      // It only knows where its first fish is.
      mesh.frustumCulled = false;
      this.schools.push(school);
      this.meshes.push(mesh);
      this.group.add(mesh);
    }
  }

  update(seconds: number, player?: Vector3Like): void {
    const dt = Math.min(seconds, longestStep);
    this.time.value += dt;
    for (const [index, school] of this.schools.entries()) {
      school.waited = Math.min(school.waited + dt, longestStep);
      const isFar = player && school.center.distanceToSquared(player) > far ** 2;
      if (isFar && (this.frame + index) % farTurns !== 0) continue;
      stepSchool(school, this.grid, this.habits, this.time.value, school.waited, player);
      school.waited = 0;
      this.meetGround(school);
      const mesh = this.meshes[index];
      if (mesh) placeFish(mesh, school);
    }
    this.frame++;
  }

  private meetGround({ fish }: School): void {
    if (!this.collide) return;
    for (let i = this.frame % turns; i < fish.length; i += turns) {
      const each = fish[i];
      if (!each) continue;
      before.copy(each.position);
      if (!this.collide(each.position, bodyRadius)) continue;
      each.velocity.addScaledVector(before.subVectors(each.position, before), rebound);
    }
  }
}

function placeFish(mesh: InstancedMesh, { fish }: School): void {
  for (let i = 0; i < fish.length; i++) {
    const each = fish[i];
    if (each) mesh.setMatrixAt(i, matrix.compose(each.position, each.orientation, whole));
  }
  mesh.instanceMatrix.needsUpdate = true;
}

/** The model's shape without bones, as long as a small fish, and with its head along +z. */
function fishGeometry({ geometry, matrixWorld }: Mesh): BufferGeometry {
  const own = geometry.clone().applyMatrix4(matrixWorld).rotateY(Math.PI);
  own.deleteAttribute('skinIndex').deleteAttribute('skinWeight');
  own.computeBoundingBox();
  const size = own.boundingBox?.getSize(new Vector3()) ?? whole;
  const scale = fishLength / (Math.max(size.x, size.y, size.z) || 1);
  own.scale(scale, scale, scale);
  own.computeBoundingBox();
  return own;
}

/** The model's material with a shader that waves the body. */
function swimmingMaterial(
  { material }: Mesh,
  { boundingBox }: BufferGeometry,
  schoolTime: { value: number },
): Material {
  const own = (Array.isArray(material) ? material[0] : material)?.clone();
  if (!own) throw new Error('a mesh without a material');
  const [back, length] = boundingBox ? [boundingBox.min.z, boundingBox.max.z - boundingBox.min.z] : [0, 1];
  const body = { value: new Vector3(back, length || 1, 0.028) };
  own.onBeforeCompile = shader => {
    Object.assign(shader.uniforms, { schoolTime, schoolBody: body });
    shader.vertexShader = `uniform float schoolTime;\nuniform vec3 schoolBody;\n${shader.vertexShader}`.replace(
      '#include <begin_vertex>',
      `#include <begin_vertex>
      float swing = schoolBody.z;
      float along = (position.z - schoolBody.x) / schoolBody.y;
      transformed.x += ${wave};`,
    );
  };
  return own;
}
