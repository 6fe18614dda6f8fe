import type { SpokenTake } from './dictation/writeDown.ts';

/** What somebody writes in; what they say joins it. */
export interface DictatedDraft {
  readonly key: string;
  text: string;
}

/** What went wrong with a dictation. */
export type DictationFault = 'refused' | 'noMicrophone' | 'unheard' | 'cut' | 'lost';

/** What could not be written down, and left a gap in a draft. */
interface LostWords {
  draft: DictatedDraft;
  takes: readonly SpokenTake[];
  /** What the preview had of them, and stands before the gap until they are found. */
  standIn: string;
}

/** The one dictation that a page can have, as all its composers show it. */
class Dictation {
  state = $state<'idle' | 'asking' | 'recording' | 'transcribing'>('idle');
  /** Where its text goes, whatever is in view by then. */
  draft = $state.raw<DictatedDraft | null>(null);
  fault = $state.raw<{ key: string; fault: DictationFault } | null>(null);
  /** In the order of their gaps. */
  lost = $state.raw<readonly LostWords[]>([]);
  /** What has been understood so far. */
  preview = $state('');
  elapsedMs = $state(0);
  /** How loud it was of late, from 0 to 1, the oldest first. */
  levels = $state.raw<readonly number[]>([]);
  /** Nobody waits any more for what is being asked or written down. */
  stop = new AbortController();
}

export const dictation = new Dictation();

/** What a dictation is at whose text goes into the draft; undefined when none does. */
export function dictationIn({ key }: DictatedDraft) {
  const { state, draft } = dictation;
  return state !== 'idle' && draft?.key === key ? state : undefined;
}

/** What the person has to know beside a draft. */
export function dictationFault({ key }: DictatedDraft): DictationFault | null {
  if (dictation.lost.some(({ draft }) => draft.key === key)) return 'lost';
  return dictation.fault?.key === key ? dictation.fault.fault : null;
}
