// What courts are built of: lines, floors, boxes and nets. Lines and plain boxes are drawn at once, however many there are.
import {
  BoxGeometry,
  type BufferGeometry,
  CircleGeometry,
  Color,
  type ColorRepresentation,
  DoubleSide,
  Float32BufferAttribute,
  Group,
  LinearMipmapLinearFilter,
  type Material,
  Mesh,
  MeshBasicMaterial,
  PlaneGeometry,
  RingGeometry,
  Sprite,
  SpriteMaterial,
  type Texture,
} from 'three';
import { mergeGeometries } from 'three/examples/jsm/utils/BufferGeometryUtils.js';
import { type PictureSet, toonMaterial } from '../../base/art';
import { releaseTree } from '../../base/shared';
import type { BoardSprite } from '../../boardkit/boardSprite';
import type { Athlete } from '../play/athlete';
import { sportsTexture } from './pictures';

export type Size = readonly [x: number, y: number, z: number];
export type Repeat = readonly [x: number, y: number];

/** An athlete as he is seen. */
export interface Figure {
  readonly athlete: Athlete;
  readonly sprite: BoardSprite;
  /** Of his picture, in blocks. */
  readonly height: number;
}

/** How high lines lie above the ground. */
const lineHeight = 0.008;

export class CourtStage {
  /** Stands in the middle of the court, on its ground: all places are the court's own. */
  readonly root = new Group();

  private readonly marks: BufferGeometry[] = [];
  private readonly blocks: BufferGeometry[] = [];

  constructor(
    readonly pictures: PictureSet,
    readonly athleteH: number,
  ) {}

  texture(key: string, repeat?: Repeat): Texture | undefined {
    return sportsTexture(this.pictures, key, repeat);
  }

  // On the ground.

  /** A strip with its middle there; `length` runs along the court. */
  line(x: number, z: number, length: number, width: number, color: ColorRepresentation, opacity = 0.9): void {
    this.mark(new PlaneGeometry(length, width), x, z, color, opacity);
  }

  /** A flat ring, or a part of one: from an angle on, as seen from above, where 0 points along the court. */
  ring(
    x: number,
    z: number,
    inner: number,
    outer: number,
    color: ColorRepresentation,
    opacity = 0.9,
    from = 0,
    angle = 2 * Math.PI,
  ): void {
    this.mark(new RingGeometry(inner, outer, 40, 1, from, angle), x, z, color, opacity);
  }

  /** A flat disc, or a part of one. */
  disc(
    x: number,
    z: number,
    radius: number,
    color: ColorRepresentation,
    opacity = 0.9,
    from = 0,
    angle = 2 * Math.PI,
  ): void {
    this.mark(new CircleGeometry(radius, 32, from, angle), x, z, color, opacity);
  }

  /** A picture that covers the ground. */
  floor(
    key: string,
    x: number,
    z: number,
    length: number,
    width: number,
    repeat: Repeat,
    tint = '#ffffff',
    y = 0.004,
  ): Mesh {
    const map = this.texture(key, repeat) ?? null;
    const material = new MeshBasicMaterial({ map, color: tint, depthWrite: false, transparent: true });
    const floor = new Mesh(new PlaneGeometry(length, width).rotateX(-Math.PI / 2), material);
    floor.position.set(x, y, z);
    this.root.add(floor);
    return floor;
  }

  private mark(shape: BufferGeometry, x: number, z: number, color: ColorRepresentation, opacity: number): void {
    // Later ones lie on those before.
    const y = lineHeight + 0.0005 * this.marks.length;
    this.marks.push(painted(shape.rotateX(-Math.PI / 2).translate(x, y, z), color, opacity));
  }

  // What stands.

  box(x: number, y: number, z: number, size: Size, color: ColorRepresentation): void {
    this.blocks.push(painted(new BoxGeometry(...size).translate(x, y, z), color, 1));
  }

  /** A box with a picture all round; with `top` another one above. */
  pictureBox(x: number, y: number, z: number, size: Size, key: string, repeat: Repeat = [1, 1], top?: string): Mesh {
    const side = toonMaterial({ map: this.texture(key, repeat) ?? null });
    const above = top ? toonMaterial({ map: this.texture(top) ?? null }) : side;
    const materials: Material[] = [side, side, above, side, side, side];
    const box = new Mesh(new BoxGeometry(...size), top ? materials : side);
    box.position.set(x, y, z);
    this.root.add(box);
    return box;
  }

  /** A net or a band with its middle there. It stands across the court until it is turned. */
  net(
    x: number,
    y: number,
    z: number,
    width: number,
    height: number,
    key: string,
    repeat: Repeat,
    alphaTest = 0.3,
  ): Mesh {
    const map = this.texture(key, repeat) ?? null;
    // From afar the threads become a veil; single ones would come and go. The figures behind are there already.
    if (map) Object.assign(map, { generateMipmaps: true, minFilter: LinearMipmapLinearFilter, anisotropy: 4 });
    const isVeil = alphaTest > 0;
    const material = new MeshBasicMaterial({ map, side: DoubleSide, transparent: isVeil, depthWrite: !isVeil });
    const net = new Mesh(new PlaneGeometry(width, height), material);
    if (isVeil) net.renderOrder = 2.5;
    net.rotation.y = Math.PI / 2;
    net.position.set(x, y, z);
    this.root.add(net);
    return net;
  }

  /** A picture that always faces the camera, as of a racket. */
  billboard(key: string, width: number, height: number, alphaTest = 0.4): Sprite {
    const sprite = new Sprite(new SpriteMaterial({ map: this.texture(key) ?? null, alphaTest }));
    sprite.scale.set(width, height, 1);
    sprite.renderOrder = 3;
    this.root.add(sprite);
    return sprite;
  }

  /** Puts up what was collected. */
  finish(): void {
    this.addMerged(
      this.marks,
      new MeshBasicMaterial({ vertexColors: true, transparent: true, depthWrite: false }),
    ).renderOrder = 1;
    this.addMerged(this.blocks, toonMaterial({ vertexColors: true })).castShadow = true;
  }

  private addMerged(parts: BufferGeometry[], material: Material): Mesh {
    const mesh = new Mesh(parts.length > 0 ? mergeGeometries(parts) : undefined, material);
    for (const part of parts) part.dispose();
    if (parts.length > 0) this.root.add(mesh);
    parts.length = 0;
    return mesh;
  }

  dispose(): void {
    this.root.removeFromParent();
    releaseTree(this.root);
  }
}

function painted(shape: BufferGeometry, color: ColorRepresentation, opacity: number): BufferGeometry {
  const { b, g, r } = new Color(color);
  const colors = Array.from({ length: shape.getAttribute('position').count }, () => [r, g, b, opacity]);
  return shape.setAttribute('color', new Float32BufferAttribute(colors.flat(), 4));
}
