// What only the picture's own files remember from one frame to the next.
import { type Camera, Group, Vector3 } from 'three';
import { UnderseaLife } from '../load/undersea';
import { CollisionDebugOverlay } from './collisionOverlay';
import { FollowCamera } from './followCamera';
import type { FrameView } from './frameCamera';
import { GlowLights } from './glowLights';
import { GraphicsButton } from './graphicsButton';
import { LastPicture } from './lastPicture';
import { LevelMinimap } from './levelMinimap';
import { StaminaBar } from './staminaBar';
import { SwimDash } from './swimDash';
import { TitleArt } from './titleArt';

/** How a frame comes to the screen. Each way sizes the canvas for itself. */
export type DrawingWay = 'pixels' | 'direct' | 'post';

export class PictureState {
  /** How the frame on the screen looks at the level. */
  readonly view: FrameView;
  /** The container's size in pixels of the page, and for whom the canvas has been sized. */
  width = 1;
  height = 1;
  sizedFor: DrawingWay = 'pixels';
  /** The height over which the mist lies; it follows the player slowly. */
  atmoGround = 0;

  /** Carries a module's camera, and shakes with it. */
  readonly stand = new Group();
  readonly debugGrid = new CollisionDebugOverlay();
  readonly follow = new FollowCamera();
  readonly glow = new GlowLights();
  readonly graphics = new GraphicsButton();
  readonly last = new LastPicture();
  readonly minimap = new LevelMinimap();
  readonly stamina = new StaminaBar();
  readonly swimDash = new SwimDash();
  readonly titleArt = new TitleArt();
  readonly undersea = new UnderseaLife();

  constructor(camera: Camera) {
    this.view = { camera, target: new Vector3(), width: 0, skyCamera: undefined, distance: 0 };
  }
}
