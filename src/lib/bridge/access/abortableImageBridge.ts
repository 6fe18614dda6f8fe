import { typedInvoke, type Bridge } from './bridge.ts';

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
      // The image may be finished before the service hears of this.
      const cancel = () => void bridge.invoke('image:cancel', { requestId }).catch(() => {});
      if (signal.aborted) cancel();
      else signal.addEventListener('abort', cancel, { once: true });
      try {
        return await answer;
      } finally {
        signal.removeEventListener('abort', cancel);
      }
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
