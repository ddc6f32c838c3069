// Figures away from the farmer are posed anew for every other picture only: their bones cost a phone more than a house does.
import { Group, type Object3D, Skeleton, SkinnedMesh } from 'three';
import { distance } from '../../core/math';
import { farmPlayer } from '../../core/player';

const near = 6;

/** How each figure is in the next picture: posed anew, or just as it was in the last. */
const poses = new WeakMap<Object3D, 'new' | 'kept'>();

/** From now on the figure is only posed while it is seen, and as often as `poseStep` says. */
export function poseInTurns(figure: Group): void {
  figure.updateMatrixWorld = force => {
    if (!figure.visible || poses.get(figure) === 'kept') return;
    poses.set(figure, 'new');
    Group.prototype.updateMatrixWorld.call(figure, force);
  };
  figure.traverse(part => {
    if (!(part instanceof SkinnedMesh)) return;
    const { skeleton } = part;
    skeleton.update = () => {
      if (poses.get(figure) !== 'kept') Skeleton.prototype.update.call(skeleton);
    };
  });
}

/**
 * The seconds by which its limbs move in this frame: none while it is hidden or keeps its pose, and those of two frames when it
 * has kept it.
 */
export function poseStep(figure: Object3D, dt: number): number {
  const pose = poses.get(figure);
  poses.delete(figure);
  if (!figure.visible) return 0;
  if (pose === 'kept') return 2 * dt;
  if (!pose || distance(figure.position, farmPlayer.o.position) < near) return dt;
  poses.set(figure, 'kept');
  return 0;
}
