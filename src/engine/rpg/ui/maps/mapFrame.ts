// A map as the player sees the valley: what is up on it is up in the picture, whichever way the camera looks.
import { MathUtils } from 'three';
import type { WorldGrid } from '../../map/worldGrid';
import type { Spot } from '../../play/unit';

export class MapFrame {
  /** Where `goTo` has led, in pixels of the map. */
  x = 0;
  y = 0;
  private readonly yaw: number;
  private readonly across: number;
  private readonly ahead: number;
  /** The place of the world that the map's middle shows. */
  private readonly middle = { x: 0, z: 0 };

  /** `degrees` is how the camera is turned, and `scale` how large a block is on the map. */
  constructor(
    readonly context: CanvasRenderingContext2D,
    public width: number,
    public height: number,
    degrees: number,
    public scale = 1,
  ) {
    this.yaw = MathUtils.degToRad(degrees);
    this.across = Math.cos(this.yaw);
    this.ahead = Math.sin(this.yaw);
  }

  lookAt(x: number, z: number): void {
    this.middle.x = x;
    this.middle.z = z;
  }

  goTo(x: number, z: number): void {
    const [right, near] = [x - this.middle.x, z - this.middle.z];
    this.x = this.width / 2 + this.scale * (right * this.across - near * this.ahead);
    this.y = this.height / 2 + this.scale * (right * this.ahead + near * this.across);
  }

  /** What lies outside is shown at the edge, where it is nearest. */
  keepIn(border: number): void {
    this.x = Math.max(border, Math.min(this.width - border, this.x));
    this.y = Math.max(border, Math.min(this.height - border, this.y));
  }

  /** Shows all these places, with so many blocks round them, as large as there is room for, and takes no more room. */
  fit(places: readonly Readonly<Spot>[], border: number, largest: number): void {
    const { ahead, across, height, width } = this;
    const rights = places.map(({ x, z }) => x * across - z * ahead);
    const downs = places.map(({ x, z }) => x * ahead + z * across);
    const [left, right] = endsOf(rights);
    const [top, bottom] = endsOf(downs);
    const [wide, high] = [right - left + 2 * border, bottom - top + 2 * border];
    this.scale = Math.min(largest, width / wide, height / high);
    this.width = Math.round(wide * this.scale);
    this.height = Math.round(high * this.scale);
    const [middleRight, middleDown] = [(left + right) / 2, (top + bottom) / 2];
    this.lookAt(middleRight * across + middleDown * ahead, middleDown * across - middleRight * ahead);
  }

  /** The ground, a pixel of the picture for each cell. */
  drawGround(picture: CanvasImageSource, { H, W, x0, z0 }: WorldGrid, empty: string): void {
    const { context, height, middle, scale, width } = this;
    context.fillStyle = empty;
    context.fillRect(0, 0, width, height);
    context.save();
    context.translate(width / 2, height / 2);
    context.rotate(this.yaw);
    context.scale(scale, scale);
    context.imageSmoothingEnabled = false;
    // A cell's place in the world is its middle.
    context.drawImage(picture, x0 - 0.5 - middle.x, z0 - 0.5 - middle.z, W, H);
    context.restore();
  }
}

/** The least and the most; there may be thousands. */
function endsOf(numbers: readonly number[]): readonly [least: number, most: number] {
  let [least, most] = [Infinity, -Infinity];
  for (const one of numbers) {
    least = Math.min(least, one);
    most = Math.max(most, one);
  }
  return [least, most];
}
