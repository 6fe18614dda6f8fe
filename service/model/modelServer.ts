import * as v from 'valibot';
import { parseRetryAfter } from '#lib/bridge/api/retryAfter.ts';
import type { EffortLevel } from '#lib/bridge/channels/turnSettings.ts';
import { CALIBRES, type Calibre } from '#lib/core/calibres.ts';
import { jsonIn } from '#lib/core/jsonIn.ts';
import type { Coming } from './answer.ts';
import { readRefusal, type Lack, type Optional } from './lacks.ts';
import type { ModelMessage, OfferedTool } from './messages.ts';
import { quietAfter, readAnswer, type Asked } from './readAnswer.ts';
import { withPictures } from './withPictures.ts';
import type { SchemaOf } from './writtenCalls.ts';

/** Where the language model answers, as the service was told at its start. */
export interface ModelOptions {
  /** Up to the version: `http://localhost:8080/v1`. */
  address: string;
  /** By tier; without a name, the first model that the server has. */
  models?: Partial<Record<Calibre, string>> | undefined;
  key?: string | undefined;
  /** The longest silence in the middle of an answer, in milliseconds; a minute unless given. */
  silence?: number | undefined;
}

export interface Question {
  tier: Calibre;
  effort: EffortLevel;
  messages: readonly ModelMessage[];
  /** By digest, the pictures that there is room for, as `data:` addresses. */
  pictures?: ReadonlyMap<string, string> | undefined;
  tools: readonly OfferedTool[];
  /** Of every tool that may be called; without it, of those that are offered. */
  schemaOf?: SchemaOf | undefined;
}

/** A server that speaks the protocol of "chat completions". */
export interface ModelServer {
  /** As people know it. */
  readonly host: string;
  /** Whether it is there and takes the key; a yes holds for a minute. */
  probe(): Promise<Lack | undefined>;
  nameOf(tier: Calibre): Promise<string>;
  /** The tiers that ask different models, and the names of these as far as they are known. */
  offers(): { tier: Calibre; model: string | undefined }[];
  /** How much the model of a tier can read at once, in tokens. */
  windowOf(tier: Calibre): Promise<number>;
  /** The server has refused more than this. */
  narrow(tier: Calibre, window: number): Promise<void>;
  /** Asks for an answer and tells it as it comes. */
  ask(question: Question, tell: (coming: Coming) => void, signal: AbortSignal): Promise<Asked>;
}

const PROBE_MS = 2_000;
const PROBE_HOLDS_MS = 60_000;
const SILENCE_MS = 60_000;
/** Before it answers at all, a small computer may have to load the model and read everything. */
const FIRST_SIGN_TAKES = 5;
const USUAL_WINDOW = 32_000;

const size = v.fallback(v.nullish(v.number()), undefined);
const modelsSchema = v.object({
  data: v.array(v.object({ id: v.string(), max_model_len: size, context_length: size })),
});
type Models = v.InferOutput<typeof modelsSchema>['data'];

