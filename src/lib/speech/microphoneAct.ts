import { fetchFrom } from '#lib/area/fetchFrom.ts';
import { t } from '#lib/core/translate.svelte.ts';
import { tellLostPart } from '#lib/loading/tellLostPart.ts';
import { speech } from './area.ts';
import { isTranscriptionEnabled } from './availability.ts';
import { dictation, type DictatedDraft } from './dictation.svelte.ts';

/** The microphone in the bar of a composer; there is none where nobody writes down what is said. */
export function microphoneAct(draft: DictatedDraft) {
  const isIdle = dictation.state === 'idle';
  return {
    voiceLabel: t(isIdle ? 'chat.composer.dictate' : 'chat.composer.endDictation'),
    onvoice: isTranscriptionEnabled() ? () => void pressMicrophone(draft) : undefined,
  };
}

/** Begins a dictation, ends the one under way, or ends the wait for its text. */
export async function pressMicrophone(draft: DictatedDraft): Promise<void> {
  if (dictation.state === 'recording') return (await bring()).endDictation();
  dictation.stop.abort();
  if (dictation.state === 'asking') dictation.state = 'idle';
  else if (dictation.state === 'idle') await begin(draft);
}

async function begin(draft: DictatedDraft): Promise<void> {
  const stop = new AbortController();
  const nothing = { fault: null, preview: '', elapsedMs: 0, levels: [] };
  Object.assign(dictation, { ...nothing, state: 'asking', draft, stop });
  const dictate = await bring().catch(tellLostPart);
  if (stop.signal.aborted) return;
  if (dictate) await dictate.startDictation();
  else dictation.state = 'idle';
}

const bring = () => fetchFrom(speech, () => import('./dictation/dictate.ts'));
