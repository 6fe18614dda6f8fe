import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { updateConfig } from '#lib/bridge/settings/configStore.ts';
import { setTheme } from '#lib/core/theme.svelte.ts';
import { switchLocale } from '#lib/core/translate.svelte.ts';

/** Draws the page in the theme at once, then keeps it for this device. */
export async function saveThemeChoice(theme: 'system' | 'light' | 'dark'): Promise<void> {
  setTheme(theme);
  await updateConfig({ theme });
}

/** Changes the language once its texts are there, then keeps it for this device. */
export async function saveLocaleChoice(locale: Locale): Promise<void> {
  await switchLocale(locale);
  await updateConfig({ locale });
}