export function openModelServer({
  address,
  models = {},
  key,
  silence = SILENCE_MS,
}: ModelOptions): ModelServer {
  const base = address.replace(/\/+$/, '');
  const headers = {
    'Content-Type': 'application/json',
    ...(key && { Authorization: `Bearer ${key}` }),
  };
  /** What each model is asked without, since its server refuses it. */
  const leftOut = new Map<string, Set<Optional>>();
  const windows = new Map<string, number>();
  let known: Models = [];
  let answeredAt = Number.NEGATIVE_INFINITY;

  /** Some servers repeat the key when something is wrong. */
  const withoutKey = (lack: Lack): Lack =>
    'says' in lack && key ? { ...lack, says: lack.says.replaceAll(key, '…') } : lack;

  const probe = async (): Promise<Lack | undefined> => {
    if (performance.now() - answeredAt < PROBE_HOLDS_MS) return undefined;
    try {
      const signal = AbortSignal.timeout(PROBE_MS);
      const response = await fetch(`${base}/models`, { headers, signal });
      const body = await response.text();
      if (!response.ok) {
        const lack = readRefusal({ status: response.status, body });
        // Not every server lists its models; it is there all the same.
        if (lack.why === 'key_refused' || lack.why === 'faulty') return withoutKey(lack);
      }
      const listed = v.safeParse(modelsSchema, jsonIn(body));
      if (listed.success) known = listed.output.data;
      answeredAt = performance.now();
      return undefined;
    } catch {
      // Whatever the network says, the person can only look after the server.
      return { why: 'unreachable' };
    }
  };

  const knownName = (tier: Calibre) => models[tier] ?? models.flash ?? known[0]?.id;
  const nameOf = async (tier: Calibre) => {
    if (knownName(tier) === undefined) await probe();
    return knownName(tier) ?? 'default';
  };

  const request = async (question: Question, model: string, signal: AbortSignal) => {
    const without = leftOut.get(model) ?? new Set();
    leftOut.set(model, without);
    let pictures = question.pictures?.size ? question.pictures : undefined;
    for (;;) {
      if (without.has('pictures')) pictures = undefined;
      const optional = {
        stream_options: { include_usage: true },
        reasoning_effort: question.effort,
        tools: question.tools.length > 0 ? question.tools : undefined,
      };
      for (const name of without) if (name !== 'pictures') delete optional[name];
      const body = JSON.stringify({
        model,
        messages: question.messages.map((message) => withPictures(message, pictures)),
        stream: true,
        ...optional,
      });
      const response = await fetch(`${base}/chat/completions`, {
        method: 'POST',
        headers,
        body,
        signal,
      });
      if (response.ok) return response;
      const lack = readRefusal({
        status: response.status,
        body: await response.text(),
        waitMs: parseRetryAfter(response.headers.get('retry-after')),
      });
      const about = lack.why === 'refused' ? lack.about : undefined;
      if (about && !without.has(about) && (about !== 'pictures' || pictures)) without.add(about);
      else if (pictures && (lack.why === 'refused' || lack.why === 'too_long')) {
        // It may be these that it cannot read: others are shown to it all the same.
        pictures = undefined;
      } else return lack;
    }
  };

  return {
    host: new URL(base).host,
    probe,
    nameOf,
    offers() {
      const usual = { tier: 'flash' as const, model: knownName('flash') };
      const all = CALIBRES.map((tier) => ({ tier, model: knownName(tier) }));
      // The usual tier stands for all that ask the same.
      const different = new Map([...all.toReversed(), usual].map((one) => [one.model, one.tier]));
      return all.filter(({ tier, model }) => different.get(model) === tier);
    },
    async windowOf(tier) {
      const name = await nameOf(tier);
      const found = windows.get(name);
      if (found !== undefined) return found;
      if (await probe()) return USUAL_WINDOW;
      const model = known.find(({ id }) => id === name);
      const window = model?.max_model_len ?? model?.context_length ?? USUAL_WINDOW;
      windows.set(name, window);
      return window;
    },
    async narrow(tier, window) {
      windows.set(await nameOf(tier), window);
    },
    async ask(question, tell, stopped) {
      const quiet = quietAfter(silence);
      const signal = AbortSignal.any([stopped, quiet.signal]);
      let response: Response | Lack | undefined;
      try {
        quiet.heard(FIRST_SIGN_TAKES);
        response = await request(question, await nameOf(question.tier), signal);
        if (!(response instanceof Response)) return { ok: false, lack: withoutKey(response) };
        quiet.heard();
        const { tools } = question;
        const offered: SchemaOf = (name) =>
          tools.find((tool) => tool.function.name === name)?.function.parameters;
        const schemaOf = question.schemaOf ?? offered;
        const asked = await readAnswer(response, tell, schemaOf, quiet, signal);
        return asked.ok ? asked : { ok: false, lack: withoutKey(asked.lack) };
      } catch {
        // What the network says of it helps nobody: only what was heard until then counts.
        const cut = response !== undefined || quiet.signal.aborted;
        const why = stopped.aborted ? 'stopped' : cut ? 'broken_off' : 'unreachable';
        return { ok: false, lack: { why } };
      } finally {
        quiet.end();
      }
    },
  };
}
