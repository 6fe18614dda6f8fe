import { SPEECH_PATH, type SpeechRequest } from '#lib/bridge/wire/speech.ts';
import { currentLocale } from '#lib/core/translate.svelte.ts';

/** What a text sounds like. The service finds out in which language it is. */
export async function fetchSound(input: string, signal: AbortSignal): Promise<Blob> {
  const request: SpeechRequest = { input, language: currentLocale() };
  const answer = await fetch(SPEECH_PATH, {
    method: 'POST',
    credentials: 'same-origin',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(request),
    signal,
  });
  if (!answer.ok) throw new Error(`no voice: ${answer.status}`);
  return answer.blob();
}
