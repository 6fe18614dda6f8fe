import type { Context, Hono } from 'hono';
import * as v from 'valibot';
import type { AddressParams, AnswerOf, HttpMethod } from '#lib/bridge/channels/route.ts';
import { TEXT_TOO_LONG } from '#lib/bridge/failures/failure.ts';
import type { Account } from './accounts.ts';
import { MEGABYTE, readText, refuseLarge } from './body.ts';
import { matchesEtag } from './etag.ts';
import { problem, refuse, type Refusal } from './refusal.ts';
import type { Env, Service } from './service.ts';

/** What a handler gets: everything is checked and typed already. */
export interface Call<Params extends string, Body, Query> {
  service: Service;
  account: Account;
  /** The members of the address. */
  params: Record<Params, string>;
  query: Query;
  body: Body;
  /** What the page calls this service, for answers that hold a whole address. */
  origin: string;
  /** As the client sent it; `refuseStale` reads it. */
  ifMatch: string | undefined;
  ifNoneMatch: string | undefined;
  /** Fires when nobody waits for the answer any more. */
  left: AbortSignal;
}

export interface ReplyOptions {
  status?: 200 | 201 | 202;
  /** As it stands in the record, without quotes. */
  etag?: string;
  /** The cursor of the next page, for the `Link` header. */
  next?: string | undefined;
  /** The header `total-count`. */
  total?: number;
}

/** A success; `answer` is what the channel's row calls its wire answer. */
export interface Reply<Answer> extends ReplyOptions {
  ok: true;
  answer: Answer;
}

export function reply<Answer>(answer: Answer, options: ReplyOptions = {}): Reply<Answer> {
  return { ok: true, answer, ...options };
}

type Outcome<Answer> = Reply<Answer> | Refusal;

interface Definition<Params extends string, Answer, Body, Query> {
  /** Without a schema the body is ignored. */
  body?: v.GenericSchema<unknown, Body>;
  /** Query members come as texts. */
  query?: v.GenericSchema<unknown, Query>;
  /** Answers only requests with this query member; another endpoint of the address gets the rest. */
  onlyWith?: string;
  /** The most bytes that the body may have; 1 MB unless given. */
  limit?: number;
  handle(call: Call<Params, Body, Query>): Outcome<Answer> | Promise<Outcome<Answer>>;
}

/** The handler of one channel, with its checks inside; made by `endpoint`. */
export interface Endpoint<Params extends string, Answer> {
  onlyWith: string | undefined;
  limit: number;
  readsBody: boolean;
  respond(call: UncheckedCall<Params>): Promise<Outcome<Answer>>;
}

type UncheckedCall<Params extends string> = Call<Params, unknown, Record<string, string>>;

export function endpoint<
  Params extends string,
  Answer,
  Body = undefined,
  Query = Record<string, string>,
>(definition: Definition<Params, Answer, Body, Query>): Endpoint<Params, Answer> {
  const { onlyWith, limit = MEGABYTE } = definition;
  // Without a schema, the type parameter has its default, which is what the call already holds.
  const body = definition.body ?? v.custom<Body>(() => true);
  const query = definition.query ?? v.custom<Query>(() => true);
  return {
    onlyWith,
    limit,
    readsBody: definition.body !== undefined,
    async respond(call) {
      const checkedBody = v.safeParse(body, call.body);
      if (!checkedBody.success) return refuseInput('body', checkedBody.issues);
      const checkedQuery = v.safeParse(query, call.query);
      if (!checkedQuery.success) return refuseInput('query', checkedQuery.issues);
      return definition.handle({
        ...call,
        body: checkedBody.output,
        query: checkedQuery.output,
      });
    },
  };
}

/** A row of the channel table, as far as the service reads it. */
interface Row {
  method: HttpMethod;
  address: string;
}

/**
 * What a file of channel rows asks of its area. A channel that is missing, answers something else
 * or reads another address member does not compile.
 */
export type Endpoints<Rows extends Record<string, Row>> = {
  [Channel in keyof Rows]: Endpoint<
    AddressParams<Rows[Channel]['address']>,
    AnswerOf<Rows[Channel]>
  >;
};

