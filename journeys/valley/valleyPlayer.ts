// A player in front of the valley's page: he plays from moment to moment, and comes back after any interruption.
import type { BrowserContextOptions, Page } from 'playwright-core';
import type { RpgHero } from '../../src/engine/rpg/data/heroes';
import { pageScript } from '../pageScript';
import type { Site, Visit } from '../visit';
import type { Way } from './fingers';
import type { Moment, Told } from './inPage';

/** All that he would miss. */
const belongings = [
  ...['level', 'xp', 'gold', 'belt', 'scrolls', 'equip', 'inv', 'ranks', 'add', 'statPts', 'skillPts', 'rmb'],
  ...['quests', 'dungeons', 'wps', 'kills', 'deaths', 'diff', 'ally', 'ended'],
] as const;

export class ValleyPlayer {
  readonly hangs: string[] = [];
  readonly covered: string[] = [];
  /** Of the game's time. */
  minutes = 0;

  private constructor(
    private readonly visit: Visit,
    private readonly cls: string,
    public way: Way,
  ) {}

  /** Opens the valley as a newcomer does who has followed a link to it. */
  static async open(site: Site, device: BrowserContextOptions, cls: string, way: Way): Promise<ValleyPlayer> {
    const content = await pageScript('journeys/valley/inPage.ts');
    const visit = await site.open('?shots&nosplash&lang=pt&level=vale', device, undefined, page =>
      page.addInitScript({ content }),
    );
    const player = new ValleyPlayer(visit, cls, way);
    await player.arrive();
    return player;
  }

  get page(): Page {
    return this.visit.page;
  }

  get complaints(): readonly string[] {
    return this.visit.complaints;
  }

  close(): Promise<void> {
    return this.visit.close();
  }

  /** Plays until the moment has come, and stops right then, whatever he is about. */
  async play(until: Moment): Promise<void> {
    const { cls, page, way } = this;
    const told: Told = await page.evaluate(wish => window.playValley(wish), { cls, way, until });
    this.minutes += told.minutes;
    this.hangs.push(...told.hangs);
    this.covered.push(...told.covered);
    if (told.isSo) return;
    const tale = [`the player waits in vain for ${JSON.stringify(until)}`, `last he ${told.doing}`, ...told.hangs];
    throw new Error(tale.join('\n'));
  }

  /** What the hero has and has done, as the page knows it. */
  belongings(): Promise<Partial<RpgHero>> {
    return this.page.evaluate(fields => {
      const { __game } = window as unknown as { __game: { module?: { game?: { hero?: RpgHero } } } };
      const hero = __game.module?.game?.hero;
      if (!hero) throw new Error('there is no hero');
      return JSON.parse(JSON.stringify(Object.fromEntries(fields.map(field => [field, hero[field as keyof RpgHero]]))));
    }, belongings);
  }

  /** The page is loaded anew in the middle of it all, and he goes on with his hero. */
  async reload(): Promise<void> {
    await this.page.reload();
    await this.arrive();
    await this.play('here');
  }

  private async arrive(): Promise<void> {
    await this.page.waitForFunction(() => '__game' in window);
  }
}
