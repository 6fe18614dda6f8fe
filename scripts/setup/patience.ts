import { vi } from 'vitest';

const { waitFor } = vi;

/**
 * What a test waits for may first have to be imported, which takes seconds on a machine that does so for
 * the first time. One second, the usual patience, only tells fast machines from slow ones.
 */
vi.waitFor = (callback, options = { timeout: 15_000 }) => waitFor(callback, options);
