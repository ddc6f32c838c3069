// The farm's entry: called once by the engine, it owns the page from then on.
import { gameConfig } from '../base/config';
import { onLanguageChange, translate } from '../base/language';
import type { RunFarm } from '../module';
import { addMeadow } from './core/meadow';
import { createStage } from './core/stage';
import './farm.css';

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
  const farmer = addMeadow(scene);
  sunLight.position.set(-8, 16, 10);
  camera.position.set(0, 2.9, 7.2);
  camera.lookAt(0, 1.3, 0);

  // Not before the engine has opened its title beneath, which tells the platform that nobody plays.
  requestAnimationFrame(() => hooks.gameplay(true));
  renderer.render(scene, camera);
  performance.mark('first-frame');
  renderer.setAnimationLoop(time => {
    farmer.scale.y = 1 + Math.sin(time / 500) * 0.015;
    renderer.render(scene, camera);
  });
};
