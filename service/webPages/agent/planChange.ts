import { mergeTexts } from '@dovrane/engines/pages/mergeTexts.ts';
import { isHtmlFile } from '@dovrane/engines/pages/siteFiles.ts';
import * as v from 'valibot';
import { isArtifactPath } from '../../artifacts/artifacts.ts';
import type { Plan } from './writeAlong.ts';

export const path = v.pipe(
  v.string(),
  v.check(isArtifactPath),
  v.description('Such as “style.css”'),
);
export const text = v.pipe(v.string(), v.maxLength(1_000_000));

/** What an agent wants of one file. */
export const change = v.object({
  path,
  text: v.pipe(v.optional(text), v.description('The whole file from now on. Read it first')),
  edits: v.pipe(
    v.optional(v.array(v.object({ find: v.pipe(text, v.minLength(1)), replace: text })), []),
    v.description('Passages that each stand there exactly once, word for word'),
  ),
  add: v.pipe(
    v.optional(text, ''),
    v.description('What comes at its end; in HTML, within the body'),
  ),
});
type Change = v.InferOutput<typeof change>;

/** `copy` is the text as the agent has read it. */
export const planOf =
  ({ path, text, edits, add }: Change, copy: string | undefined): Plan =>
  (before) => {
    let next = text ?? before ?? '';
    if (text !== undefined && before !== null) {
      if (copy === undefined) return undefined;
      // Others may have written there since it was read.
      next = mergeTexts(copy, before, text);
    }
    for (const { find, replace } of edits) {
      const at = next.indexOf(find);
      if (at === -1 || next.includes(find, at + 1)) return undefined;
      next = next.slice(0, at) + replace + next.slice(at + find.length);
    }
    const end = isHtmlFile(path) ? next.search(END_OF_BODY) : -1;
    return add === '' ? next : addAt(next, end === -1 ? next.length : end, add);
  };

const END_OF_BODY = /[ \t]*<\/(main|body|html)>\s*(<\/body>\s*)?(<\/html>\s*)?$/i;

const addAt = (text: string, at: number, add: string) => {
  const before = text.slice(0, at);
  return `${before}${before === '' || before.endsWith('\n') ? '' : '\n'}${add}\n${text.slice(at)}`;
};
