import { initConfigStore } from '#lib/bridge/settings/configStore.ts';
import { isSignedIn } from './isSignedIn.ts';

let reading: Promise<boolean> | undefined;

/**
 * Fills the stores of the settings, once for the page; the next call after a failure tries again.
 * Answers whether the stores hold what was read. A signed-out person has no profile to read.
 */
export async function readSettings(): Promise<boolean> {
  if (!(await isSignedIn())) return false;
  reading ??= initConfigStore().then(
    () => true,
    (failure: unknown) => {
      reading = undefined;
      console.error('[shell] the settings could not be read', failure);
      return false;
    },
  );
  return reading;
}
