import { normalizeLocale, DEFAULT_LOCALE } from '@dovrane/ui/languages/locale.ts';
import type { Hono } from 'hono';
import { SPEECH_PATH, speechRequestSchema } from '#lib/bridge/wire/speech.ts';
import { readBody } from '../common/body.ts';
import { problem, refuse } from '../common/refusal.ts';
import type { Env } from '../common/service.ts';
import { spokenParts } from './aloud/spokenParts.ts';
import type { Voice } from './voice/voice.ts';

/** About forty minutes of sound, which a page has to hold at once. */
const MOST_LETTERS = 50_000;

/** Reads texts aloud. */
export function serveAloud(app: Hono<Env>, voice: Voice): void {
  app.post(SPEECH_PATH, async (c) => {
    const read = await readBody(c, speechRequestSchema);
    if ('refused' in read) return read.refused;
    const { input, language } = read.body;
    if (input.length > MOST_LETTERS) return problem(c, refuse(413, 'The text is too long.'));
    const parts = spokenParts(input, normalizeLocale(language) ?? DEFAULT_LOCALE);
    if (parts.length === 0) return problem(c, refuse(422, 'The text holds no words.'));
    const sound = await voice.speak(parts, c.req.raw.signal);
    if (!sound) return problem(c, refuse(503, 'The voice does not speak.'));
    return c.body(sound, 200, { 'Content-Type': 'audio/wav' });
  });
}
