import { refuse } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import type { Heard, Written } from './speechServer.ts';
import { translateLines } from './translateLines.ts';

/** Writes down what is said, for as long as somebody waits for it. */
export async function transcribe(
  { speechServer: server, stopping }: Service,
  heard: Heard,
  left: AbortSignal,
): Promise<Written> {
  return server ? server.transcribe(heard, AbortSignal.any([left, stopping])) : nobodyThere();
}

/** The same in another language. Speech servers know English alone, so a language model does the rest. */
export async function translate(
  { speechServer: server, model, stopping }: Service,
  heard: Heard,
  into: string,
  left: AbortSignal,
): Promise<Written> {
  if (!server) return nobodyThere();
  const stopped = AbortSignal.any([left, stopping]);
  if (isSameLanguage(into, 'en')) return server.translate(heard, stopped);
  const written = await server.transcribe(heard, stopped);
  if (!written.ok || isSameLanguage(into, written.said.language)) return written;
  const { text, segments, duration } = written.said;
  const lines = segments.length > 0 ? segments.map((segment) => segment.text) : [text];
  const translated = model && (await translateLines(model, lines, into, stopped));
  if (!translated) {
    const reason = 'no_translation';
    return refuse(503, 'No language model translates into this language.', { reason });
  }
  return {
    ok: true,
    said: {
      text: translated.join(' ').trim(),
      segments: segments.map((segment, index) => ({ ...segment, text: translated[index] ?? '' })),
      language: into,
      duration,
    },
  };
}

const nobodyThere = () =>
  refuse(503, 'Nothing here writes speech down.', { reason: 'no_speech_server' });

/** Servers name a language by its code or in English: "de", "german". */
function isSameLanguage(code: string, named: string | undefined): boolean {
  const { language } = new Intl.Locale(code);
  const name = new Intl.DisplayNames(['en'], { type: 'language' }).of(language);
  return [language, name?.toLowerCase()].includes(named?.toLowerCase());
}
