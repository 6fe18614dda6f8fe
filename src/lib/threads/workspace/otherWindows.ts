import type { OtherWindows } from '../composer/composerDraft.svelte.ts';

const NAME = 'dovrane.drafts';

/** The other windows of this browser; `onChanged` hears of the drafts that change there. */
export function meetOtherWindows(onChanged: (key: string) => void): OtherWindows | undefined {
  if (typeof document === 'undefined') return undefined;
  const channel = new BroadcastChannel(NAME);
  channel.addEventListener('message', ({ data }) => onChanged(String(data)));
  return {
    async inTurn(key, change) {
      if ('locks' in navigator) await navigator.locks.request(`${NAME}.${key}`, change);
      else await change();
    },
    // oxlint-disable-next-line unicorn/require-post-message-target-origin -- only windows have one
    tellChanged: (key) => channel.postMessage(key),
  };
}
