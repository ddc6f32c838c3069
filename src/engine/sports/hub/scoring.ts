// What the player sees and gets for points: words, pauses, the next serve, and in the end his results and his cup.
import { translate } from '../../base/language';
import { athleteChar } from '../data/catalog';
import { cupRecord, recordSportResult, saveCupRecord, unlockAthletes } from '../data/records';
import { countsGoals, type SportId } from '../data/sportsTable';
import { BowlingMatch } from '../play/bowlingMatch';
import { type PointResult, place } from '../play/matchScore';
import { callOf, sideColor, versusText } from './calls';
import type { SportsHubGame } from './sportsHub';

const gold = '#ffe27a';

/** Longer than any match pauses: it is over. */
const forever = 99;

/**
 * Takes a point from the running match on to the next serve or to the end. A negative side scores
 * nothing and leads to a second serve; otherwise the score is raised first, and `follow` goes by
 * the kind of result that this gives. Once the phase is 'over' or the match is gone, a call does
 * nothing.
 */
export function onPoint(game: SportsHubGame, side: number, text: string, value = 1): void {
  const { info, match, score, set, sides, stats } = game;
  if (game.phase !== 'play' || !match) return;
  if (side < 0) {
    game.banner(translate(text));
    game.snd('sp_out', 'checkpoint', { vol: 0.7 });
    // The freeze and the step get the same 1.2 seconds, and `tick` takes the same time off both,
    // steps first. So everybody is placed for the serve before play runs again.
    game.freeze = 1.2;
    game.afterPlay(1.2, () => game.serveNext(true));
    return;
  }
  if (info.rally) stats.best = Math.max(stats.best, match.rally);
  // Tested on the text before its translation, and only for the sound: 'Fora!' must be the whole
  // text, while 'Erro' and 'Dupla' may begin a longer one.
  const isLost = /^(Fora!$|Erro|Dupla)/.test(text);
  if (isLost) game.snd('sp_out', 'checkpoint');
  else game.snd('sp_point', 'checkpoint', { vol: 0.8 });
  if (sides[place(side)].humans.length > 0 || set.mode === '2p') {
    game.afterPlay(0.25, () => game.snd('sp_cheer', 'checkpoint', { vol: 0.6 }));
  }
  match.glad = side;
  // An athlete whose `dive` is still above 0 is left out, so that the cheer doesn't cut it off.
  for (const athlete of match.team(side)) if (athlete.dive <= 0) athlete.play('fight');
  // Any point in bowling ends the match: the totals of both sides are set at once instead of being
  // added up, and no serve follows.
  if (match instanceof BowlingMatch) {
    score.finish(side, match.totals());
    tellPoint(game, side, text, versusText(score.score));
    end(game, side, 1.8);
    return;
  }
  follow(game, side, text, score.add(side, value));
}

/** Tells of the point, and leads to the next serve or to the end. */
function follow(game: SportsHubGame, side: number, text: string, result: PointResult): void {
  const { info, score } = game;
  const { scoring } = info;
  const isTennis = scoring === 'tennis';
  const { kind } = result;
  // A plain tennis point is told by `callOf`. One that also wins a game, a set or the match is
  // told as 'Game!', whatever its text was.
  if (isTennis && kind === 'point') tellPoint(game, side, text, callOf(game));
  else tellPoint(game, side, isTennis ? 'Game!' : text, versusText(score.score));
  if (kind === 'match') end(game, side, countsGoals(scoring) ? 1.6 : 1.4);
  else if (kind === 'set') changeSets(game, isTennis);
  else {
    // A won game has its own pause: in tennis 2.4 seconds instead of the 1.6 after a plain point.
    const pause = pauses[kind === 'game' ? 'game' : scoring];
    game.freeze = pause;
    // Steps due in the same frame run in the order in which they were added, so a hint that waits
    // the whole pause still comes just before the serve. Where goals count it comes after 1.2
    // seconds.
    if (result.near) game.afterPlay(countsGoals(scoring) ? 1.2 : pause, () => tellNear(game, result));
    game.afterPlay(pause, () => game.serveNext());
  }
}

