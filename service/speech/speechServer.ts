import * as v from 'valibot';
import { parseRetryAfter } from '#lib/bridge/api/retryAfter.ts';
import type { Transcription } from '#lib/bridge/wire/speech.ts';
import { jsonIn } from '#lib/core/jsonIn.ts';
import { refuse, type Refusal } from '../common/refusal.ts';

/** Where speech is written down, as the service was told at its start. */
export interface SpeechServerOptions {
  /** "transcriptions" and "translations" stand below it. */
  address: string;
  model?: string | undefined;
  key?: string | undefined;
}

/** A sound to write down. */
export interface Heard {
  bytes: Uint8Array<ArrayBuffer>;
  /** As the page names it: "audio/ogg", "audio/webm;codecs=opus". */
  contentType: string;
  /** The language that is probably spoken. */
  language?: string | undefined;
  /** Whether it matters when each part is said. Not every server knows. */
  timed: boolean;
}

export type Written = { ok: true; said: Transcription } | Refusal;

/** A server that speaks the widespread protocol of "audio transcriptions". */
export interface SpeechServer {
  transcribe(heard: Heard, stopped: AbortSignal): Promise<Written>;
  /** Into English, the only language that such servers translate into. */
  translate(heard: Heard, stopped: AbortSignal): Promise<Written>;
}

const WAIT_SECONDS = 5;

const maybe = <Schema extends v.GenericSchema>(schema: Schema) =>
  v.fallback(v.optional(schema), undefined);

const trimmed = v.pipe(v.string(), v.trim());
const answerSchema = v.object({
  text: trimmed,
  segments: v.fallback(
    v.array(v.object({ start: v.number(), end: v.number(), text: trimmed })),
    [],
  ),
  language: maybe(v.string()),
  duration: maybe(v.number()),
  words: maybe(v.array(v.object({ start: v.number(), end: v.number(), word: v.string() }))),
});

export function openSpeechServer({ address, model, key }: SpeechServerOptions): SpeechServer {
  const headers: HeadersInit = key ? { Authorization: `Bearer ${key}` } : {};
  /** Some models refuse to be asked for times. */
  let tellsTimes = true;

  const ask = async (path: string, heard: Heard, stopped: AbortSignal): Promise<Written> => {
    const { bytes, contentType, language, timed } = heard;
    const form = new FormData();
    // Servers tell by the name's ending what it is.
    form.set('file', new Blob([bytes], { type: contentType }), `sound.${endingOf(contentType)}`);
    form.set('response_format', timed && tellsTimes ? 'verbose_json' : 'json');
    if (model) form.set('model', model);
    if (language) form.set('language', language);
    try {
      const request = { method: 'POST', headers, body: form, signal: stopped };
      const response = await fetch(`${address}/${path}`, request);
      const body = await response.text();
      if (response.ok) {
        const said = v.safeParse(answerSchema, jsonIn(body));
        if (said.success) return { ok: true, said: said.output };
        return refuse(502, 'The speech server answers something else than a text.');
      }
      if (response.status === 400 && timed && tellsTimes) {
        tellsTimes = false;
        const untimed = await ask(path, heard, stopped);
        // It was something else that it refused.
        if (!untimed.ok) tellsTimes = true;
        return untimed;
      }
      return refusalOf(response, key ? body.replaceAll(key, '…') : body);
    } catch {
      // Whatever the network says, the person can only try again later.
      return away('The speech server cannot be reached.');
    }
  };

  return {
    transcribe: (heard, stopped) => ask('transcriptions', heard, stopped),
    // These take no language: they find out what is spoken.
    translate: (heard, stopped) => ask('translations', { ...heard, language: undefined }, stopped),
  };
}

const away = (detail: string, retryAfterSeconds = WAIT_SECONDS) =>
  refuse(503, detail, { reason: 'speech_server_away', retryAfterSeconds });

const errorSchema = v.object({ error: v.union([v.string(), v.object({ message: v.string() })]) });

function refusalOf({ status, headers }: Response, body: string): Refusal {
  if (status === 429 || [502, 503, 504].includes(status)) {
    const waitMs = parseRetryAfter(headers.get('retry-after'));
    return away('The speech server is busy.', waitMs === null ? undefined : waitMs / 1000);
  }
  const read = v.safeParse(errorSchema, jsonIn(body));
  const error = read.success ? read.output.error : body;
  const says = (typeof error === 'string' ? error : error.message).slice(0, 300);
  // The person in front of the page can do nothing about it, whoever started the service can.
  console.error(`The speech server refuses with ${status}: ${says}`);
  if (status === 413) return refuse(413, 'The speech server takes no sound of this length.');
  const reason = 'speech_server_refuses';
  return refuse(status < 500 && status !== 401 && status !== 403 ? 422 : 502, says, { reason });
}

function endingOf(contentType: string): string {
  const [, subtype = ''] = /^\w+\/(?:x-)?([\w-]+)/.exec(contentType) ?? [];
  return subtype === 'mpeg' ? 'mp3' : subtype || 'wav';
}
