import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { applyLocaleSetting } from '#lib/core/translate.svelte.ts';

/** Draws the page in the language of a setting: a code, or "system" for that of the device. */
export async function applyLocale(setting: string): Promise<void> {
  try {
    const device = hasBridge() ? await getBridge().invoke('system:locale') : 'en';
    await applyLocaleSetting(setting, device);
  } catch {
    // Without the device's language, or the texts of the one that was set.
    await applyLocaleSetting(setting, 'en').catch(() => {});
  }
}
