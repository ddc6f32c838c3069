// The yardstick of the start-up figures: a page that only draws one cube.
import {
  BoxGeometry,
  DirectionalLight,
  Mesh,
  MeshStandardMaterial,
  PerspectiveCamera,
  Scene,
  WebGLRenderer,
} from 'three';

const renderer = new WebGLRenderer({ antialias: true });
renderer.setSize(innerWidth, innerHeight);
document.body.append(renderer.domElement);

const camera = new PerspectiveCamera(42, innerWidth / innerHeight, 0.1, 200);
camera.position.set(2, 2, 4);
camera.lookAt(0, 0, 0);
const scene = new Scene();
scene.add(new Mesh(new BoxGeometry(), new MeshStandardMaterial({ color: '#e8694a' })), new DirectionalLight());

renderer.setAnimationLoop(() => {
  renderer.render(scene, camera);
  // The mark is set once the first render call has returned, so the time up to it includes that
  // call. Later frames find the entry and add no other, so one mark stands however long the loop
  // runs.
  if (performance.getEntriesByName('first-frame').length === 0) performance.mark('first-frame');
});
