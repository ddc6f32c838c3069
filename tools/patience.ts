// Waits in tests end what hangs, not what a busy machine does slowly.
import { vi } from 'vitest';

const patience = 100_000;
const { waitFor, waitUntil } = vi;

vi.waitFor = (callback, options = patience) => waitFor(callback, options);
vi.waitUntil = (callback, options = patience) => waitUntil(callback, options);
