// The row of what the hero can do at once: potions, skills and scrolls. Under thumbs the same buttons lie elsewhere.
import { translate } from '../../../base/language';
import { entryOf } from '../../data/design';
import { skillBar } from '../../data/heroes';
import { rpgIconHtml } from '../../data/pictures';
import { castSkill } from '../../play/combat/castSkill';
import { classOf, type RpgGame } from '../../play/game';
import { strikeNear } from '../../play/hero/casts';
import { rank } from '../../play/heroState';
import { drinkPotion } from '../../play/loot/consumables';
import { useScroll } from '../../play/loot/portals';
import { nearestEnemy } from '../../play/move';
import { onChange, snd, type UiShell } from '../shell';
import { onHold, onPress } from './press';

/** A pressed skill goes for the nearest enemy within so many blocks. */
const aimReach = 10;

/** The share of a cooldown shows in so many steps. */
const steps = 40;

interface Slot {
  readonly el: HTMLButtonElement;
  readonly setName: (name: string) => void;
  /** The icon, and how many there are. */
  readonly setIcon: (icon: string) => void;
  readonly setCount: (n: number) => void;
}

interface SkillSlot extends Slot {
  skill: string;
  isHeld: boolean;
  readonly letGo: () => void;
  readonly setLocked: (on: boolean) => void;
  readonly setPoor: (on: boolean) => void;
  readonly setCooling: (step: number) => void;
}

/**
 * The buttons are built once and keep their place; refresh only changes which skill each one
 * stands for. Listeners read slot.skill at the moment of a press, so they need no renewal. Between
 * refreshes, frame keeps the cooldowns going and casts again what is held.
 */
export class SkillBar {
  readonly el = document.createElement('div');
  private readonly skills: readonly SkillSlot[];
  private readonly belt: Readonly<Record<'hp' | 'mp' | 'tp', Slot>>;

  constructor(private readonly shell: UiShell) {
    const { game } = shell;
    this.el.className = 'rpg-bar';
    const life = this.addBelt('hp', 'it_pocao_vida', 'Q', () => drinkPotion(game, 'hp'));
    // The order counts twice: addSlot appends each button as it is made, so this is also the order
    // on the page, and refresh fills these six by index: 0 is the basic attack, 1 to 4 are the
    // keys, 5 is the right button.
    this.skills = [
      this.addSkill('basic', '🖱L'),
      ...['1', '2', '3', '4'].map(key => this.addSkill(`s${key}`, key)),
      this.addSkill('rmb', '🖱R'),
    ];
    const energy = this.addBelt('mp', 'it_pocao_mana', 'E', () => drinkPotion(game, 'mp'));
    const scrolls = this.addBelt('tp', 'it_pergaminho', 'T', () => useScroll(game));
    this.belt = { hp: life, mp: energy, tp: scrolls };
  }

  /** After any change of the hero. */
  refresh(): void {
    const { game } = this.shell;
    const { hero } = game;
    if (!hero) return;
    const [basic = ''] = classOf(game).skills;
    const shown = [basic, ...skillBar(hero)];
    // Index 5 is set outright, however many skills skillBar gives. With two from there, places 3
    // and 4 stay empty and get '' below. A hero who has chosen nothing for the right button has
    // the basic attack here too.
    shown[5] = hero.rmb || basic;
    this.skills.forEach((slot, place) => {
      slot.skill = shown[place] ?? '';
      slot.el.dataset.skill = slot.skill;
      const skill = entryOf(game.design.skills, slot.skill);
      slot.setName(translate(skill?.name ?? slot.skill));
      slot.setIcon(skill?.icon ?? '');
      slot.setLocked(rank(game, slot.skill) === 0);
    });
    this.belt.hp.setName(translate('Poção de Vida'));
    this.belt.mp.setName(translate('Poção de Energia'));
    this.belt.tp.setName(translate('Pergaminho de Portal'));
    this.belt.hp.setCount(hero.belt.hp);
    this.belt.mp.setCount(hero.belt.mp);
    this.belt.tp.setCount(hero.scrolls);
  }

