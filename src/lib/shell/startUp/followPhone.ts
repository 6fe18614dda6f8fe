import { phoneSystem } from '#lib/bridge/device/phoneSystem.ts';
import { cloudSessionAnswered, getCloudSession } from '#lib/bridge/live/cloudSession.svelte.ts';

/** Does what the shell of a phone leaves to the page: saving files, and taking what other apps share. */
export function followPhone(): () => void {
  if (phoneSystem() === null) return () => {};
  const following = Promise.all([
    import('#lib/bridge/device/deviceAdapter.ts'),
    import('./takeShared.ts'),
    cloudSessionAnswered(),
  ]).then(([{ deviceAdapter }, { takeShared }]) => [
    deviceAdapter.catchDownloads?.(document.documentElement),
    // Signing in leaves the page: until then, the shell keeps what is shared.
    getCloudSession().signedIn && deviceAdapter.onShareIn?.((items) => void takeShared(items)),
  ]);
  return () => void following.then((stops) => stops.forEach((stop) => stop && stop()));
}
