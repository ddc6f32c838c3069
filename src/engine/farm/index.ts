// The farm's entry: called once by the engine, it owns the page from then on.
import { gameConfig } from '../base/config';
import { onLanguageChange, translate } from '../base/language';
import type { RunFarm } from '../module';
import { addMeadow } from './core/meadow';
import { createStage, setShadowReach } from './core/stage';
import './farm.css';

export { createStage, setShadowReach };

let running = false;

export const runFarm: RunFarm = async (root, _farm, hooks) => {
  if (running) return;
  running = true;
  root.id = 'farm-root';

  const name = document.createElement('h1');
  name.className = 'farm-name';
  const writeName = (): void => {
    name.textContent = translate(gameConfig.name);
  };
  writeName();
  onLanguageChange(writeName);

  const { renderer, scene, camera, sunLight } = createStage();
  root.replaceChildren(renderer.domElement, name);
  const things = addMeadow(scene);
  setShadowReach(sunLight, 14);
  sunLight.position.set(-8, 16, 10);
  // A narrow window needs more distance for the same sight.
  const away = Math.max(1, 1 / camera.aspect ** 0.5);
  camera.position.set(0, 3.4 * away, 8.4 * away);
  camera.lookAt(0, 1.4, 0);

  // Not before the engine has opened its title beneath, which tells the platform that nobody plays.
  requestAnimationFrame(() => hooks.gameplay(true));
  renderer.render(scene, camera);
  performance.mark('first-frame');
  let before = performance.now();
  renderer.setAnimationLoop(now => {
    for (const thing of things) thing.update(Math.min(0.05, (now - before) / 1000));
    before = now;
    renderer.render(scene, camera);
  });
};
