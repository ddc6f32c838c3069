// The clock on the page: sun and moon go over a small sky, from its left edge to its right one.
import './dayDial.css';
import { formatClock } from '../../front/format';
import { setClassIfChanged, uiLayer } from '../../front/hud';
import { showToast } from '../../front/messages';

interface DayDial {
  readonly dial: HTMLElement;
  readonly icon: HTMLElement;
  readonly time: HTMLElement;
}

const sunrise = 6;
const sunset = 19;
/** The clock goes on by so many minutes at a time: each new text makes the page lay itself out. */
const minuteStep = 5;

let dayDial: DayDial | null = null;
/** What the clock shows. */
let shownMinutes = -1;

export function showHour(hour: number): void {
  dayDial ??= makeDial();
  const minutes = minutesAt(hour);
  if (minutes === shownMinutes) return;
  shownMinutes = minutes;
  const { isDay, left, top } = arcPlace(hour);
  dayDial.time.textContent = clockText(hour);
  // In steps that one can see.
  dayDial.icon.style.left = `${left.toFixed()}%`;
  dayDial.icon.style.top = `${top.toFixed()}%`;
  setClassIfChanged(dayDial.icon, isDay ? 'ic ic-sun' : 'ic ic-moon');
  setClassIfChanged(dayDial.dial, isDay ? '' : 'night');
}

export function clockText(hour: number): string {
  return formatClock(minutesAt(hour));
}

/** Since midnight. */
function minutesAt(hour: number): number {
  return Math.floor((hour * 60) / minuteStep) * minuteStep;
}

/** Which of the two is up, and where on its half circle: in percent from the left and from the top. */
export function arcPlace(hour: number): { isDay: boolean; left: number; top: number } {
  const isDay = hour >= sunrise && hour < sunset;
  const part = isDay ? (hour - sunrise) / (sunset - sunrise) : ((hour - sunset + 24) % 24) / (24 - sunset + sunrise);
  return { isDay, left: 50 - 50 * Math.cos(Math.PI * part), top: 100 - 100 * Math.sin(Math.PI * part) };
}

function makeDial(): DayDial {
  const dial = document.createElement('div');
  dial.id = 'dclock';
  const arc = document.createElement('div');
  arc.className = 'arc';
  const icon = document.createElement('i');
  const time = document.createElement('b');
  arc.append(icon);
  dial.append(arc, time);
  dial.addEventListener('click', () => showToast('🕐 Um dia na fazenda dura 10 minutos'));
  uiLayer().append(dial);
  return { dial, icon, time };
}
