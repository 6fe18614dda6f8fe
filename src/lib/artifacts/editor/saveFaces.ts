import type { Tone } from '@dovrane/ui/chips/tones.ts';
import type { IconSource } from '@dovrane/ui/glyphs/icon.ts';
import { attention, cloud, failed, loading, locked, waiting } from '@dovrane/ui/icons/roles.ts';
import type { CollabWord } from '#lib/collab/words.ts';
import type { EditorChrome, SaveState } from '../stage.ts';

/** A word that stands as it is. */
type PlainWord = Exclude<CollabWord, `bar${string}`> & `save${string}`;

interface ChipFace {
  tone: Tone;
  glyph?: IconSource;
  label: PlainWord;
  tip?: PlainWord;
}

/** What stands beside the name of a document. */
export const SAVE_CHIPS: Readonly<Record<SaveState, ChipFace>> = {
  saved: { tone: 'good', glyph: cloud, label: 'saveSaved' },
  saving: { tone: 'neutral', glyph: loading, label: 'saveSaving', tip: 'saveSavingTip' },
  unsaved: { tone: 'neutral', glyph: waiting, label: 'saveUnsaved', tip: 'saveUnsavedTip' },
  retrying: { tone: 'warn', glyph: loading, label: 'saveRetrying', tip: 'saveRetryingTip' },
  error: { tone: 'bad', glyph: failed, label: 'saveError', tip: 'saveErrorTip' },
  refused: { tone: 'bad', glyph: attention, label: 'saveError', tip: 'saveErrorTip' },
  readonly: { tone: 'neutral', glyph: locked, label: 'saveReadonly' },
};

export interface StripFace {
  tone: 'warn' | 'bad';
  text: PlainWord;
  retries: boolean;
  /** Wide screens show the chip, which says the same. */
  phoneOnly: boolean;
}

/** From so many failures in a row on, a strip under the bar tells of them. */
const MISSED_ENOUGH = 2;

export function saveStripFace(
  status: EditorChrome['saveStatus'],
  { missed, lost }: { missed: number; lost: boolean },
): StripFace | null {
  const phoneOnly = true;
  if (lost) return { tone: 'warn', text: 'saveStripLost', retries: false, phoneOnly: false };
  if (status?.state === 'error') {
    return { tone: 'bad', text: 'saveStripError', retries: true, phoneOnly };
  }
  const isTrying = status?.state === 'retrying' || status?.state === 'saving';
  return isTrying && missed >= MISSED_ENOUGH
    ? { tone: 'warn', text: 'saveStripRetrying', retries: true, phoneOnly }
    : null;
}
