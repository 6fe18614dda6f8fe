import type { EditorTranslator } from '../../texts/editorTexts.ts';

/** How slides can follow one another, by the names that files give it. */
const KINDS = [
  ['', 'transNone'],
  ['fade', 'transFade'],
  ['push', 'transPush'],
  ['wipe', 'transWipe'],
  ['cover', 'transCover'],
  ['split', 'transSplit'],
] as const;

const DIRECTIONS = [
  ['l', 'transToLeft'],
  ['r', 'transToRight'],
  ['u', 'transToTop'],
  ['d', 'transToBottom'],
] as const;

interface Option {
  value: string;
  label: string;
}

/** A kind that is not offered stays, until another one is chosen. */
export function transitionOptions(current: string, t: EditorTranslator): Option[] {
  const offered = KINDS.map(([value, key]) => ({ value, label: t(key) }));
  const isOffered = offered.some(({ value }) => value === current);
  return isOffered ? offered : [...offered, { value: current, label: t('transOther') }];
}

/** None for a kind that goes no way. */
export const directionOptions = (kind: string, t: EditorTranslator): Option[] =>
  ['push', 'wipe', 'cover'].includes(kind)
    ? DIRECTIONS.map(([value, key]) => ({ value, label: t(key) }))
    : [];