/** Seconds from a point to the next serve. */
const pauses = { game: 2.4, tennis: 1.6, goals: 2.2, basket: 2.2, rally: 1.5, pingpong: 1.5, bowling: 0 } as const;

function tellPoint(game: SportsHubGame, side: number, text: string, sub: string): void {
  game.banner(translate(text), sub, sideColor(side));
  game.renderHud();
}

/**
 * Both ways call `nextSet` before the serve, which asks the score who serves. Tennis does so at
 * once; the others keep the old set until the banner, 1.3 seconds into a break of 2.6.
 */
function changeSets(game: SportsHubGame, isTennis: boolean): void {
  const { score } = game;
  const tell = (): void => {
    game.banner(translate('Fim do set {n}', { n: score.setLog.length }), versusText(score.sets));
    if (!isTennis) {
      game.snd('sp_whistle', 'checkpoint');
      score.nextSet();
    }
    game.renderHud();
  };
  if (isTennis) score.nextSet();
  game.freeze = isTennis ? 2.4 : 2.6;
  game.afterPlay(isTennis ? 1.2 : 1.3, tell);
  game.afterPlay(game.freeze, () => game.serveNext());
}

/** The next point may decide. */
function tellNear({ host, info, sport }: SportsHubGame, { near }: PointResult): void {
  const usual = near === 'set' ? 'Set point!' : 'Match point!';
  // With goals it doesn't matter whether a set or the match is near: the words depend on the sport
  // alone.
  const goal = sport === 'dodgeball' ? 'Rodada decisiva!' : 'Gol de ouro!';
  host.toast(translate(info.scoring === 'goals' ? goal : usual), gold);
}

export function countStat(game: SportsHubGame, stat: string, side: number): void {
  const { host, stats } = game;
  // The longest rally is kept in `stats.best` by `onPoint`, so it has no pair here.
  if (stat === 'rally') return;
  // The first number belongs to the player's side, and `mine` reads only that one. A first 'spike'
  // of side 0 turns [0, 0] into [1, 0].
  const counts = stats.c.get(stat) ?? [0, 0];
  counts[place(side)] += 1;
  stats.c.set(stat, counts);
  const block = game.sport === 'basket' ? 'Toco!' : 'Bloqueio!';
  const banner = { burn: 'Queimado!', catch: 'Defendeu!', block }[stat];
  if (banner) game.banner(translate(banner), '', sideColor(side)).classList.add('sp-passing');
  if (stat === 'turkey') host.toast(translate('Peru! 3 strikes seguidos!'), gold);
  if (stat === 'back') host.toast(translate('Voltou do cemitério!'), sideColor(side));
}

// The end.

/** All is booked at once, and shown after: who leaves now has won what he has won. */
function end(game: SportsHubGame, side: number, seconds: number): void {
  const { match } = game;
  const message = book(game, side);
  // Must outlast the wait before `finish`, which is 1.8 seconds at most; `finish` sets it back to
  // 0.
  game.freeze = forever;
  game.renderHud();
  game.afterPlay(seconds, () => {
    if (game.match !== match) return;
    finish(game, side, message);
  });
}

function finish(game: SportsHubGame, side: number, message: string): void {
  const { match, set, sides } = game;
  game.phase = 'over';
  game.freeze = 0;
  for (const athlete of match?.athletes ?? []) athlete.play(athlete.team === side ? 'fight' : 'idle');
  const isGlad = sides[place(side)].humans.length > 0 || set.mode === '2p';
  game.snd(isGlad ? 'sp_win' : 'sp_lose', 'checkpoint');
  game.renderHud();
  // From 'over' on `tick` returns early and steps no longer run, so this wait can't use
  // `afterPlay`. The check keeps the result from covering a match begun in the meantime.
  game.after(1.2, () => {
    if (game.phase === 'over' && game.match === match) game.showResult(side, message);
  });
}