  /** Once a frame. */
  frame(): void {
    const { game } = this.shell;
    for (const slot of this.skills) {
      const { cd = 0, cost = 0 } = entryOf(game.design.skills, slot.skill) ?? {};
      const left = game.cooldowns[slot.skill] ?? 0;
      // Rounded up, so that some shade stays until the cooldown is over: 0.1 of 8 seconds left
      // gives 0.5 and so step 1, while 3 of 8 give step 15, a height of 37.5%. The check of cd
      // keeps out a division by zero.
      slot.setCooling(left > 0 && cd > 0 ? Math.ceil(steps * Math.min(1, left / cd)) : 0);
      slot.setPoor(game.res < cost);
      // One that isn't learnt has said so when it was pressed.
      if (slot.isHeld && left <= 0 && rank(game, slot.skill) > 0) cast(game, slot.skill);
    }
  }

  /**
   * Ends each hold as if the finger had left; a slot that nobody holds ignores it. The belt needs
   * none of this, since its buttons act once when pressed.
   */
  letGo(): void {
    for (const { letGo } of this.skills) letGo();
  }

  private addSkill(kind: string, key: string): SkillSlot {
    const { game } = this.shell;
    const parts = this.addSlot(`skill ${kind}`, key);
    const { el } = parts;
    const shade = document.createElement('i');
    el.append(shade);
    // slot is declared only further down, which works because onHold calls back on a press and not
    // while it sets up. A click from a key or a script comes as on and off at once, so it casts a
    // single time.
    const letGo = onHold(el, on => {
      slot.isHeld = on;
      if (on) cast(game, slot.skill);
    });
    const slot: SkillSlot = {
      ...parts,
      skill: '',
      isHeld: false,
      letGo,
      setLocked: onChange(on => el.classList.toggle('locked', on)),
      setPoor: onChange(on => el.classList.toggle('nores', on)),
      setCooling: onChange(step => shade.style.setProperty('height', `${(100 * step) / steps}%`)),
    };
    el.addEventListener('contextmenu', () => this.putOnRightButton(slot.skill));
    return slot;
  }

  private addBelt(kind: string, icon: string, key: string, use: () => void): Slot {
    const slot = this.addSlot(`belt ${kind}`, key);
    slot.el.dataset.tip = `belt-${kind}`;
    slot.setIcon(icon);
    onPress(slot.el, use);
    return slot;
  }

  private addSlot(kind: string, key: string): Slot {
    const el = document.createElement('button');
    el.type = 'button';
    el.tabIndex = -1;
    el.className = `rpg-slot ${kind}`;
    el.innerHTML = `<span></span><b></b><kbd>${key}</kbd>`;
    const [icon, count] = [el.querySelector('span'), el.querySelector('b')];
    this.el.append(el);
    return {
      el,
      setName: onChange(name => el.setAttribute('aria-label', name)),
      setIcon: onChange(id => {
        // Without an id the empty string itself becomes the content, which clears an icon from
        // before.
        if (icon) icon.innerHTML = id && rpgIconHtml(id);
      }),
      setCount: onChange(n => count?.replaceChildren(String(n))),
    };
  }

  /**
   * Does nothing for a skill that isn't learnt. The choice is kept in the hero, from where refresh
   * takes it for the sixth button.
   */
  private putOnRightButton(skill: string): void {
    const { hero } = this.shell.game;
    if (!hero || rank(this.shell.game, skill) === 0) return;
    hero.rmb = skill;
    snd(this.shell, 'ui_move');
    this.shell.refresh();
  }
}

/** At the nearest enemy that a shot would reach; else where the hero aims by himself. */
function cast(game: RpgGame, skill: string): void {
  const { heroUnit } = game;
  if (!heroUnit || !skill) return;
  // Decided by the skill and not by the button, so the right button strikes the same way while it
  // holds the basic attack.
  if (skill === classOf(game).skills[0]) {
    strikeNear(game);
    return;
  }
  // With no enemy found there is no target to build, and castSkill gets the empty result instead.
  const unit = nearestEnemy(game, heroUnit.x, heroUnit.z, aimReach, true);
  castSkill(game, skill, unit && { x: unit.x, z: unit.z, unit });
}
