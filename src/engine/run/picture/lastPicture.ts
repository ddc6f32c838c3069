// Tells whether the picture of a module that is drawn on change has to be drawn anew, by what has changed in the scene.
import {
  BufferAttribute,
  type Camera,
  Color,
  InstancedMesh,
  Light,
  type Material,
  Mesh,
  type Object3D,
  Points,
  ShaderMaterial,
  Sprite,
  Texture,
} from 'three';
import type { Engine } from '../engine';

/** Of a block, a colour or a turn: less isn't seen. */
const leastChange = 1e-4;

/**
 * Seconds from picture to picture while only the level round the module moves. Figures that breathe six times a second
 * take it along; what drifts needs as many pictures as a phone draws.
 */
const levelPause = { still: 0.2, drifting: 1 / 31 };

/** The numbers that make a picture, as they were when they were last looked at. */
class Look {
  private readonly seen: number[] = [];
  private count = 0;
  private differs = false;

  note(value: number): void {
    const before = this.seen[this.count];
    if (before === undefined || Math.abs(value - before) > leastChange) {
      this.seen[this.count] = value;
      this.differs = true;
    }
    this.count++;
  }

  /** Whether any of them has changed. What is noted next is compared with these. */
  hasChanged(): boolean {
    const { count, differs, seen } = this;
    const changed = differs || count !== seen.length;
    seen.length = count;
    this.count = 0;
    this.differs = false;
    return changed;
  }
}

export class LastPicture {
  private readonly game = new Look();
  private readonly level = new Look();
  private readonly shadows = new Look();
  /** Seconds since the picture was drawn, or the level looked at. */
  private age = 0;
  private state = '';
  private screen: string | undefined;

  /** Called when all is in its place. Who gets a yes draws. */
  isOutdated(engine: Engine, dt: number): boolean {
    const { gpu, module, state, ui } = engine;
    if (!module?.drawnOnChange || state === 'map') {
      if (gpu) gpu.shadowMap.autoUpdate = true;
      // The next module begins with a picture of its own.
      this.state = '';
      return true;
    }
    this.age += dt;
    const isAsked = engine.redraw || engine.frozen || state !== this.state || ui.current !== this.screen;
    this.state = state;
    this.screen = ui.current;
    // In any case: with what is drawn now the next frame is compared.
    const hasMoved = this.gameHasChanged(engine, module.root);
    if (!isAsked && !hasMoved && !this.levelHasChanged(engine, module.root)) return false;
    this.age = 0;
    this.keepShadows(engine, isAsked);
    return true;
  }

  private gameHasChanged({ fx, fxAdd, picture }: Engine, root: Object3D): boolean {
    const { game } = this;
    noteCamera(game, picture.view.camera);
    // It shakes a module's own camera.
    notePlace(game, picture.stand);
    noteTree(game, root);
    return game.hasChanged() || fx.busyFor > 0 || fxAdd.busyFor > 0;
  }

  private levelHasChanged({ atmo, scene, weather }: Engine, root: Object3D): boolean {
    const drifts = weather.mesh !== undefined || atmo?.root.visible === true;
    if (this.age < (drifts ? levelPause.drifting : levelPause.still)) return false;
    this.age = 0;
    noteTree(this.level, scene, root);
    return this.level.hasChanged();
  }

  /** Shadows stay as long as nothing moves that throws them: they are half of what a board costs. */
  private keepShadows({ renderer, scene, sun }: Engine, anew: boolean): void {
    const { shadows } = this;
    scene.updateMatrixWorld();
    notePlace(shadows, sun);
    notePlace(shadows, sun.target);
    noteShadows(shadows, scene);
    renderer.shadowMap.autoUpdate = false;
    if (shadows.hasChanged() || anew) renderer.shadowMap.needsUpdate = true;
  }
}

function noteCamera(look: Look, camera: Camera): void {
  notePlace(look, camera);
  const { elements } = camera.projectionMatrix;
  look.note(elements[0]);
  look.note(elements[5]);
}

/** The thing and all below it that shows, but for one. */
function noteTree(look: Look, thing: Object3D, except?: Object3D): void {
  if (!thing.visible || thing === except) return;
  notePlace(look, thing);
  if (thing instanceof Mesh || thing instanceof Points || thing instanceof Sprite) {
    noteShape(look, thing);
    const material: Material | Material[] = thing.material;
    if (Array.isArray(material)) for (const part of material) noteMaterial(look, part);
    else noteMaterial(look, material);
  } else if (thing instanceof Light) {
    look.note(thing.intensity);
    noteColor(look, thing.color);
  }
  for (const child of thing.children) noteTree(look, child, except);
}

function noteShadows(look: Look, thing: Object3D): void {
  if (!thing.visible) return;
  if (thing.castShadow && thing instanceof Mesh) {
    for (const value of thing.matrixWorld.elements) look.note(value);
    noteShape(look, thing);
  }
  for (const child of thing.children) noteShadows(look, child);
}

function notePlace(look: Look, { id, position, quaternion, scale }: Object3D): void {
  look.note(id);
  look.note(position.x);
  look.note(position.y);
  look.note(position.z);
  look.note(quaternion.x);
  look.note(quaternion.y);
  look.note(quaternion.z);
  look.note(quaternion.w);
  look.note(scale.x);
  look.note(scale.y);
  look.note(scale.z);
}

function noteShape(look: Look, thing: Mesh | Points | Sprite): void {
  const { geometry } = thing;
  const { position } = geometry.attributes;
  look.note(geometry.id);
  look.note(geometry.drawRange.count);
  if (position instanceof BufferAttribute) look.note(position.version);
  if (!(thing instanceof InstancedMesh)) return;
  look.note(thing.count);
  look.note(thing.instanceMatrix.version);
  look.note(thing.instanceColor?.version ?? 0);
}

function noteMaterial(look: Look, material: Material): void {
  look.note(material.id);
  look.note(material.version);
  look.note(material.opacity);
  if ('color' in material) noteColor(look, material.color);
  if ('emissive' in material) noteColor(look, material.emissive);
  if ('map' in material && material.map instanceof Texture) {
    look.note(material.map.id);
    look.note(material.map.version);
    look.note(material.map.offset.x);
    look.note(material.map.offset.y);
  }
  if (!(material instanceof ShaderMaterial)) return;
  for (const name in material.uniforms) {
    const value: unknown = material.uniforms[name]?.value;
    if (typeof value === 'number') look.note(value);
  }
}

function noteColor(look: Look, color: unknown): void {
  if (!(color instanceof Color)) return;
  look.note(color.r);
  look.note(color.g);
  look.note(color.b);
}
