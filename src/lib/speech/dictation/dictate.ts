import { guardUnsaved } from '#lib/bridge/device/unsavedWork.ts';
import { whenPersonGone } from '#lib/bridge/live/cloudSession.svelte.ts';
import { dictation, type DictationFault } from '../dictation.svelte.ts';
import { appendDictation } from './appendDictation.ts';
import { LiveDictation } from './liveDictation.ts';
import { askForMicrophone, keepAwake } from './microphone.ts';

let live: LiveDictation | null = null;
let letSleep = () => {};
let stopGuard = () => {};

/** Asks for the microphone, and records from then on. */
export async function startDictation(): Promise<void> {
  const { signal } = dictation.stop;
  const stream = await askForMicrophone();
  if (typeof stream === 'string') {
    if (!signal.aborted) endWith(stream);
    return;
  }
  const started = signal.aborted ? null : await record(stream, signal);
  // The person has thought better of it, or nothing can be recorded here.
  if (!started || signal.aborted) {
    started?.stop();
    for (const track of stream.getTracks()) track.stop();
    if (!signal.aborted) endWith('noMicrophone');
    return;
  }
  live = started;
  dictation.state = 'recording';
  letSleep = keepAwake();
  // It was unplugged, or taken back: what was said until then is written down.
  const end = () => live === started && void endDictation();
  for (const track of stream.getTracks()) track.addEventListener('ended', end);
  // Who signs out ends all guards, so each dictation stands up for itself.
  stopGuard();
  stopGuard = guardUnsaved(() => dictation.state !== 'idle' || dictation.lost.length > 0);
}

/** Ends the dictation, and puts what was said behind what was typed. */
export async function endDictation(): Promise<void> {
  const { draft } = dictation;
  const said = await finishDictation();
  if (draft && dictation.draft === draft) draft.text = appendDictation(draft.text, said);
}

/** Stops recording; answers what was said, once that is written down. */
export async function finishDictation(): Promise<string> {
  const { draft, preview } = dictation;
  const ended = live;
  if (dictation.state !== 'recording' || !ended) {
    stopDictationCapture();
    dictation.state = 'idle';
    return '';
  }
  live = null;
  letSleep();
  dictation.state = 'transcribing';
  const { texts } = ended;
  // What was written down until then counts all the same.
  await ended.finish().catch((failure: unknown) => console.error('[speech]', failure));
  await texts.settle();
  // The person has signed out meanwhile.
  if (!draft || dictation.draft !== draft) return '';
  const standIn = texts.hasWords ? '' : preview;
  const said = appendDictation(standIn, texts.text);
  const lost = texts.missing.map((takes) => ({ draft, takes, standIn }));
  dictation.lost = [...dictation.lost, ...lost];
  endWith(said === '' ? 'unheard' : texts.isCut ? 'cut' : null);
  return said;
}

/** Ends all that records, whatever becomes of it. */
export function stopDictationCapture(): void {
  live?.stop();
  live = null;
  letSleep();
}

async function record(stream: MediaStream, signal: AbortSignal): Promise<LiveDictation | null> {
  try {
    const started = new LiveDictation(stream, signal);
    await started.start();
    return started;
  } catch (failure) {
    console.error('[speech] nothing can be recorded', failure);
    return null;
  }
}

function endWith(fault: DictationFault | null): void {
  const { draft } = dictation;
  dictation.state = 'idle';
  dictation.fault = draft && fault && { key: draft.key, fault };
}

whenPersonGone(() => {
  dictation.stop.abort();
  stopDictationCapture();
  Object.assign(dictation, { state: 'idle', draft: null, fault: null, lost: [] });
});
