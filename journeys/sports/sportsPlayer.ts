// Plays the sports as people do: with keys and mouse, with fingers on a phone, or two at one keyboard.
import type { BrowserContextOptions, CDPSession, Page } from 'playwright-core';
import { type SportId, sportsTable } from '../../src/engine/sports/data/sportsTable';
import { pageScript } from '../pageScript';
import { phone, type Site, type Visit } from '../visit';
import type { Finger, Grip, Hands, Moment, Seen } from './inPage';

const desktop: BrowserContextOptions = { viewport: { width: 1280, height: 720 } };

/** Seconds of play that no match needs. */
const longestMatch = 900;

/** Milliseconds after which nothing comes any more, however busy the machine is. */
const patience = 120_000;

const nothing: Grip = { codes: [], fingers: [] };

let script: Promise<string> | undefined;

export class SportsPlayer {
  private held = nothing;

  private constructor(
    private readonly visit: Visit,
    readonly hands: Hands,
    private readonly touch: CDPSession,
  ) {}

  /** Comes to the sport's first screen. */
  static async open(site: Site, hands: Hands, sport: SportId): Promise<SportsPlayer> {
    script ??= pageScript('journeys/sports/inPage.ts');
    const content = await script;
    const device = hands === 'touch' ? phone : desktop;
    const query = `?shots&nosplash&lang=pt&level=${sportsTable[sport].level}`;
    const visit = await site.open(query, device, undefined, page => page.context().addInitScript({ content }));
    return SportsPlayer.at(visit, hands);
  }

  private static async at(visit: Visit, hands: Hands): Promise<SportsPlayer> {
    const { page } = visit;
    const player = new SportsPlayer(visit, hands, await page.context().newCDPSession(page));
    await player.arrive();
    return player;
  }

  get page(): Page {
    return this.visit.page;
  }

  /** What the page wrote that it should not have had to. */
  get complaints(): string[] {
    return this.visit.complaints.filter(text => !text.startsWith('[admob]'));
  }

  close(): Promise<void> {
    return this.visit.close();
  }

  /** The same player opens the same page in another tab. */
  async openTab(): Promise<SportsPlayer> {
    const page = await this.page.context().newPage();
    await page.goto(this.page.url());
    return SportsPlayer.at({ page, complaints: [], close: () => page.close() }, this.hands);
  }

  async reload(): Promise<void> {
    await this.page.reload();
    await this.arrive();
  }

  private async arrive(): Promise<void> {
    await this.page.waitForFunction(() => '__game' in window);
    await this.page.evaluate(() => window.sportsPlayer.takeTime());
    this.held = nothing;
  }

  pass(seconds: number): Promise<void> {
    return this.page.evaluate(seconds => window.sportsPlayer.pass(seconds), seconds);
  }

  /** Lets time pass until there is an answer. */
  private async wait<Answer>(what: string, ask: () => Promise<Answer>): Promise<NonNullable<Answer>> {
    const end = Date.now() + patience;
    for (;;) {
      const answer = await ask();
      if (answer) return answer;
      if (Date.now() > end) throw new Error(`the player waits in vain for ${what}`);
      await this.pass(0.1);
    }
  }

  // The screens.

  /** What is written there, as soon as it shows. */
  async read(selector: string): Promise<string> {
    await this.wait(selector, () => this.page.isVisible(selector));
    return this.page.innerText(selector);
  }

  /** Presses what shows, one after the other. */
  async press(...selectors: readonly string[]): Promise<void> {
    for (const selector of selectors) {
      await this.wait(selector, () => this.page.isVisible(selector));
      if (this.hands === 'touch') await this.page.tap(selector);
      else await this.page.click(selector);
      await this.pass(0.1);
    }
  }

  // The match.

  /** Plays on until the moment comes. */
  async play(moment: Moment): Promise<void> {
    const { hands } = this;
    for (let left = longestMatch; left > 0; ) {
      const wish = { hands, moment, left };
      const { grip, isSo, seconds } = await this.page.evaluate(
        ({ hands, moment, left }) => window.sportsPlayer.watch(hands, moment, left),
        wish,
      );
      left -= seconds;
      await this.hold(grip);
      if (isSo) return;
    }
    throw new Error(`nothing leads to the moment: ${moment}\n${JSON.stringify(await this.see())}`);
  }

  /** The match that runs, as soon as one does. */
  see(): Promise<Seen> {
    return this.wait('a match', () => this.page.evaluate(() => window.sportsPlayer.see()));
  }

  /** As if he had played well until now: one more point wins the match. */
  lead(): Promise<void> {
    return this.page.evaluate(() => window.sportsPlayer.lead());
  }

  /** Turns the phone. */
  async turn(): Promise<void> {
    const { height = 0, width = 0 } = this.page.viewportSize() ?? {};
    await this.page.setViewportSize({ width: height, height: width });
    const hasTurned = (width: number): boolean => document.querySelector('canvas')?.clientWidth === width;
    await this.wait('the picture to turn', () => this.page.evaluate(hasTurned, height));
  }

  /** Lets go of all that isn't held any more, and takes what is. */
  async hold({ codes, fingers }: Grip): Promise<void> {
    const { keyboard } = this.page;
    const { held } = this;
    this.held = { codes, fingers };
    for (const code of held.codes) if (!codes.includes(code)) await keyboard.up(code);
    for (const code of codes) if (!held.codes.includes(code)) await keyboard.down(code);
    for (const finger of held.fingers) {
      if (!fingers.some(({ name }) => name === finger.name)) await this.point('touchEnd', finger);
    }
    for (const finger of fingers) {
      const before = held.fingers.find(({ name }) => name === finger.name);
      if (!before) await this.point('touchStart', finger);
      else if (before.x !== finger.x || before.y !== finger.y) await this.point('touchMove', finger);
    }
  }

  private async point(type: 'touchStart' | 'touchMove' | 'touchEnd', { name, x, y }: Finger): Promise<void> {
    const id = ['stick', 'hit', 'jump'].indexOf(name);
    await this.touch.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x, y, id }] });
  }
}
