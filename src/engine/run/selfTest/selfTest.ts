// What a page opened for tests has beside the game: the engine's own tests of its levels. Nobody else downloads this.
import { translate } from '../../base/language';
import { campaignLevels } from '../../level/campaign';
import type { LevelDef } from '../../level/definition';
import type { Engine } from '../engine';
import { type CombatResult, combatTest } from './combatTest';
import { type LookTest, lookTest } from './lookTest';
import { type SimSnapshot, sim } from './simulation';
import { createTestDriver, type RouteResult, restartForTest, runInfo } from './testDriver';

export { createTestDriver };

/** What the engine can do beside playing, once this code has come. */
export interface SelfTest {
  sim(seconds: number, held?: readonly string[], pressed?: readonly string[]): SimSnapshot;
  restartForTest(): void;
  runInfo(): { stars: string; percent: number };
  readonly currentLevel: LevelDef;
  readonly currentLevelId: string;
  readonly campaignLength: number;
  autotest(): RouteResult;
  combatTest(): CombatResult[];
  lookTest(look: LookTest): void;
}

/** Gives the engine its tests. */
export function installSelfTest(engine: Engine): Engine & SelfTest {
  const tests: SelfTest = {
    sim: (seconds, held, pressed) => sim(engine, seconds, held, pressed),
    restartForTest: () => restartForTest(engine),
    runInfo: () => runInfo(engine),
    get currentLevel() {
      return engine.def;
    },
    get currentLevelId() {
      return engine.def.id;
    },
    campaignLength: campaignLevels.length,
    autotest: () => autotest(engine),
    combatTest: () => combatTest(engine),
    lookTest: look => lookTest(engine, look),
  };
  return Object.defineProperties(engine, Object.getOwnPropertyDescriptors(tests)) as Engine & SelfTest;
}

/** Plays the level's test route, and tells the console, the screen and the page that opened this one how it went. */
export function autotest(engine: Engine): RouteResult {
  const result = createTestDriver(engine).run();
  const { id, log, ok } = result;
  console.info([`[autotest] ${id}: ${ok ? 'OK' : 'FALHOU'}`, ...log].join('\n'));
  if (ok) engine.ui.toast(translate('Teste automático: OK ✔'), '#7fff7f');
  else engine.ui.toast(translate('Teste automático: FALHOU ✘'), '#ff6b6b');
  const listener: Window | null = window.parent === window ? window.opener : window.parent;
  listener?.postMessage({ type: 'autotest', result }, '*');
  return result;
}