export interface AnsweredChannel extends Row {
  channel: string;
  endpoint: Endpoint<string, unknown>;
}

/** Puts the rows of an area and their endpoints together: `answerChannels(projectRoutes, { … })`. */
export function answerChannels<const Rows extends Record<string, Row>>(
  rows: Rows,
  endpoints: Endpoints<Rows>,
): AnsweredChannel[] {
  const byChannel: Record<string, Endpoint<string, unknown>> = endpoints;
  return Object.entries(rows).flatMap(([channel, { method, address }]) => {
    const endpoint = byChannel[channel];
    return endpoint ? [{ channel, method, address, endpoint }] : [];
  });
}

/** Fixed addresses come before those with an id, whatever area they belong to. */
export function mountChannels(
  app: Hono<Env>,
  service: Service,
  channels: readonly AnsweredChannel[],
): void {
  const inOrder = channels.toSorted((one, other) => (rank(one) < rank(other) ? -1 : 1));
  for (const { method, address, endpoint } of inOrder) {
    const { onlyWith, limit } = endpoint;
    app.on(method, address, async (c, next) => {
      if (onlyWith !== undefined && c.req.query(onlyWith) === undefined) return next();
      // Also a body that nobody wants is read: the next request comes after it on the connection.
      const text = await readText(c.req.raw, limit);
      if (text === undefined) return refuseLarge(c);
      const body = endpoint.readsBody ? readJson(text) : undefined;
      if (body === UNREADABLE) return problem(c, refuse(400, 'The request is not valid JSON.'));
      const outcome = await endpoint.respond({
        service,
        account: c.get('account'),
        params: c.req.param(),
        query: onlyTexts(c.req.query()),
        body,
        origin: new URL(c.req.url).origin,
        ifMatch: c.req.header('If-Match'),
        ifNoneMatch: c.req.header('If-None-Match'),
        left: c.req.raw.signal,
      });
      return outcome.ok ? answer(c, outcome) : problem(c, outcome);
    });
  }
}

function answer(c: Context, { answer, status = 200, etag, next, total }: Reply<unknown>): Response {
  if (etag !== undefined) c.header('ETag', `"${etag}"`);
  if (total !== undefined) c.header('Total-Count', String(total));
  if (next !== undefined) {
    const page = new URL(c.req.url);
    page.searchParams.set('after', next);
    c.header('Link', `<${page.pathname}${page.search}>; rel="next"`);
  }
  const known = c.req.header('If-None-Match');
  if (c.req.method === 'GET' && etag !== undefined && known && matchesEtag(known, etag)) {
    return c.body(null, 304);
  }
  return c.json(answer, status);
}

function onlyTexts(members: Record<string, string | undefined>): Record<string, string> {
  const texts: Record<string, string> = {};
  for (const [name, text] of Object.entries(members)) if (text !== undefined) texts[name] = text;
  return texts;
}

const UNREADABLE = Symbol('unreadable');

function readJson(text: string): unknown {
  if (text === '') return undefined;
  try {
    const body: unknown = JSON.parse(text);
    return body;
  } catch {
    return UNREADABLE;
  }
}

function refuseInput(part: 'body' | 'query', issues: readonly v.BaseIssue<unknown>[]): Refusal {
  const subjects = issues.map((issue) => v.getDotPath(issue) ?? part);
  const tooLong = issues[0]?.type === 'max_length' && typeof issues[0].input === 'string';
  return refuse(400, issues[0]?.message ?? `The ${part} cannot be read.`, {
    reason: tooLong ? TEXT_TOO_LONG : `invalid_${part}`,
    subjects,
  });
}

/** Sorts by text: per segment 0 for a fixed one, 1 for an id, 2 for a path of several segments. */
function rank({ address, endpoint }: AnsweredChannel): string {
  const segments = address.split('/').map((segment) => {
    if (!segment.startsWith(':')) return 0;
    return segment.includes('{') ? 2 : 1;
  });
  return segments.join('') + (endpoint.onlyWith === undefined ? '1' : '0');
}
