// What a visitor has in place of the counters and buttons: whose farm this is, and the way home.
import { leavePage } from '../core/save/leavePage';
import { session } from '../core/save/session';
import { leaveTabNote } from '../core/tabNotes';
import { element } from './hud';

export function buildVisitBar(): void {
  const bar = element('visitBar');
  const name = document.createElement('b');
  name.textContent = session.farmName;
  const back = document.createElement('button');
  back.id = 'visitBack';
  back.className = 'wbtn mini green';
  back.textContent = '⬅ Minha fazenda';
  back.addEventListener('click', () => {
    leaveTabNote('autoplay');
    leavePage('nosplash=1');
  });
  bar.replaceChildren('👀 Visitando ', name, back);
  bar.style.display = 'flex';
  element('farm-root').classList.add('visiting');
}
