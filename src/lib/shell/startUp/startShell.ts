import { localeFromQuery } from '@dovrane/ui/languages/locale.ts';
import { get } from 'svelte/store';
import { pageReloads } from '#lib/bridge/live/pageReloads.ts';
import { startLive } from '#lib/bridge/live/startLive.ts';
import { appConfig } from '#lib/bridge/settings/configStore.ts';
import { applyThemeSetting, themeFromCookie } from '#lib/core/theme.svelte.ts';
import { inTime } from '../load/inTime.ts';
import { readSettings } from '../load/readSettings.ts';
import { applyLocale } from './applyLocale.ts';
import { STARTERS } from './starters.ts';
import { reportUnhandledRejections } from './unhandledRejections.ts';

/**
 * Starts what goes on for as long as the page lives. Live events go on `from` where the page's first
 * reads were made. Answers how to stop everything.
 */
export function startShell(from: string | null): () => void {
  const stops = [reportUnhandledRejections()];
  let over = false;
  void start();
  return () => {
    over = true;
    for (const stop of stops.splice(0)) stop();
  };

  async function start() {
    await inTime(applySettings());
    if (over) return;
    for (const starter of STARTERS) stops.push(starter() ?? (() => {}));
    stops.push(startLive({ from, reloads: pageReloads }));
  }
}

/** Draws the page in the language of the device's settings, whose theme comes with them. */
async function applySettings(): Promise<void> {
  const read = await readSettings();
  // Settings that could not be read must not undo what the page was opened with.
  if (!read) applyThemeSetting(themeFromCookie());
  const asked = localeFromQuery(location.search);
  if (asked || read) await applyLocale(asked ?? get(appConfig).locale);
}
