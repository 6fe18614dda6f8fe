import * as v from 'valibot';
import { jsonIn } from '#lib/core/jsonIn.ts';

/** Why a model gave no answer. */
export type Lack =
  | { why: 'stopped' | 'key_refused' | 'model_unknown' | 'unreachable' | 'broken_off' }
  | { why: 'rate_limited'; waitMs: number | null }
  /** More than the model can read at once; `most` when the server says how much it can. */
  | { why: 'too_long'; most: number | undefined }
  /** For a reason of the server's own; `about` is what it may answer without. */
  | { why: 'refused'; says: string; about?: Optional | undefined }
  /** The server has a fault, which may pass. */
  | { why: 'faulty'; says: string };

/** What a question may hold that not every server takes. */
export type Optional = 'stream_options' | 'reasoning_effort' | 'tools' | 'pictures';

interface Refused {
  status: number;
  /** What the server says, in whatever form. */
  body: string;
  waitMs?: number | null;
}

const errorSchema = v.object({
  error: v.union([
    v.string(),
    v.object({
      message: v.fallback(v.string(), ''),
      code: v.fallback(v.nullish(v.union([v.string(), v.number()])), undefined),
      type: v.fallback(v.nullish(v.string()), undefined),
    }),
  ]),
});

export function readRefusal({ status: answered, body, waitMs = null }: Refused): Lack {
  const { success, output } = v.safeParse(errorSchema, jsonIn(body));
  const error = success ? output.error : body;
  const { message, code, type } = typeof error === 'string' ? { message: error } : error;
  // In the middle of a stream the status stands in the error.
  const status = answered === 200 && typeof code === 'number' ? code : answered;
  const words = [code, type, message].filter(Boolean).join(' ');

  const says = message.slice(0, LONGEST_REASON) || `HTTP ${status}`;

  if (status < 500 && /quota|billing|credit/i.test(words)) return { why: 'refused', says };
  // A server that says when to come back is busy, whatever it calls that.
  const isBusy = status === 429 || (status === 503 && waitMs !== null);
  if (isBusy || /rate.?limit|too many requests/i.test(words)) {
    return { why: 'rate_limited', waitMs };
  }
  if (status === 401 || status === 403 || /invalid.?api.?key/i.test(words)) {
    return { why: 'key_refused' };
  }
  if (TOO_LONG.test(words) || status === 413) return { why: 'too_long', most: windowIn(body) };
  // All refusals may have the type "invalid_request_error": only the message says what is not taken.
  const [about] = OPTIONAL.find(([, named]) => REFUSES.test(message) && named.test(words)) ?? [];
  if (about) return { why: 'refused', says, about };
  if (status === 404 || /model.*(not.?found|does not exist)|unknown.?model/i.test(words)) {
    return { why: 'model_unknown' };
  }
  return { why: status >= 500 || status === 200 ? 'faulty' : 'refused', says };
}

const LONGEST_REASON = 300;

const TOO_LONG =
  /context.?(length|size|window)|maximum.*tokens|too (long|many tokens)|exceeds? .*(context|tokens)/i;
const REFUSES =
  /support|requires?|unknown|unrecogni|unexpected|extra|permitted|allowed|invalid|not enabled|must be|should be|to be set|expected|at most 0|multi-?modal/i;
const OPTIONAL: readonly [Optional, RegExp][] = [
  ['stream_options', /stream.?options|include.?usage/i],
  ['reasoning_effort', /reasoning|effort|thinking/i],
  ['tools', /\btools\b|tool.(choice|use)|function.?call/i],
  // Some only say that they expected a text.
  ['pictures', /images?\b|image_url|vision|multi-?modal|content.*\bstr(ing)?\b/i],
];

function windowIn(body: string): number | undefined {
  const named = /(?:length|size|window|limit|maximum|n_ctx)\D{0,30}(\d{3,7})/i.exec(body)?.[1];
  return named === undefined ? undefined : Number(named);
}
