import { BridgeError } from '../failures/bridgeError.ts';

const KEY = 'dovrane.web.config';

/** The settings of this device, as they were written; empty when there are none. */
export function readDeviceConfig(): Record<string, unknown> {
  try {
    const config: unknown = JSON.parse(localStorage.getItem(KEY) ?? '{}');
    return typeof config === 'object' ? { ...config } : {};
  } catch {
    // Storage may be refused, or hold what is no JSON; then the defaults count.
    return {};
  }
}

/** Changes the given settings and keeps the others. */
export function changeDeviceConfig(changes: Record<string, unknown>): void {
  try {
    localStorage.setItem(KEY, JSON.stringify({ ...readDeviceConfig(), ...changes }));
  } catch (cause) {
    const message = cause instanceof Error ? cause.message : String(cause);
    throw new BridgeError({ kind: 'unknown', message });
  }
}
