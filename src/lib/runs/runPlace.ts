import { localService } from '#lib/bridge/account/accountStores.ts';
import type { ThreadListRow, ThreadPlace } from '#lib/bridge/channels/threads.ts';

/** How long after its last sign of life a device still counts as awake, in milliseconds. */
export const DEVICE_AWAKE_WINDOW = 2 * 60_000;

/** Where a run computes, as seen from this device; a run that is not pilotable can't be steered. */
export type RunPlace =
  | { kind: 'cloud' | 'here'; pilotable: true }
  | { kind: 'device'; pilotable: boolean; label: string | null; lastSeenAt: number };

type Placed = Pick<
  ThreadListRow,
  'place' | 'originDeviceId' | 'originDeviceLabel' | 'originDeviceLastSeenAt'
>;

export function runPlace(
  run: Placed,
  thisDeviceId: string | null,
  now: number,
  lastSeenOf: (deviceId: string) => number | null = () => null,
): RunPlace {
  const { kind, deviceId, deviceLabel, asleep } = run.place ?? placeOfOrigin(run, now);
  if (kind === 'cloud' || deviceId === null) {
    return { kind: localService.get() ? 'here' : 'cloud', pilotable: true };
  }
  if (deviceId === thisDeviceId) return { kind: 'here', pilotable: true };
  const lastSeen = lastSeenOf(deviceId);
  return {
    kind: 'device',
    pilotable: lastSeen === null ? !asleep : !isAsleep(lastSeen, now),
    label: deviceLabel,
    lastSeenAt: lastSeen ?? run.originDeviceLastSeenAt,
  };
}

/** By device, how many runs go on there or wait to. */
export function runningPerDevice(runs: Iterable<Placed & { status: string }>): Map<string, number> {
  const counts = new Map<string, number>();
  for (const { status, place, originDeviceId } of runs) {
    if (status !== 'running' && status !== 'queued') continue;
    const device = place ? place.kind === 'device' && place.deviceId : originDeviceId;
    if (device) counts.set(device, (counts.get(device) ?? 0) + 1);
  }
  return counts;
}

/** Threads of older services only tell from which device they came. */
function placeOfOrigin(run: Placed, now: number): ThreadPlace {
  const { originDeviceId, originDeviceLabel, originDeviceLastSeenAt } = run;
  return {
    kind: originDeviceId === null ? 'cloud' : 'device',
    deviceId: originDeviceId,
    deviceLabel: originDeviceLabel,
    asleep: isAsleep(originDeviceLastSeenAt, now),
  };
}

function isAsleep(lastSeenAt: number, now: number): boolean {
  return now - lastSeenAt >= DEVICE_AWAKE_WINDOW;
}
