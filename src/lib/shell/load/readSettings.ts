import { get } from 'svelte/store';
import { appConfig, initConfigStore } from '#lib/bridge/settings/configStore.ts';
import { isWeb } from '#lib/core/platform.ts';
import { applyThemeSetting, themeFromCookie } from '#lib/core/theme.svelte.ts';
import { isSignedIn } from './isSignedIn.ts';

let reading: Promise<boolean> | undefined;

/**
 * Fills the stores of the settings, once for the page; the next call after a failure tries again.
 * Answers whether the stores hold what was read. A signed-out person has no profile to read. The theme
 * is set here, before anything is drawn: later, the whole page would be styled twice.
 */
export async function readSettings(): Promise<boolean> {
  if (!(await isSignedIn())) return false;
  reading ??= initConfigStore().then(
    () => {
      applyThemeSetting(isWeb ? themeFromCookie() : get(appConfig).theme);
      return true;
    },
    (failure: unknown) => {
      reading = undefined;
      console.error('[shell] the settings could not be read', failure);
      return false;
    },
  );
  return reading;
}
