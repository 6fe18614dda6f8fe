import { get } from 'svelte/store';
import { appConfig, readConfig } from '#lib/bridge/settings/configStore.ts';
import { setTheme } from '#lib/core/theme.svelte.ts';
import { applyLocale } from './applyLocale.ts';

/** Looks and speaks as another tab of this browser has been told to. */
export function followDevice(): () => void {
  const follow = async ({ storageArea }: StorageEvent) => {
    if (storageArea !== localStorage) return;
    const before = get(appConfig);
    await readConfig();
    const { theme, locale } = get(appConfig);
    if (theme !== before.theme) setTheme(theme);
    if (locale !== before.locale) await applyLocale(locale);
  };
  const heard = (event: StorageEvent) => void follow(event);
  window.addEventListener('storage', heard);
  return () => window.removeEventListener('storage', heard);
}
