import * as v from 'valibot';
import { channelClass } from '../channels/classes.ts';
import { BridgeError } from '../failures/bridgeError.ts';
import { typedInvoke, type Bridge } from './bridge.ts';
import { loadRoutes } from './routes.ts';
import { createTunnel } from './tunnel.ts';

const startedSchema = v.variant('ok', [
  v.object({ ok: v.literal(true), data: v.unknown() }),
  v.object({
    ok: v.literal(false),
    error: v.looseObject({ kind: v.string(), message: v.fallback(v.string(), '') }),
  }),
]);

/** The shell's bridge, with the channels of the service answered over the shell's tunnel. */
export function createDesktopBridge(shell: Bridge): Bridge {
  const context = { zone: systemZone };
  return {
    invoke: typedInvoke(async (channel, payload, options) => {
      if (channel !== 'agent:start' && channelClass(channel) === 'api') {
        const { invokeRoute } = await loadRoutes();
        const tunnel = createTunnel(shell, { signal: options?.signal });
        return invokeRoute(tunnel, context, channel, payload);
      }
      const answer = await shell.invoke(channel, payload);
      return channel === 'agent:start' ? startedRun(answer) : answer;
    }),
    on: (event, callback) => shell.on(event, callback),
    once: (event, callback) => shell.once(event, callback),
    getPathForFile: (file) => shell.getPathForFile(file),
    get platform() {
      return shell.platform;
    },
  };
}

/** The shell starts runs itself and answers with an envelope. */
function startedRun(answer: unknown): unknown {
  const started = v.parse(startedSchema, answer);
  if (started.ok) return started.data;
  throw new BridgeError(started.error);
}

function systemZone(): string | null {
  return Intl.DateTimeFormat().resolvedOptions().timeZone || null;
}
