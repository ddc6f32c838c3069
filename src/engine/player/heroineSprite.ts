// Tiri, the pixel heroine: a flat picture that faces the camera and changes with her pose, colour power and tool.
import {
  Color,
  GreaterDepth,
  Group,
  Mesh,
  type MeshBasicMaterial,
  PlaneGeometry,
  SRGBColorSpace,
  Vector3,
} from 'three';
import { artImage, artPixels, artTexture, hasArt, pictureMaterial } from '../base/art';
import { pixelsPerUnit } from '../base/common';
import { markShared } from '../base/shared';
import type { ColorPower } from '../level/definition';
import type { PlayerPose } from './playerBody';

const walkFrames = ['w1', 'w2', 'w3', 'w4', 'w5', 'w6'] as const;

/** Of the jumps, `j1` rises fast, `j2` is the top of the arc and `j3` falls fast; `a1` and `a2` are a blow with a tool. */
type HeroineFrame = 'idle' | (typeof walkFrames)[number] | 'j1' | 'j2' | 'j3' | 'wall' | 'a1' | 'a2';

export interface HeroineState {
  readonly pose: PlayerPose;
  readonly facing: -1 | 1;
  /** Along the ground. */
  readonly speed: number;
  readonly vy: number;
  /** Seconds for which nothing can hurt her. */
  readonly invuln: number;
  readonly camYaw: number;
}

/** One of the points into which a figure bursts. */
export interface ShatterPoint {
  readonly pos: Vector3;
  readonly color: Color;
}

const attackSeconds = 0.22;
/** With this much of a blow left, the tool comes down. */
const strikeAt = 0.13;
const flashSeconds = 0.45;
/** Vertical speed from which a jump shows as fast. */
const fastJump = 4;
const drawOrder = { hidden: 10, ghost: 11, overAll: 100 };

const quad = markShared(new PlaneGeometry(1, 1));

export class HeroineSprite {
  readonly root = new Group();
  readonly mesh: Mesh;
  /** What walls hide of her, as a pale shape. */
  readonly ghost: Mesh;
  /** The half height of the body that she stands for: her feet are that far below the root. */
  readonly halfH: number;
  dead = false;
  private readonly material = pictureMaterial({ fog: false, depthWrite: false });
  private readonly ghostMaterial = silhouetteMaterial();
  private color: ColorPower | 'basic' = 'basic';
  private tool: string | undefined;
  private frame: HeroineFrame = 'idle';
  /** The picture that shows; nothing in a build without any that would do. */
  private picture: string | undefined;
  private t = 0;
  /** Seconds left of the red flash, and of a blow. */
  private flash = 0;
  private atkT = 0;

  constructor(halfH: number) {
    this.halfH = halfH;
    this.mesh = new Mesh(quad, this.material);
    this.mesh.castShadow = true;
    this.ghost = new Mesh(quad, this.ghostMaterial);
    this.ghost.renderOrder = drawOrder.ghost;
    this.mesh.add(this.ghost);
    this.root.add(this.mesh);
    this.setOcclusion(false);
    this.setFrame('idle', true);
  }

  /** Shows the picture of a frame; `force` picks it anew for the same frame. */
  setFrame(frame: HeroineFrame, force = false): void {
    if (frame === this.frame && !force) return;
    this.frame = frame;
    this.picture = findPicture(frame, this.color, this.tool);
    this.mesh.visible = this.picture !== undefined;
    if (this.picture === undefined) return;
    this.material.map = this.ghostMaterial.map = artTexture(this.picture);
    const { width, height } = artImage(this.picture);
    this.mesh.scale.set((Math.sign(this.mesh.scale.x) * width) / pixelsPerUnit, height / pixelsPerUnit, 1);
    this.mesh.position.y = height / pixelsPerUnit / 2 - this.halfH;
  }

  /** The tool in her hand: `stick`, `sword1` to `sword3`, `broom` or `water`. */
  setTool(tool?: string): void {
    if (tool === this.tool) return;
    this.tool = tool;
    this.setFrame(this.frame, true);
  }

  setColor(color?: ColorPower): void {
    this.color = color ?? 'basic';
    this.setFrame(this.frame, true);
  }

