import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { Door, Well } from '../entities/createEntity';
import type { CarriedRecord, ComponentRecord, EntityDef, LevelDef } from '../level/definition';
import { closeEngine, engine, enterLevel, frameTime, openEngine, play, press, soon, toasts } from '../run/testEngine';
import { wellName } from './places';
import { ruleAction } from './ruleActions';
import { onDefeat } from './ruleHost';

vi.mock('../base/artFiles', async () => (await import('../run/testEngine')).blankArt('icon_player', 'portal_frame'));

vi.mock(import('../level/campaign'), async original =>
  (await import('../run/testEngine')).ownCampaign(await original(), { gruta: { name: 'A gruta' } }),
);

beforeAll(openEngine);
afterEach(() => {
  vi.useRealTimers();
});
afterAll(closeEngine);

/** Starts play on a field of grass from −9 to 9, with the player in its middle. */
function enter({ blocks = [], components = [], ...level }: Partial<LevelDef>): void {
  enterLevel({
    blocks: [{ type: 'grass', from: [-9, 0, -2], to: [9, 0, 2] }, ...blocks],
    components: [{ type: 'health', max: 3 }, ...components],
    ...level,
  });
  play(0.05);
}

const shown = (part: string): string => engine.ui.el.querySelector(`${part}:not(.hidden)`)?.textContent ?? '';
const thing = (x: number, fields: Partial<EntityDef>): EntityDef => ({ type: 'thing', pos: [x, 1, 0], ...fields });
const message = (text: string): CarriedRecord => ({ type: 'message', text });

test('what lies in the way is taken, hurts, comes back and ends the level', () => {
  const coin = { type: 'collect', item: 'moeda', itemN: 2, score: 5, time: 3, hp: 1, respawn: 1 };
  enter({
    items: [{ id: 'moeda', name: 'Moeda', hud: 'auto' }],
    components: [{ type: 'score' }],
    entities: [
      thing(2, { components: [{ type: 'hurt', damage: 2 }] }),
      thing(-2, { components: [coin] }),
      thing(-6, { components: [{ type: 'win' }] }),
    ],
  });
  play(0.35, 'ArrowRight');
  expect(engine.hp).toBe(1);
  expect(shown('.stats-hud')).not.toContain('◆');
  while (engine.rules.count('moeda') === 0) play(frameTime, 'ArrowLeft');
  expect(engine).toMatchObject({ hp: 2, eng: { score: 5, time: 3 } });
  expect(shown('.stats-hud')).toMatch(/◆\s*2/);
  play(0.9);
  expect(engine.rules.count('moeda')).toBe(2);
  play(0.2);
  expect(engine.rules.count('moeda')).toBe(4);
  play(1, 'ArrowLeft');
  expect(engine.state).toBe('complete');
});

test('a villager trades at the end of the talk, opens the way and leaves', () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const trade = {
    need: 'moeda',
    needN: 2,
    give: 'chave',
    missLines: ['Traga 2 moedas, você tem {moeda}.'],
    okLines: ['Obrigada!', 'Aqui está.'],
    opens: 'portão',
    leave: true,
  };
  enter({
    items: [
      { id: 'moeda', start: 1 },
      { id: 'chave', name: 'Chave' },
    ],
    blocks: [{ type: 'wood', at: [5, 1, 0], group: 'portão' }],
    entities: [{ type: 'npc', pos: [1, 1, 0], name: 'Rosa', tag: 'rosa', lines: ['Oi!'], trade }],
    rules: [
      {
        when: { type: 'talk', target: 'rosa' },
        if: [{ var: 'chave', op: '==', value: 1 }],
        do: [message('Vá ao portão')],
      },
    ],
  });
  const [npc] = engine.entities;
  press('KeyF');
  expect(shown('.dialog')).toContain('Traga 2 moedas, você tem 1.');
  press('KeyF');
  expect([shown('.dialog'), toasts()]).toEqual(['', []]);
  // One press too many.
  press('KeyF');
  expect(shown('.dialog')).toBe('');

  engine.rules.add('moeda', 1);
  play(0.7);
  press('KeyF');
  const { time } = engine.stats;
  play(0.2, 'ArrowRight');
  expect([engine.stats.time, engine.player.x]).toEqual([time, 0]);
  press('Enter');
  expect(shown('.dialog')).toContain('Aqui está.');
  expect(engine.rules.count('moeda')).toBe(2);
  press('Space');
  expect([engine.rules.count('moeda'), engine.rules.count('chave')]).toEqual([0, 1]);
  expect(toasts()).toEqual(['+1 Chave', 'Vá ao portão']);
  expect([engine.world.solid3(5, 1, 0), npc?.alive]).toEqual([false, true]);
  vi.advanceTimersByTime(400);
  expect(npc?.alive).toBe(false);
});

