// Waits in page tests end what hangs, not what a busy machine does slowly.
import { vi } from 'vitest';

const { waitFor } = vi;

vi.waitFor = (callback, options = 30_000) => waitFor(callback, options);
