import type { Context, Hono } from 'hono';
import * as v from 'valibot';
import {
  TRANSCRIBE_MAX_BYTES,
  TRANSCRIPTIONS_PATH,
  TRANSLATIONS_PATH,
  type Transcription,
} from '#lib/bridge/wire/speech.ts';
import { readBytes, refuseLarge } from '../common/body.ts';
import { problem, refuse } from '../common/refusal.ts';
import type { Env, Service } from '../common/service.ts';
import { transcribe, translate } from './transcribe.ts';
import { secondsOf } from './wav.ts';

const language = v.pipe(v.string(), v.regex(/^[a-z]{2,3}(-[a-z\d]{2,8})*$/i));
const formSchema = v.object({
  file: v.instance(File),
  language: v.optional(language),
  target_language: v.optional(language, 'en'),
});

/** What stands around the file in a request. */
const FORM_BYTES = 10_000;

/** Writes down what is said in a film or a recording, and when. */
export function serveMedia(app: Hono<Env>, service: Service): void {
  for (const path of [TRANSCRIPTIONS_PATH, TRANSLATIONS_PATH]) {
    app.post(path, async (c) => {
      const body = await readBytes(c.req.raw, TRANSCRIBE_MAX_BYTES + FORM_BYTES);
      if (!body) return refuseLarge(c);
      const form = await readForm(c, body);
      if (!form) return problem(c, refuse(400, 'The request holds no sound.'));
      const { file, language, target_language: into } = form;
      const bytes = new Uint8Array(await file.arrayBuffer());
      const heard = { bytes, contentType: file.type, language, timed: true };
      const { signal } = c.req.raw;
      const written =
        path === TRANSLATIONS_PATH
          ? await translate(service, heard, into, signal)
          : await transcribe(service, heard, signal);
      return written.ok ? c.json(withTimes(written.said, bytes)) : problem(c, written);
    });
  }
}

async function readForm(c: Context<Env>, body: Buffer<ArrayBuffer>) {
  const headers = { 'Content-Type': c.req.header('Content-Type') ?? '' };
  // Not every body is a form, whatever its sender says.
  const form = await new Response(body, { headers }).formData().catch(() => undefined);
  const { success, output } = v.safeParse(formSchema, form && Object.fromEntries(form));
  return success ? output : undefined;
}

/** Where a server tells no times, everything is said from the beginning to the end. */
function withTimes(said: Transcription, sound: Uint8Array): Transcription {
  const { text, segments, duration: end = secondsOf(sound) } = said;
  if (segments.length > 0 || text === '') return said;
  return { ...said, segments: [{ start: 0, end, text }] };
}
