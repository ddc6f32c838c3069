// Rocks, fog and arrows on a board of the chess adventure.
import {
  ConeGeometry,
  CylinderGeometry,
  DodecahedronGeometry,
  Group,
  InstancedMesh,
  Matrix4,
  Mesh,
  MeshBasicMaterial,
  MeshStandardMaterial,
  PlaneGeometry,
  type Vector3,
} from 'three';

/** The rock on a square. No two lie alike. */
export function rockMesh({ x, y, z }: Vector3, square: number): Mesh {
  const rock = new Mesh(
    new DodecahedronGeometry(0.38),
    new MeshStandardMaterial({ color: '#8d8a84', flatShading: true, roughness: 1 }),
  );
  rock.scale.y = 0.75;
  rock.position.set(x, y + 0.25, z);
  rock.rotation.set(0.7 * square, 1.3 * square, 0);
  return rock;
}

/** A dark tile on each of these places. */
export function fogTiles(places: readonly Vector3[]): InstancedMesh {
  const look = new MeshBasicMaterial({ color: '#0b0714', opacity: 0.86, transparent: true, depthWrite: false });
  const tile = new PlaneGeometry(1, 1).rotateX(-Math.PI / 2);
  const tiles = new InstancedMesh(tile, look, places.length);
  for (const [i, { x, y, z }] of places.entries()) tiles.setMatrixAt(i, new Matrix4().setPosition(x, y + 0.03, z));
  tiles.renderOrder = 1;
  return tiles;
}

/** An arrow that points along its z axis, drawn over everything. */
export function arrowFigure(): Group {
  const part = (shape: CylinderGeometry, z: number, color: string, order: number): Mesh => {
    const look = new MeshBasicMaterial({ color, depthTest: false, transparent: true });
    const mesh = new Mesh(shape.rotateX(Math.PI / 2).translate(0, 0, z), look);
    mesh.renderOrder = order;
    return mesh;
  };
  return new Group().add(
    part(new CylinderGeometry(0.07, 0.07, 0.74, 6), 0, '#2b1a12', 5),
    part(new ConeGeometry(0.17, 0.34, 6), 0.42, '#2b1a12', 5),
    part(new CylinderGeometry(0.035, 0.035, 0.66, 6), 0, '#fff3d6', 6),
    part(new ConeGeometry(0.11, 0.24, 6), 0.42, '#ff6b4a', 6),
    part(new CylinderGeometry(0.09, 0.04, 0.16, 4), -0.3, '#ff6b4a', 6),
  );
}
