// The page that lists the board games, over a board with all its pieces.

import type { Vector3 } from 'three';
import { htmlText } from '../../base/htmlText';
import { BoardGameMatch } from '../../boardkit/boardMatch';
import type { BoardConfig } from '../../boardkit/config';
import type { EngineHooks } from '../../module';
import { boardCenter, sideFacing, squarePlace } from '../squares';
import { type ListedGame, listedGames } from './listedGames';

/** The pieces from a to h on the first and on the last rank. */
const backRank = ['torre', 'cavalo', 'bispo', 'dama', 'rei', 'bispo', 'cavalo', 'torre'];

export class GamesHubMatch extends BoardGameMatch {
  private readonly center: Vector3;

  constructor(cfg: BoardConfig, host: EngineHooks) {
    super(cfg, host);
    for (const [file, piece] of backRank.entries()) {
      this.stand(file, piece, 1);
      this.stand(8 + file, 'peao', 1);
      this.stand(48 + file, 'peao', -1);
      this.stand(56 + file, piece, -1);
    }
    this.center = boardCenter(cfg);
    this.look.copy(this.center);
  }

  override begin(): void {
    super.begin();
    this.phase = 'setup';
    this.openList();
  }

  /** The board turns beside the card. */
  protected override visual(): void {
    this.look.copy(this.center);
    if (this.overlay) this.giveWay(this.look, 0.26, 0.35);
  }

  /** The pieces only adorn. */
  protected override onPick(): void {}

  private openList(): void {
    const card = this.openOverlay(
      'bg-games',
      `<div class="kit-card"><h2>🎲 ${htmlText('Jogos')}</h2>
      <p>${htmlText('Escolha o que jogar com os roedores do Quimbal.')}</p>
      <div class="bg-game-list">${listedGames.map(game => this.gameHtml(game)).join('')}</div>
      <div class="kit-row"><button type="button" data-a="achievements">🏆 ${htmlText('Conquistas')}</button>
      <button type="button" data-a="menu">🏠 ${htmlText('Menu inicial')}</button></div></div>`,
      () => this.openList(),
    );
    const opens = listedGames.map(({ id, level }) => [id, () => this.host.goto(level)] as const);
    this.bind(card, {
      ...Object.fromEntries(opens),
      achievements: () => this.host.achievements(),
      menu: () => this.host.toMenu(),
    });
  }

  private stand(square: number, piece: string, side: number): void {
    const { ringDark, ringLight } = this.cfg;
    const isLight = side > 0;
    const sprite = this.addSprite(`${piece}_${isLight ? 'claro' : 'escuro'}`, { ring: isLight ? ringLight : ringDark });
    sprite.root.position.copy(squarePlace(this.cfg, square));
    const { x, z } = sideFacing(this.cfg, side);
    sprite.facing.set(x, z);
  }

  private gameHtml({ icon, id, name, progress, sheet, text }: ListedGame): string {
    return `<button type="button" data-a="${id}">${this.icon(sheet, 56)}<b>${icon} ${htmlText(name)}</b>
      <span>${htmlText(text)}</span><small>${progress()}</small></button>`;
  }
}
