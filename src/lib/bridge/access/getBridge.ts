import { isDesktop } from '#lib/core/platform.ts';
import type { Bridge } from './bridge.ts';
import { createDesktopBridge } from './desktopBridge.ts';

const wrapped = new WeakMap<Bridge, Bridge>();

/** Whether the page has a bridge: not before start-up, nor on a server. */
export function hasBridge(): boolean {
  return typeof window !== 'undefined' && window.dovrane !== undefined;
}

/** The bridge of this page; throws when there is none. */
export function getBridge(): Bridge {
  const bridge = typeof window === 'undefined' ? undefined : window.dovrane;
  if (!bridge) {
    throw new Error('Dovrane bridge not available. Is this page running inside the desktop shell?');
  }
  return isDesktop ? overTunnel(bridge) : bridge;
}

function overTunnel(shell: Bridge): Bridge {
  const known = wrapped.get(shell) ?? createDesktopBridge(shell);
  wrapped.set(shell, known);
  return known;
}
