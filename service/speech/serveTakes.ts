import type { Context, Hono } from 'hono';
import * as v from 'valibot';
import {
  TAKE_HEADER,
  TAKE_OFFSET_HEADER,
  TAKES_PATH,
  takeQuerySchema,
  TRANSCRIBE_MAX_BYTES,
  type TakeAnswer,
} from '#lib/bridge/wire/speech.ts';
import { readBytes, refuseLarge } from '../common/body.ts';
import { problem, refuse } from '../common/refusal.ts';
import type { Env, Service } from '../common/service.ts';
import { addToTake, lengthOfTake, placeOfTake, readTake, removeTake, sweepTakes } from './takes.ts';
import { transcribe } from './transcribe.ts';

const requestSchema = v.object({
  ...takeQuerySchema.entries,
  take: v.optional(v.pipe(v.string(), v.maxLength(200))),
  offset: v.optional(v.pipe(v.string(), v.digits(), v.transform(Number)), '0'),
});

/** Takes what somebody says, piece by piece, and writes it down once it is complete. */
export function serveTakes(app: Hono<Env>, service: Service): void {
  app.post(TAKES_PATH, async (c) => {
    const asked = v.safeParse(requestSchema, {
      ...c.req.query(),
      take: c.req.header(TAKE_HEADER),
      offset: c.req.header(TAKE_OFFSET_HEADER),
    });
    const bytes = await readBytes(c.req.raw, TRANSCRIBE_MAX_BYTES);
    if (!bytes) return refuseLarge(c);
    if (!asked.success) return problem(c, refuse(400, asked.issues[0].message));
    const { mode, take, offset, language, timed } = asked.output;

    let sound = bytes;
    let place: string | undefined;
    if (take !== undefined) {
      sweepTakes(service);
      place = placeOfTake(service, c.get('account').id, take);
      const takeLength = lengthOfTake(place);
      if (offset !== takeLength) return answer(c, { held: true, takeLength }, 409);
      if (takeLength + bytes.length > TRANSCRIBE_MAX_BYTES) {
        return problem(c, refuse(413, 'The take is too long.'));
      }
      addToTake(service, place, bytes);
      if (mode === 'hold') return answer(c, { held: true, takeLength: takeLength + bytes.length });
      sound = readTake(place);
    } else if (mode === 'hold') {
      return problem(c, refuse(400, `What is held needs a name: ${TAKE_HEADER}.`));
    }

    const kept = place === undefined ? {} : { held: true, takeLength: sound.length };
    if (sound.length === 0) return answer(c, { ...kept, text: '' });
    const heard = {
      bytes: sound,
      contentType: c.req.header('Content-Type') ?? 'audio/webm',
      language,
      timed: timed === 'true',
    };
    const written = await transcribe(service, heard, c.req.raw.signal);
    if (!written.ok) {
      // The page goes on from what is held, and reads the wait with it.
      const { status, retryAfterSeconds } = written;
      return status === 503 ? answer(c, { ...kept, retryAfterSeconds }, 503) : problem(c, written);
    }
    if (place !== undefined) removeTake(place);
    const { text, segments } = written.said;
    const isTimed = heard.timed && (segments.length > 0 || text === '');
    return answer(c, { ...kept, text, ...(isTimed && { timed: written.said }) });
  });
}

const answer = (c: Context, said: TakeAnswer, status: 200 | 409 | 503 = 200) =>
  c.json(said, status);
