import type { Hono } from 'hono';
import * as v from 'valibot';
import { readBody } from '../../../common/body.ts';
import type { Limits } from '../limits.ts';
import type { GraphEnv } from './answers.ts';

const MOST_PARTS = 20;

const batchSchema = v.object({
  requests: v.pipe(
    v.array(
      v.object({
        id: v.string(),
        method: v.string(),
        url: v.pipe(v.string(), v.startsWith('/')),
        headers: v.optional(v.record(v.string(), v.string()), {}),
        body: v.optional(v.unknown()),
      }),
    ),
    v.minLength(1),
    v.maxLength(MOST_PARTS),
  ),
});

/** Several requests in one. Each counts, and has an answer of its own. */
export function serveBatches(app: Hono<GraphEnv>, limits: Limits): void {
  app.post('/$batch', async (c) => {
    const read = await readBody(c, batchSchema);
    if ('refused' in read) return read.refused;
    const { requests } = read.body;
    const { count, retryAfter } = limits.admit(c.get('account').email, requests.length);
    const authorization = c.req.header('Authorization') ?? '';
    const responses = [];
    for (const [at, { id, method, url, headers, body }] of requests.entries()) {
      if (at >= count) {
        const error = { code: 'activityLimitReached', message: 'activityLimitReached' };
        responses.push({
          id,
          status: 429,
          headers: { 'Retry-After': String(retryAfter) },
          body: { error },
        });
        continue;
      }
      const part = new Request(new URL(url, c.req.url), {
        method,
        headers: { ...headers, authorization },
        ...(body !== undefined && { body: JSON.stringify(body) }),
      });
      const answer = await app.fetch(part, { isPart: true });
      const text = await answer.text();
      responses.push({
        id,
        status: answer.status,
        headers: Object.fromEntries(answer.headers),
        ...(text !== '' && { body: JSON.parse(text) }),
      });
    }
    // Whoever counts on the order is wrong here too.
    return c.json({ responses: responses.toReversed() });
  });
}
