/*
 * Describes the request that asks the service which speech features it has, and checks the answer
 * before the page gets it.
 */
import * as v from 'valibot';
import { trueOnly } from '#lib/bridge/channels/members.ts';
import { route } from '#lib/bridge/channels/route.ts';
import { SPEECH_OFF, type SpeechAvailability } from './speechOff.ts';

/**
 * A window that is no number, or is below 5, becomes that of SPEECH_OFF and does not fail the
 * answer.
 */
const availabilitySchema = v.object({
  speech: trueOnly,
  transcription: trueOnly,
  windowSeconds: v.fallback(v.pipe(v.number(), v.minValue(5)), SPEECH_OFF.windowSeconds),
});

export function normaliseSpeechAvailability(answer: unknown): SpeechAvailability | null {
  return answer === null || answer === undefined ? null : v.parse(availabilitySchema, answer);
}

export const speechRoutes = {
  'speech:availability': route<object, SpeechAvailability>()({
    method: 'GET',
    address: '/v1/audio/availability',
    transform: normaliseSpeechAvailability,
  }),
};
