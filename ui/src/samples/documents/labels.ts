/*
 * Gives the kinds and states of documents their words on screen, and the states a tone.
 */
import type { Tone } from '../../chips/tones.ts';
import type { FileKind } from '../../files/fileKindOf.ts';
import type { DocumentState } from './sampleDocuments.ts';

/**
 * An array, so it has an order; the compiler does not notice when a FileKind is absent here.
 */
export const KINDS: readonly { value: FileKind; label: string }[] = [
  { value: 'doc', label: 'Text' },
  { value: 'slides', label: 'Slides' },
  { value: 'pdf', label: 'PDF' },
  { value: 'audio', label: 'Recording' },
  { value: 'sheet', label: 'Table' },
];

/**
 * Keyed by DocumentState, so a new state does not compile until it has a label and a tone.
 */
export const STATES: Readonly<Record<DocumentState, { label: string; tone: Tone }>> = {
  draft: { label: 'Draft', tone: 'neutral' },
  review: { label: 'In review', tone: 'pending' },
  published: { label: 'Published', tone: 'good' },
};
