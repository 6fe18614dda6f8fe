import { invalidate } from '$app/navigation';
import { navigating } from '$app/state';
import type { PageReloads } from './scheduler.ts';

/**
 * The framework's reload of page loads. The page's state is kept: without it, every live event
 * would close what the person has open.
 */
export const pageReloads: PageReloads = {
  invalidate: (key) => invalidate(key, true),
  invalidateAll: () => invalidate((url) => url.protocol === 'app:', true),
  isNavigating: () => navigating.to !== null,
};
