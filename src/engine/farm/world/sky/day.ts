// The hour of the farm and how dark it is. Both follow the device's clock. Each farm keeps by how much its day is ahead, so
// that whoever begins one does so in the morning.
import { farmState, hasProgress } from '../../core/save/state';
import { showHour } from './dayDial';

/** `hour`: 0 to 24. `night`: 0 by day, 1 at night. */
export const dayState = { hour: 12, night: 0 };

const secondsPerDay = 600;
/** The hour at every full ten minutes of the device's clock. */
const firstHour = 6;
/** When a new farm is played for the first time. */
const firstMorning = 7;

/** Before the first frame, and again when play starts: nobody has lost a new farm's morning on the start screen. */
export function startDay(): void {
  if (!hasProgress(farmState)) farmState.dayShift = (24 + firstMorning - hourAt(Date.now())) % 24;
  tickDayClock();
}

export function tickDayClock(): void {
  dayState.hour = (hourAt(Date.now()) + (farmState.dayShift ?? 0)) % 24;
  dayState.night = nightAt(dayState.hour);
  showHour(dayState.hour);
}

/** The hour at a time in milliseconds since the epoch, on a farm that is not ahead. */
export function hourAt(time: number): number {
  const part = ((time / 1000) % secondsPerDay) / secondsPerDay;
  return (part * 24 + firstHour) % 24;
}

/** It gets dark from 18 to 20 o'clock, and light from 4 to 6. */
export function nightAt(hour: number): number {
  if (hour >= 20 || hour < 4) return 1;
  if (hour >= 18) return (hour - 18) / 2;
  return hour < 6 ? 1 - (hour - 4) / 2 : 0;
}
