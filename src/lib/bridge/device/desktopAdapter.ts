import { failureMessage, memberOf } from '../failures/failure.ts';
import { getBridge } from '../access/getBridge.ts';
import type { DeviceAdapter } from './deviceAdapter.ts';
import { webAdapter } from './webAdapter.ts';

/** The desktop shell, which answers through the bridge. */
export const desktopAdapter: DeviceAdapter = {
  ...webAdapter,
  os: () => getBridge().platform,
  async openExternal(url) {
    try {
      const answer = await getBridge().invoke('shell:open-url', { url });
      const refused = memberOf(answer, 'ok') === false;
      return refused
        ? { ok: false, error: failureMessage(memberOf(answer, 'error')) }
        : { ok: true };
    } catch (failure) {
      return { ok: false, error: failureMessage(failure) };
    }
  },
  onDeepLink: (callback) => getBridge().on('deeplink:received', callback),
  pathOfFile: (file) => getBridge().getPathForFile(file),
};
