import type { LayoutRecord } from '@dovrane/engines/deck/edit/records.ts';
import type { EditorTranslator } from '../texts/editorTexts.ts';

/** By their types: the keys of their names, and what the presentations that begin here call them. */
const NAMES = {
  title: ['layoutTitle', 'Title'],
  secHead: ['layoutSection', 'Section'],
  twoObj: ['layoutTwoContents', 'Two contents'],
  twoTxTwoObj: ['layoutComparison', 'Comparison'],
  titleOnly: ['layoutTitleOnly', 'Title only'],
  blank: ['layoutBlank', 'Blank'],
  picTx: ['layoutPicture', 'Picture with caption'],
} as const;
const USUAL = ['layoutContent', 'Title and content'] as const;

/** What its author calls it, or else what its type is called. */
export function layoutName({ name, type }: LayoutRecord, t: EditorTranslator): string {
  const [key, ours] = isNamed(type) ? NAMES[type] : USUAL;
  return name && name !== ours ? name : t(key);
}

const isNamed = (type: string): type is keyof typeof NAMES => Object.hasOwn(NAMES, type);

/** Those of the file, and the usual ones that it lacks. */
export function offeredLayouts(layouts: readonly LayoutRecord[]): LayoutRecord[] {
  const own = layouts.filter(({ id }) => !id.startsWith('std-'));
  const types = new Set(own.map(({ type }) => type));
  return [...own, ...layouts.filter(({ id, type }) => id.startsWith('std-') && !types.has(type))];
}
