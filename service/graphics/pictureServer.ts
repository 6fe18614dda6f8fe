import * as v from 'valibot';
import { parseRetryAfter } from '#lib/bridge/api/retryAfter.ts';
import { jsonIn } from '#lib/core/jsonIn.ts';
import { sidesOf } from '#lib/editors/graphics/channels.ts';
import { refuse, type Refusal } from '../common/refusal.ts';
import { fetchPicture } from '../pictures/fetchPicture.ts';

/** Where pictures are made of words, as the service was told at its start. */
export interface PictureServerOptions {
  /** "images/generations" and "images/edits" stand below it. */
  address: string;
  model?: string | undefined;
  key?: string | undefined;
}

export interface PictureToMake {
  prompt: string;
  /** `<width>x<height>` */
  size: string;
  /** PNG files to begin with; without any, it is a new picture. */
  sources: readonly Uint8Array<ArrayBuffer>[];
}

export type MadePicture =
  { ok: true; bytes: Uint8Array; revisedPrompt?: string | undefined } | Refusal;

/** A server that speaks the widespread protocol of "images". */
export interface PictureServer {
  make(wanted: PictureToMake, stopped: AbortSignal): Promise<MadePicture>;
}

/** Pages wait a little longer. */
const LONGEST_MS = 130_000;
const WAIT_SECONDS = 20;
/** Some models know no others. */
const USUAL_SIZES = ['1024x1024', '1536x1024', '1024x1536'];

const text = v.fallback(v.nullish(v.string()), undefined);
const answerSchema = v.object({
  data: v.tupleWithRest(
    [v.object({ b64_json: text, url: text, revised_prompt: text })],
    v.unknown(),
  ),
});

export function openPictureServer({ address, model, key }: PictureServerOptions): PictureServer {
  const headers: Record<string, string> = key ? { Authorization: `Bearer ${key}` } : {};
  /** It has refused another size, and taken one of these. */
  let knowsUsualSizes = false;

  const send = async ({ prompt, size, sources }: PictureToMake, signal: AbortSignal) => {
    // What answers "which format" differs from server to server, so none is asked for.
    const asked = { ...(model && { model }), prompt, size, n: 1 };
    if (sources.length === 0) {
      const body = JSON.stringify(asked);
      const typed = { ...headers, 'Content-Type': 'application/json' };
      return fetch(`${address}/images/generations`, {
        method: 'POST',
        headers: typed,
        body,
        signal,
      });
    }
    const form = new FormData();
    for (const [name, value] of Object.entries(asked)) form.set(name, String(value));
    for (const [at, bytes] of sources.entries()) {
      form.append('image[]', new Blob([bytes], { type: 'image/png' }), `picture-${at + 1}.png`);
    }
    return fetch(`${address}/images/edits`, { method: 'POST', headers, body: form, signal });
  };

  /** Only the server itself may stand inside our own network. */
  const pictureAt = async (place: string, signal: AbortSignal): Promise<MadePicture> => {
    const url = URL.parse(place, `${address}/`);
    if (url?.protocol === 'data:' || url?.origin === new URL(address).origin) {
      const own = url.protocol === 'data:' ? {} : { headers, redirect: 'error' as const };
      const answer = await fetch(url, { ...own, signal });
      if (answer.ok) return { ok: true, bytes: await answer.bytes() };
      return broken('The picture server does not hand over the picture that it has made.');
    }
    const fetched = await fetchPicture(place, undefined, signal);
    return fetched.ok ? { ok: true, bytes: fetched.bytes } : broken(fetched.detail);
  };

  const make = async (wanted: PictureToMake, signal: AbortSignal): Promise<MadePicture> => {
    const usual = usualSizeFor(wanted.size);
    const size = knowsUsualSizes ? usual : wanted.size;
    const response = await send({ ...wanted, size }, signal);
    const body = await response.text();
    if (response.ok) {
      const { success, output } = v.safeParse(answerSchema, jsonIn(body));
      const [first] = success ? output.data : [];
      const revisedPrompt = first?.revised_prompt ?? undefined;
      if (first?.b64_json) {
        return { ok: true, bytes: Buffer.from(first.b64_json, 'base64'), revisedPrompt };
      }
      if (!first?.url) return broken('The picture server answers something else than a picture.');
      const fetched = await pictureAt(first.url, signal);
      return fetched.ok ? { ...fetched, revisedPrompt } : fetched;
    }
    if (response.status === 400 && size !== usual) {
      knowsUsualSizes = true;
      const again = await make(wanted, signal);
      // It was something else that it refused.
      if (!again.ok) knowsUsualSizes = false;
      return again;
    }
    return refusalOf(response, key ? body.replaceAll(key, '…') : body);
  };

  return {
    async make(wanted, stopped) {
      const late = AbortSignal.timeout(LONGEST_MS);
      try {
        return await make(wanted, AbortSignal.any([stopped, late]));
      } catch {
        // Whatever the network says, the person can only try again later.
        return late.aborted
          ? broken('The picture server takes too long.')
          : broken('The picture server cannot be reached.', 'picture_server_away');
      }
    },
  };
}

/** The one of the usual sizes whose form is nearest. */
function usualSizeFor(size: string): string {
  const formOf = (one: string) => {
    const [width, height] = sidesOf(one);
    return Math.log(width / height);
  };
  const distance = (one: string) => Math.abs(formOf(one) - formOf(size));
  return USUAL_SIZES.reduce((best, one) => (distance(one) < distance(best) ? one : best));
}

const broken = (detail: string, reason = 'picture_server_fails') => refuse(502, detail, { reason });

const errorSchema = v.object({ error: v.union([v.string(), v.object({ message: v.string() })]) });

function refusalOf({ status, headers }: Response, body: string): Refusal {
  if (status === 429) {
    const waitMs = parseRetryAfter(headers.get('retry-after'));
    const retryAfterSeconds = waitMs === null ? WAIT_SECONDS : Math.ceil(waitMs / 1000);
    return refuse(429, 'The picture server is busy.', {
      reason: 'picture_server_busy',
      retryAfterSeconds,
    });
  }
  const read = v.safeParse(errorSchema, jsonIn(body));
  const error = read.success ? read.output.error : '';
  const says = (typeof error === 'string' ? error : error.message).slice(0, 300);
  // Whoever started the service can do something about it.
  console.error(`The picture server refuses with ${status}: ${says}`);
  // A 401 of ours would say that the person is signed out.
  if (status === 401 || status === 403) {
    return broken('The picture server refuses the key of this service.', 'picture_key_refused');
  }
  if (status === 402) return refuse(402, says || 'The picture server has no credit left.');
  if (status === 413) {
    const reason = 'sources_too_large_for_engine';
    return refuse(413, 'The pictures are too large for the picture server.', { reason });
  }
  if (status === 400 || status === 422) {
    return refuse(422, says || 'The picture server refuses this request.', {
      reason: 'picture_refused',
    });
  }
  return broken(says || `The picture server fails with ${status}.`);
}
