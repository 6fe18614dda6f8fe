import { memoryNameOf } from './memoryName.ts';

/** A link that is open before the caret: "[[ma cl" asks for names that begin with "ma-cl". */
export interface TypedLink {
  /** Where its brackets begin. */
  from: number;
  query: string;
}

export function linkBeingTyped(text: string, caret: number): TypedLink | null {
  const [open, words = ''] = /\[\[([^[\]\n]{0,80})$/.exec(text.slice(0, caret)) ?? [];
  return open === undefined ? null : { from: caret - open.length, query: memoryNameOf(words) };
}

/** Puts the whole link in place of what is typed of it, also of brackets that close it already. */
export function completeLink(
  text: string,
  { from }: TypedLink,
  caret: number,
  name: string,
): { text: string; caret: number } {
  const link = `[[${name}]]`;
  const rest = text.slice(caret).replace(/^[a-z0-9-]*\]\]/, '');
  return { text: text.slice(0, from) + link + rest, caret: from + link.length };
}
