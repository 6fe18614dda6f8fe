import * as v from 'valibot';
import {
  TAKE_HEADER,
  TAKE_OFFSET_HEADER,
  takeAnswerSchema,
  TAKES_PATH,
  type TakeAnswer,
  type TakeMode,
} from '#lib/bridge/wire/speech.ts';
import { currentLocale } from '#lib/core/translate.svelte.ts';

/** What is shorter is easily taken for another language. */
const SHORT_SECONDS = 10;

/** Bytes of something that somebody says. */
export interface TakeUpload {
  bytes: Blob;
  contentType: string;
  mode: TakeMode;
  /** Names the take when the service is to put its pieces together. */
  takeId: string | null;
  /** Where in the take these bytes begin. */
  takeOffset: number;
  /** How long the whole take is, once that is known. */
  seconds: number | null;
  /** The answer is to say when each part was spoken. */
  timed?: boolean;
}

/** Also a refusal is an answer; 0 stands for an upload that was called off. */
export interface TakeUploadAnswer extends TakeAnswer {
  status: number;
}

export type UploadTake = (upload: TakeUpload, signal: AbortSignal) => Promise<TakeUploadAnswer>;

/** How this page brings the service what somebody says. Without a connection, the upload rejects. */
export function takeUploader(): UploadTake {
  return upload;
}

const SAYING_MORE = new Set([409, 413, 503]);

async function upload(take: TakeUpload, signal: AbortSignal): Promise<TakeUploadAnswer> {
  const { bytes, contentType, takeId, takeOffset } = take;
  try {
    const answer = await fetch(`${TAKES_PATH}?${queryOf(take)}`, {
      method: 'POST',
      credentials: 'same-origin',
      headers: {
        'content-type': contentType,
        ...(takeId !== null && { [TAKE_HEADER]: takeId, [TAKE_OFFSET_HEADER]: String(takeOffset) }),
      },
      body: bytes,
      signal,
    });
    const { status, ok } = answer;
    if (!ok && !SAYING_MORE.has(status)) return { status };
    const said = v.safeParse(takeAnswerSchema, await answer.json().catch(() => ({})));
    return { status, ...(said.success && said.output) };
  } catch (failure) {
    if (signal.aborted) return { status: 0 };
    throw failure;
  }
}

function queryOf({ mode, seconds, timed }: TakeUpload): URLSearchParams {
  const isShort = mode === 'preview' || (seconds !== null && seconds < SHORT_SECONDS);
  return new URLSearchParams({
    mode,
    ...(isShort && { language: currentLocale() }),
    ...(timed && { timed: 'true' }),
  });
}
