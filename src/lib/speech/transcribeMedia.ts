import * as v from 'valibot';
import {
  TRANSCRIBE_MAX_BYTES,
  transcriptionSchema,
  TRANSCRIPTIONS_PATH,
  TRANSLATIONS_PATH,
  type Transcription,
} from '#lib/bridge/wire/speech.ts';
import { HEADER_BYTES, SAMPLE_BYTES } from './encodeWav.ts';
import { soundOf, TRANSCRIBE_SAMPLE_RATE } from './media/soundOf.ts';

/** The longest sound whose file the service takes. */
export const TRANSCRIBE_MAX_SECONDS = Math.floor(
  (TRANSCRIBE_MAX_BYTES - HEADER_BYTES) / (TRANSCRIBE_SAMPLE_RATE * SAMPLE_BYTES),
);

const ERROR_TEXTS = {
  too_long: 'media.transcribe.tooLong',
  no_audio: 'media.transcribe.noAudio',
  unavailable: 'media.transcribe.unavailable',
  failed: 'media.transcribe.failed',
} as const;

export class TranscribeMediaError extends Error {
  override name = 'TranscribeMediaError';
  readonly code: keyof typeof ERROR_TEXTS;
  readonly status: number | undefined;

  constructor(code: keyof typeof ERROR_TEXTS, status?: number) {
    super(`transcription ${code}${status === undefined ? '' : ` (${status})`}`);
    this.code = code;
    this.status = status;
  }
}

/** Says why a sound was not written down, as a text of this area and what it names. */
export function transcribeErrorMessage(failure: unknown) {
  const code = failure instanceof TranscribeMediaError ? failure.code : 'failed';
  const minutes = Math.floor(TRANSCRIBE_MAX_SECONDS / 60);
  return { key: ERROR_TEXTS[code], params: { minutes } };
}

interface Wanted {
  /** The language that is spoken, when it is known. */
  language?: string;
  translateTo?: string;
}

/** Has written down what is said in a film or a recording, and when. */
export async function transcribeMedia(
  address: string,
  wanted: Wanted = {},
): Promise<Transcription> {
  const sound = await soundOf(address, TRANSCRIBE_MAX_SECONDS);
  if (sound === 'no sound') throw new TranscribeMediaError('no_audio');
  if (sound === 'too long') throw new TranscribeMediaError('too_long');
  const { status, body } = await send(sound, wanted);
  if (status === 413) throw new TranscribeMediaError('too_long', status);
  if (UNAVAILABLE.has(status)) throw new TranscribeMediaError('unavailable', status);
  if (status < 200 || status > 299) throw new TranscribeMediaError('failed', status);
  const said = v.safeParse(transcriptionSchema, body);
  if (!said.success) throw new TranscribeMediaError('failed');
  return said.output;
}

/** 0 stands for a request without an answer. */
const UNAVAILABLE = new Set([0, 502, 503, 504]);

async function send(sound: ArrayBuffer, { language, translateTo }: Wanted) {
  const form = new FormData();
  form.set('file', new Blob([sound], { type: 'audio/wav' }), 'audio.wav');
  form.set('response_format', 'verbose_json');
  if (language) form.set('language', language);
  if (translateTo) form.set('target_language', translateTo);
  const path = translateTo ? TRANSLATIONS_PATH : TRANSCRIPTIONS_PATH;
  const request = { method: 'POST', credentials: 'same-origin', body: form } as const;
  const answer = await fetch(path, request).catch(() => null);
  const body: unknown = await answer?.json().catch(() => null);
  return { status: answer?.status ?? 0, body };
}
