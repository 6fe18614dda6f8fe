import { online } from 'svelte/reactivity/window';
import { getCloudSession } from '#lib/bridge/live/cloudSession.svelte.ts';

/** Whether the device is offline, or the service did not answer when it was asked last. */
export function isOutOfReach(): boolean {
  return online.current === false || !getCloudSession().cloudReachable;
}
