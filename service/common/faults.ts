import { setTimeout as pause } from 'node:timers/promises';
import type { Context, Hono } from 'hono';
import * as v from 'valibot';
import { readBody } from './body.ts';
import { HELD } from './heldAgents.ts';
import { isSocketRequest } from './guards.ts';
import { problem, refuse } from './refusal.ts';
import type { Env, Service } from './service.ts';

/** `/v1/threads` stands for that address alone, `/v1/run/*` for all that begin so. */
const path = v.pipe(v.string(), v.startsWith('/'));

const faultSchema = v.object({
  path,
  method: v.optional(v.string()),
  /** How many requests meet the fault. */
  count: v.optional(v.number(), 1),
  /** Answers with this status instead of carrying the request out. */
  status: v.optional(v.picklist([400, 401, 402, 403, 404, 409, 410, 412, 428, 429, 500, 502, 503])),
  retryAfterSeconds: v.optional(v.number()),
  /** The refusal's fixed word. */
  reason: v.optional(v.string()),
  /** Carries the request out, then says this in place of what the answer has there. */
  says: v.optional(v.record(v.string(), v.unknown())),
  /** Waits before it goes on. */
  delayMs: v.optional(v.number(), 0),
  /** Carries the request out, then breaks the connection instead of answering. */
  cut: v.optional(v.boolean(), false),
});
type Fault = v.InferOutput<typeof faultSchema>;

/**
 * For tests of the client: `POST /test/faults` (the members above), `POST /test/streams/end`
 * (`path`) breaks what is open there, `POST /test/clock` (`advanceMs`) moves the time, `POST /test/agents` (`held`) stops
 * agents on their way, and has them go on. Only a service started with `--faults` has these addresses.
 */
export function mountFaults(
  app: Hono<Env>,
  { clock, held }: Pick<Service, 'clock' | 'held'>,
): void {
  let faults: Fault[] = [];
  const open = new Map<object, { path: string; end(): void }>();

  app.post('/test/faults', async (c) => {
    const read = await readBody(c, faultSchema);
    if ('refused' in read) return read.refused;
    faults.push(read.body);
    return c.body(null, 204);
  });
  app.delete('/test/faults', (c) => {
    faults = [];
    return c.body(null, 204);
  });
  app.post('/test/clock', async (c) => {
    const read = await readBody(c, v.object({ advanceMs: v.number() }));
    if ('refused' in read) return read.refused;
    clock.advance(read.body.advanceMs);
    return c.body(null, 204);
  });
  app.post('/test/agents', async (c) => {
    const read = await readBody(c, v.object({ held: v.picklist(HELD) }));
    if ('refused' in read) return read.refused;
    held.agents = read.body.held;
    return c.body(null, 204);
  });
  app.post('/test/streams/end', async (c) => {
    const read = await readBody(c, v.object({ path }));
    if ('refused' in read) return read.refused;
    for (const request of open.values()) if (covers(read.body.path, request.path)) request.end();
    return c.body(null, 204);
  });

  app.use(async (c, next) => {
    const { incoming, outgoing } = c.env;
    open.set(incoming, { path: c.req.path, end: () => incoming.socket.destroy() });
    const answered = isSocketRequest(c) ? incoming.socket : outgoing;
    answered.once('close', () => open.delete(incoming));

    const fault = faults.find((one) => one.count > 0 && concerns(one, c));
    if (!fault) return next();
    fault.count -= 1;
    await pause(fault.delayMs);
    if (fault.status !== undefined) {
      const { retryAfterSeconds, reason } = fault;
      const more = {
        ...(retryAfterSeconds !== undefined && { retryAfterSeconds }),
        ...(reason !== undefined && { reason }),
      };
      return problem(c, refuse(fault.status, 'A test asked for this.', more));
    }
    await next();
    if (fault.says) c.res = c.json({ ...Object(await c.res.json()), ...fault.says });
    if (fault.cut) incoming.socket.destroy();
  });
}

function concerns(fault: Fault, c: Context): boolean {
  const method = fault.method === undefined || fault.method === c.req.method;
  return method && covers(fault.path, c.req.path);
}

function covers(pattern: string, path: string): boolean {
  return pattern.endsWith('*') ? path.startsWith(pattern.slice(0, -1)) : path === pattern;
}