test.each([
  [undefined, 1, ['Oi!']],
  [false, 2, ['Toma!']],
])('a trade with "once" %s is made %i times in two talks', (once, times, lastLines) => {
  const trade = { give: 'flor', once, okLines: ['Toma!'] };
  enter({ entities: [{ type: 'npc', pos: [1, 1, 0], lines: ['Oi!'], trade }] });
  press('KeyF');
  press('KeyF');
  play(0.7);
  press('KeyF');
  expect(engine.dialog?.lines).toEqual(lastLines);
  press('KeyF');
  expect(engine.rules.count('flor')).toBe(times);
});

test.each([
  ['gruta', 'Entre!'],
  ['nada', 'Ainda não…'],
])('who stands at the door to "%s" says "%s"', (waitsFor, text) => {
  enter({ entities: [{ type: 'npc', pos: [1, 1, 0], waitsFor, lines: ['Entre!'], waiting: ['Ainda não…'] }] });
  press('KeyF');
  expect(engine.dialog?.lines).toEqual([text]);
});

test('a level begins by its own rules, and says one thing after the other before it ends', () => {
  const say = (text: string): CarriedRecord => ({ type: 'say', text, name: 'Voz' });
  const deeds = [say('Um\n\nDois'), say('Três'), message('Começou'), { type: 'win' }];
  enter({ rules: [{ when: { type: 'start' }, do: deeds }] });
  const heard: string[] = [];
  while (engine.dialog && engine.state === 'playing') {
    heard.push(shown('.dialog p'));
    press('KeyF');
  }
  expect(heard).toEqual(['Um', 'Dois', 'Três']);
  expect([toasts(), engine.state]).toEqual([['Começou'], 'complete']);
});

test('a button of the level works by touch and by key, but not while somebody speaks', () => {
  enter({
    buttons: [{ id: 'sino', key: 'KeyX', label: 'Sino' }],
    rules: [
      { when: { type: 'button', target: 'sino' }, do: [{ type: 'score', n: 3 }] },
      { when: { type: 'change' }, if: [{ var: '$pontos', op: '>=', value: 6 }], do: [{ type: 'say', text: 'Chega!' }] },
    ],
  });
  const button = engine.ui.el.querySelector('.hud-btn');
  const tap = (): unknown => button?.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true, button: 0 }));
  press('KeyX');
  expect(engine.eng.score).toBe(3);
  tap();
  expect([engine.eng.score, engine.dialog?.lines]).toEqual([6, ['Chega!']]);
  tap();
  expect(engine.eng.score).toBe(6);
});

test('things with one tag are one thing to touch, until the player has left them all', () => {
  enter({
    entities: [thing(2, { tag: 'pedra' }), thing(3, { tag: 'pedra' })],
    rules: [{ when: { type: 'touch', target: 'pedra' }, do: [{ type: 'score' }] }],
  });
  play(0.6, 'ArrowRight');
  expect([engine.player.x > 2.5, engine.eng.score]).toEqual([true, 1]);
  play(0.5, 'ArrowRight');
  play(0.8, 'ArrowLeft');
  expect(engine.eng.score).toBe(2);
});

