import { downloadBytes, downloadFrom } from '#lib/core/downloadBytes.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import type { DeviceAdapter } from './deviceAdapter.ts';

/** A browser, on whatever device. */
export const webAdapter: DeviceAdapter = {
  os: () => 'web',
  async openExternal(address) {
    // Run in the new window, a script would still be one of this page.
    if (/^\s*(javascript|data|blob):/i.test(address)) {
      return { ok: false, error: translate('bridge.noAppOpened') };
    }
    const opened = window.open('', '_blank');
    if (!opened) return { ok: false, error: translate('bridge.popupBlocked') };
    opened.opener = null;
    opened.location.replace(address);
    return { ok: true };
  },
  onDeepLink: null,
  pathOfFile: null,
  share: null,
  saveFile(data, name) {
    if (typeof data === 'string') downloadFrom(data, name);
    else downloadBytes(data, name, data.type);
  },
  catchDownloads: null,
  async copyText(text) {
    // Browsers have none on pages that anybody on the way could have changed.
    const clipboard: Clipboard | undefined = navigator.clipboard;
    if (!clipboard) throw new Error('no clipboard');
    await clipboard.writeText(text);
  },
  onShareIn: null,
  openAppSettings: null,
  signOut: null,
};
