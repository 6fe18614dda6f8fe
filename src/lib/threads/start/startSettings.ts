import type { DraftOptions } from '#lib/bridge/channels/drafts.ts';
import type { RunSettings } from '#lib/bridge/channels/threadStart.ts';
import { currentLocale } from '#lib/core/translate.svelte.ts';

/** What the composer chose for a new thread. */
export type StartSettings = DraftOptions;

export function runSettingsOf(settings: StartSettings | null | undefined): RunSettings {
  const locale = currentLocale();
  if (!settings) return { locale };
  const { calibre, permMode, effort } = settings;
  return {
    locale,
    ...(calibre && { modelOverride: calibre }),
    reasoning_effort: effort,
    permissionMode: permMode,
  };
}
