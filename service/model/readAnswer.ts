import * as v from 'valibot';
import { isEventStreamType, readSseStream } from '#lib/bridge/live/frames.ts';
import { jsonIn } from '#lib/core/jsonIn.ts';
import { gatherAnswer, pieceSchema, type Answer, type Coming } from './answer.ts';
import { readRefusal, type Lack } from './lacks.ts';
import type { SchemaOf } from './writtenCalls.ts';

export type Asked = { ok: true; answer: Answer } | { ok: false; lack: Lack };

/** Reads an answer to its end, and tells it as it comes. */
export async function readAnswer(
  response: Response,
  tell: (coming: Coming) => void,
  schemaOf: SchemaOf,
  quiet: Quiet,
  stopped: AbortSignal,
): Promise<Asked> {
  const answer = gatherAnswer(tell, schemaOf);
  const over = new AbortController();
  let lack: Lack | undefined;
  const take = (data: string) => {
    const { success, output: piece } = v.safeParse(pieceSchema, jsonIn(data));
    if (!success) lack = { why: 'broken_off' };
    else if (piece.error) lack = readRefusal({ status: response.status, body: data });
    else answer.take(piece);
    if (lack || answer.isFull) over.abort();
  };
  if (!isEventStreamType(response.headers.get('content-type'))) take(await response.text());
  else if (response.body) {
    const signal = AbortSignal.any([stopped, over.signal]);
    const reading = readSseStream(
      response.body,
      ({ data }) => {
        if (data?.trim() === '[DONE]') over.abort();
        else if (data !== null && !over.signal.aborted) take(data);
      },
      { signal, onBytes: () => quiet.heard() },
    );
    await reading.catch((error: unknown) => {
      // A server may end without a farewell once all is said.
      if (!over.signal.aborted && !answer.finished) throw error;
    });
  }
  if (lack) return { ok: false, lack };
  return answer.finished
    ? { ok: true, answer: answer.end() }
    : { ok: false, lack: { why: 'broken_off' } };
}

type Quiet = ReturnType<typeof quietAfter>;

/** Fires when nothing was heard for too long. */
export function quietAfter(silence: number) {
  const stop = new AbortController();
  let timer: NodeJS.Timeout | undefined;
  const end = () => clearTimeout(timer);
  return {
    signal: stop.signal,
    /** The next word may take so many times as long as usual. */
    heard(times = 1) {
      end();
      timer = setTimeout(() => stop.abort(), silence * times);
    },
    end,
  };
}
