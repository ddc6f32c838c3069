// The weather of a level or of one of its regions, with its thunder.
import type { WeatherDef } from '../../level/definition';
import { Weather } from '../../scene/weather';
import type { Engine } from '../engine';

/** How strongly a stroke of lightning shakes the camera. */
const thunderShake = 0.12;

/** Adds a weather to the level, with the thunder of its lightning. */
export function addWeather(engine: Engine, def: WeatherDef | undefined): Weather {
  const weather = new Weather(def);
  weather.onLightning = () => {
    engine.sfx.play('thunder');
    engine.shake = Math.max(engine.shake, thunderShake);
  };
  engine.levelRoot.add(weather.root);
  return weather;
}