test('rules change the world', () => {
  enter({
    items: [{ id: 'moeda', start: 4 }],
    blocks: [
      { type: 'wood', at: [5, 1, 0], group: 'ponte', hidden: true },
      { type: 'wood', at: [6, 1, 0], group: 'ponte' },
    ],
    entities: [thing(4, { tag: 'alvo', hidden: true })],
  });
  const [target] = engine.entities;
  const act = (type: string, fields: CarriedRecord = {}): void => ruleAction(engine, { type, ...fields });
  const bridge = (): boolean[] => [engine.world.solid3(5, 1, 0), engine.world.solid3(6, 1, 0)];
  expect(target?.alive).toBe(false);
  act('show', { target: 'alvo' });
  expect(target?.alive).toBe(true);
  act('blocks', { group: 'ponte' });
  expect(bridge()).toEqual([true, true]);
  act('blocks', { group: 'ponte' });
  expect(bridge()).toEqual([false, false]);
  act('power', { mechanic: 'spells' });
  expect([engine.eng.mana, toasts()]).toEqual([100, ['Novo poder: Magias!']]);
  act('mana', { n: -30 });
  act('power', { mechanic: 'spells' });
  expect([engine.eng.mana, toasts().length]).toEqual([70, 1]);
  act('unpower', { mechanic: 'spells' });
  expect(engine.has('spells')).toBe(false);
  act('message', { text: '{moeda} moedas' });
  expect(toasts().at(-1)).toBe('4 moedas');
  act('teleport', { target: 'alvo' });
  expect(engine.player.x).toBe(4);
  act('lose');
  expect(engine).toMatchObject({ hp: 0, state: 'dying' });
});

test('the defeated leave what they carried, and are known by tag and kind', () => {
  enter({
    items: [{ id: 'moeda', name: 'Moeda' }],
    entities: [thing(8, { kind: 'slime', drops: { moeda: 2 } })],
    rules: [
      {
        when: { type: 'defeat', target: 'slime' },
        if: [{ var: '$inimigos', op: '==', value: 1 }],
        do: [message('Um!')],
      },
    ],
  });
  for (const entity of engine.entities) onDefeat(engine, entity);
  expect(engine.rules.count('moeda')).toBe(2);
  expect(toasts()).toEqual(['+2 Moeda', 'Um!']);
});

test('a well is a place to come back to, and a door leads to its level if there is one', async () => {
  enter({
    regions: [{ from: [-9, 0, -2], to: [2, 3, 2], name: 'Vila' }],
    entities: [
      { type: 'well', pos: [0, 1, 0] },
      { type: 'door', pos: [-3, 1, 0], level: 'nada' },
      { type: 'door', pos: [4, 1, 0], level: 'gruta' },
    ],
  });
  const prompt = (): string | null | undefined => engine.ui.el.querySelector('.prompt')?.textContent;
  engine.hp = 1;
  play(0.1);
  expect(prompt()).toBe('Checkpoint F');
  press('KeyF');
  play(0.1);
  expect(prompt()).toBe('Checkpoint · beber água F');
  expect(engine).toMatchObject({ hp: 3, checkpoint: { pos: [0, 1, 2], view: 0 } });
  const [well] = engine.entities;
  expect(well instanceof Well && wellName(engine, well)).toBe('Vila · Poço');
  expect(engine.entities.map(entity => entity instanceof Door && entity.open)).toEqual([false, false, true]);
  play(0.6, 'ArrowLeft');
  expect([engine.player.x < -2.5, engine.state]).toEqual([true, 'playing']);
  play(1.5, 'ArrowRight');
  await soon(() => expect(engine.def.id).toBe('gruta'));
  expect(engine.state).toBe('playing');
});

test('a level loads and plays whatever its file holds', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const odd = { rules: 5, items: [null], buttons: 'x', scene3d: { spawnPoints: [3] } } as unknown as Partial<LevelDef>;
  const [hollow, collect] = [[null], [{ type: 'collect', item: 3 }]] as unknown as ComponentRecord[][];
  enter({
    ...odd,
    components: [{ type: 'spawner' }],
    entities: [thing(0, { components: hollow }), thing(0, { components: collect }), { type: 'door', pos: [0, 1, 0] }],
  });
  expect([engine.state, engine.eng.score]).toEqual(['playing', 1]);
  warn.mockRestore();
});
