import { typedInvoke, type Bridge } from './bridge.ts';
import { cancelOnAbort } from './cancelOnAbort.ts';

const CANCELLABLE = new Set(['image:generateLayer', 'image:editLayer']);

/** The same bridge, on which an abort signal also ends the making of an image at the service. */
export function abortableImageBridge(
  bridge: Bridge,
  newRequestId: () => string = () => crypto.randomUUID(),
): Bridge {
  return {
    invoke: typedInvoke(async (channel, payload, options) => {
      const signal = options?.signal;
      if (!signal || !CANCELLABLE.has(channel)) return bridge.invoke(channel, payload, options);
      const requestId = newRequestId();
      const answer = bridge.invoke(channel, { ...asRecord(payload), requestId });
      return cancelOnAbort(answer, signal, () => bridge.invoke('image:cancel', { requestId }));
    }),
    on: (event, callback) => bridge.on(event, callback),
    once: (event, callback) => bridge.once(event, callback),
    getPathForFile: (file) => bridge.getPathForFile(file),
    get platform() {
      return bridge.platform;
    },
  };
}

function asRecord(payload: unknown): Record<string, unknown> {
  return typeof payload === 'object' ? { ...payload } : {};
}
