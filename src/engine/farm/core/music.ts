// The farm's music: notes set a moment before they are due, for as long as the page lives.
import { lifts, musicStep, stepSeconds, type Tune } from './soundTables';
import { playVoice } from './voices';

const periodMs = 90;
const lookAheadSeconds = 0.25;

let tune: Tune = 'day';

/** The next step of the music is of this tune. */
export function chooseTune(next: Tune): void {
  tune = next;
}

/** Plays into the output from now on. A context that is held stops the music with its clock. */
export function startMusic(output: GainNode): void {
  const { context } = output;
  let step = 0;
  let nextNoteTime = context.currentTime + 0.3;
  setInterval(() => {
    // A page that slept must not play at once all that it has missed.
    nextNoteTime = Math.max(nextNoteTime, context.currentTime);
    while (nextNoteTime < context.currentTime + lookAheadSeconds) {
      for (const note of musicStep(tune, step)) playVoice(note, nextNoteTime, output, lifts[tune]);
      nextNoteTime += stepSeconds[tune];
      step++;
    }
  }, periodMs);
}
