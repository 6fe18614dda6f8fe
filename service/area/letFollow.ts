import { setTimeout } from 'node:timers/promises';
import type { ActingCall } from './tool.ts';

/** Lets people follow what an agent writes: it goes on after so many milliseconds, or when it is stopped. */
export async function letFollow(
  { service: { instant, held }, stopped }: Pick<ActingCall, 'service' | 'stopped'>,
  pause: number,
): Promise<void> {
  if (instant) return;
  do await setTimeout(pause, undefined, { signal: stopped }).catch(() => undefined);
  while (held.agents !== 'nothing' && !stopped.aborted);
}
