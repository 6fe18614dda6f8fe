import type { StartReading } from '#lib/area/atStart.ts';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { singleFlight } from '#lib/bridge/access/sharedRuns.ts';
import { createStateSlot } from '#lib/core/stateSlot.svelte.ts';
import { SPEECH_OFF, type SpeechAvailability } from './speechOff.ts';

/** Null until somebody has asked, and the service had something to say. */
export const speechSlot = createStateSlot<SpeechAvailability | null>('speech', null);

export const speechAtStart: StartReading<SpeechAvailability | null> = {
  slot: speechSlot,
  read: (bridge) => bridge.invoke('speech:availability'),
};

/** Texts can be read aloud. */
export function isSpeechEnabled(): boolean {
  return speechSlot.get()?.speech === true;
}

/** What somebody says can be written down. */
export function isTranscriptionEnabled(): boolean {
  return speechSlot.get()?.transcription === true;
}

/** The longest take that the service writes down as a whole. */
export function speechWindowSeconds(): number {
  return (speechSlot.get() ?? SPEECH_OFF).windowSeconds;
}

/** Asks what there is, unless the page knows already. */
export const loadSpeechAvailability = singleFlight(async () => {
  if (speechSlot.known) return;
  const answer = await ask().catch(() => SPEECH_OFF);
  if (answer) speechSlot.set(answer);
});

const ask = async () => (hasBridge() ? getBridge().invoke('speech:availability') : SPEECH_OFF);