/** What each sport's achievements count of what the player's side has done. */
const counters: Readonly<Record<SportId, readonly (readonly [counter: string, stat: string])[]>> = {
  volley: [
    ['volley_spikes', 'spike'],
    ['volley_blocks', 'block'],
    ['volley_aces', 'ace'],
    ['volley_dives', 'dive'],
  ],
  pingpong: [
    ['pingpong_smashes', 'smash'],
    ['pingpong_aces', 'ace'],
  ],
  soccer: [
    ['soccer_goals', 'goal'],
    ['soccer_tackles', 'tackle'],
  ],
  tennis: [
    ['tennis_aces', 'ace'],
    ['tennis_smashes', 'smash'],
  ],
  bowling: [
    ['bowling_strikes', 'strike'],
    ['bowling_spares', 'spare'],
  ],
  dodgeball: [
    ['dodgeball_burns', 'burn'],
    ['dodgeball_catches', 'catch'],
    ['dodgeball_backs', 'back'],
  ],
  hockey: [
    ['hockey_goals', 'goal'],
    ['hockey_checks', 'tackle'],
  ],
  badminton: [
    ['badminton_smashes', 'smash'],
    ['badminton_aces', 'ace'],
  ],
  basket: [
    ['basket_threes', 'three'],
    ['basket_dunks', 'dunk'],
    ['basket_blocks', 'block'],
  ],
};

/** Keeps the result; returns what the player is told of his cup. */
function book(game: SportsHubGame, side: number): string {
  const { set, sport, stats } = game;
  // Two players against each other count only as a match played: no win or loss, no achievements,
  // no cup.
  if (set.mode === '2p') {
    recordSportResult(sport, 'played', stats.best);
    return '';
  }
  const hasWon = side === 0;
  recordSportResult(sport, hasWon ? 'win' : 'loss', stats.best);
  achieve(game, hasWon);
  return hasWon && set.mode === 'cup' ? climb(game) : '';
}

function achieve(game: SportsHubGame, hasWon: boolean): void {
  const { host, info, score, set, sport, stats } = game;
  host.achieve(`${sport}_games`);
  if (hasWon) {
    host.achieve(`${sport}_wins`);
    // One set without a point for the other side is enough: [3, 0] counts even if another set was
    // lost.
    if (score.setLog.some(([ours, theirs]) => ours > 0 && theirs === 0)) host.achieve('sports_perfect');
    if (set.mode === 'coop') host.achieve(sport === 'volley' ? 'volley_coop' : 'team_coop');
  }
  for (const [counter, stat] of counters[sport]) {
    // The count is of this match alone, and a zero isn't reported. Best values, like the rally
    // below, are passed with 'max' instead.
    const count = mine(game, stat);
    if (count > 0) host.achieve(counter, count);
  }
  if (sport === 'bowling') {
    if (mine(game, 'turkey') > 0) host.achieve('bowling_turkey');
    host.achieve('bowling_score', score.score[0], 'max');
  }
  if (info.rally) host.achieve(`${sport}_rally`, stats.best, 'max');
}

/** How often the player's side has done it. */
function mine({ stats }: SportsHubGame, stat: string): number {
  return stats.c.get(stat)?.[0] ?? 0;
}

/** The rival is beaten: his athletes join the player, and the next one waits. */
function climb({ cup, host, rival, rivalIdx, sport }: SportsHubGame): string {
  const record = cupRecord(sport, cup.rivals.length);
  // `rivalIdx` dates from the start of the match, while the record is read anew. If they differ,
  // the ladder has moved on since, and nothing is unlocked or saved.
  if (!rival || rivalIdx !== record.beaten) return '';
  record.beaten += 1;
  unlockAthletes(rival.chars);
  // Reported before a title sets `beaten` back to 0. With two rivals, the second win reports 2,
  // then saves 0 and one more title.
  host.achieve(`cup_${sport}_rivals`, record.beaten, 'max');
  const isTitle = record.beaten >= cup.rivals.length;
  if (isTitle) {
    record.titles += 1;
    record.beaten = 0;
    host.achieve(`cup_${sport}_win`);
  }
  saveCupRecord(sport, record);
  // A title is told instead of the new athletes, though they are unlocked as well.
  if (isTitle) return `🏆 ${translate('Campeão da {copa}!', { copa: translate(cup.name) })}`;
  const nome = rival.chars.map(id => translate(athleteChar(id).name)).join(' & ');
  return translate(rival.chars.length > 1 ? '{nome} agora jogam com você!' : '{nome} agora joga com você!', { nome });
}
