import { afterEach, expect, test, vi } from 'vitest';
import { openTones } from './tones';

const opened: AudioContext[] = [];

vi.stubGlobal(
  'AudioContext',
  class extends AudioContext {
    constructor() {
      super();
      opened.push(this);
    }
  },
);

afterEach(() => {
  vi.unstubAllGlobals();
});

test('all tones share one context, which ends with the game, and a hidden page is silent', async () => {
  const ended = new AbortController();
  const play = openTones(ended.signal);
  const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
  play({ frequency: 440 });
  expect(opened).toHaveLength(0);
  hidden.mockReturnValue(false);
  play({ frequency: 440 });
  play({ frequency: 660, slide: 220 });
  ended.abort();
  play({ frequency: 440 });
  expect(opened).toHaveLength(1);
  await vi.waitFor(() => expect(opened[0]?.state).toBe('closed'));
});