  /** Strikes a blow; it shows with a tool only. */
  attack(): void {
    this.atkT = attackSeconds;
  }

  /** On, walls hide her and her ghost shows through them; off, she is drawn over everything. */
  setOcclusion(on: boolean): void {
    this.material.depthTest = on;
    this.mesh.renderOrder = on ? drawOrder.hidden : drawOrder.overAll;
    this.ghost.visible = on;
  }

  hurtFlash(): void {
    this.flash = flashSeconds;
  }

  /** Alive, shown, whole and upright again. */
  reset(): void {
    this.dead = false;
    this.root.visible = true;
    this.root.scale.setScalar(1);
    this.root.rotation.z = 0;
  }

  /** The pixels of her picture, where they are in the world; `step` is the distance from one to the next. */
  shatterPoints(step = 2): ShatterPoint[] {
    const points: ShatterPoint[] = [];
    if (this.picture === undefined) return points;
    const { data, width, height } = artPixels(this.picture);
    this.mesh.updateWorldMatrix(true, false);
    for (let row = 0; row < height; row += step) {
      for (let column = 0; column < width; column += step) {
        const [red = 0, green = 0, blue = 0, alpha = 0] = data.subarray(4 * (row * width + column));
        if (alpha < 128) continue;
        points.push({
          pos: this.mesh.localToWorld(new Vector3(column / width - 0.5, 0.5 - row / height, 0)),
          color: new Color().setRGB(red / 255, green / 255, blue / 255, SRGBColorSpace),
        });
      }
    }
    return points;
  }

  update(dt: number, state: HeroineState): void {
    this.t += dt;
    this.root.rotation.y = state.camYaw;
    if (this.dead) {
      this.root.visible = false;
      return;
    }
    this.setFrame(this.blowFrame(dt) ?? this.poseFrame(state));
    // She looks away from the wall that she slides down.
    const side = state.pose === 'wall' ? -state.facing : state.facing;
    this.mesh.scale.x = Math.abs(this.mesh.scale.x) * side;

    this.flash = Math.max(0, this.flash - dt);
    const paleness = 1 - 1.6 * this.flash;
    this.material.color.setRGB(1, paleness, paleness);
    const blinks = state.invuln > 0 && Math.floor(12 * state.invuln) % 2 !== 0;
    this.mesh.visible = this.picture !== undefined && !blinks;
  }

  private blowFrame(dt: number): HeroineFrame | undefined {
    if (this.atkT <= 0) return undefined;
    this.atkT -= dt;
    if (this.tool === undefined) return undefined;
    return this.atkT > strikeAt ? 'a1' : 'a2';
  }

  private poseFrame({ pose, speed, vy }: HeroineState): HeroineFrame {
    switch (pose) {
      case 'run':
        return walkFrames[Math.floor(this.t * (7 + 1.4 * speed)) % walkFrames.length] ?? 'w1';
      case 'jump':
        return vy > fastJump ? 'j1' : 'j2';
      case 'fall':
        return vy < -fastJump ? 'j3' : 'j2';
      case 'hurt':
        return 'j2';
      default:
        return pose;
    }
  }
}

/** The picture for a frame, or the nearest thing to it that the build has. */
function findPicture(frame: HeroineFrame, color: string, tool: string | undefined): string | undefined {
  const plain = frame === 'a1' || frame === 'a2' ? 'idle' : frame;
  const keys = [`tiri_${color}_${plain}`, `tiri_basic_${plain}`, 'tiri_basic_idle', 'icon_player'];
  if (tool !== undefined) keys.unshift(`tiri_${tool}_${color}_${frame}`, `tiri_${tool}_basic_${frame}`);
  return keys.find(hasArt);
}

/** Draws a picture's shape in plain white, only where something stands before it. */
function silhouetteMaterial(): MeshBasicMaterial {
  const material = pictureMaterial({
    opacity: 0.7,
    alphaTest: 0.15,
    fog: false,
    depthFunc: GreaterDepth,
    depthWrite: false,
  });
  material.onBeforeCompile = shader => {
    shader.fragmentShader = shader.fragmentShader.replace(
      '#include <map_fragment>',
      '#include <map_fragment>\ndiffuseColor.rgb = diffuse;',
    );
  };
  return material;
}
