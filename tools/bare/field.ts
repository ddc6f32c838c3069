// The yardstick of the farm's frames: a field of equal boxes that fills the view, as many as make `?triangles=`, drawn at once;
// or `?boxes=`, drawn one by one.
import {
  BoxGeometry,
  DirectionalLight,
  InstancedMesh,
  Matrix4,
  Mesh,
  MeshLambertMaterial,
  PerspectiveCamera,
  Scene,
  WebGLRenderer,
} from 'three';

const trianglesOfBox = 12;
const fieldSize = 60;

const renderer = new WebGLRenderer({ antialias: true });
renderer.setSize(innerWidth, innerHeight);
document.body.append(renderer.domElement);

const camera = new PerspectiveCamera(42, innerWidth / innerHeight, 0.1, 200);
camera.position.set(2, 15, 13);
camera.lookAt(0, 0, 0);

const wanted = new URLSearchParams(location.search);
const single = Number(wanted.get('boxes'));
const count = single || Math.ceil(Number(wanted.get('triangles')) / trianglesOfBox);
const side = Math.ceil(Math.sqrt(count));
const step = fieldSize / side;
const boxes = new InstancedMesh(new BoxGeometry(step, 1, step), new MeshLambertMaterial({ color: '#7ab850' }), count);
const place = new Matrix4();
for (let i = 0; i < count; i++) {
  const column = i % side;
  const row = Math.floor(i / side);
  // Uneven, so that their sides are seen too.
  boxes.setMatrixAt(
    i,
    place.setPosition((column - side / 2) * step, ((column + row) % 2) / 2 - 1, (row - side / 2) * step),
  );
}
const scene = new Scene();
scene.add(new DirectionalLight());
if (single) {
  for (let i = 0; i < count; i++) {
    const box = new Mesh(boxes.geometry.clone(), boxes.material);
    boxes.getMatrixAt(i, place);
    box.position.setFromMatrixPosition(place);
    scene.add(box);
  }
} else scene.add(boxes);

renderer.setAnimationLoop(() => renderer.render(scene, camera));
// The same handles that the farm gives.
Object.assign(window, { __ready: true, __dbg: { renderer } });
