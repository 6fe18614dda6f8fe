import { InputRule, inputRules, textblockTypeInputRule } from '@tiptap/pm/inputrules';
import type { MarkType } from '@tiptap/pm/model';
import { lessonSchema } from '../document/schema.ts';

const { nodes, marks } = lessonSchema;

/** Words between signs, closed at the caret, take the mark; what is typed next does not. */
const closing = (signs: RegExp, mark: MarkType): InputRule =>
  new InputRule(signs, (state, [whole, before = '', words = ''], start, end) => {
    if (!words || !state.doc.resolve(start).parent.type.allowsMarkType(mark)) return null;
    const from = start + before.length;
    const sign = (whole.length - before.length - words.length) >> 1;
    const { tr } = state;
    // The last sign is being typed, so it does not stand there yet.
    tr.delete(from + sign + words.length, end);
    tr.delete(from, from + sign);
    tr.addMark(from, from + words.length, mark.create());
    return tr.removeStoredMark(mark);
  });

export const typingRules = inputRules({
  rules: [
    textblockTypeInputRule(/^##\s$/, nodes.heading, { level: 3, variant: 'h3' }),
    textblockTypeInputRule(/^#\s$/, nodes.heading, { level: 2, variant: 'h2' }),
    textblockTypeInputRule(/^>\s$/, nodes.quote),
    textblockTypeInputRule(/^```$/, nodes.code_block, { language: 'text' }),
    closing(/(^|\s)\*\*([^*\s](?:[^*]*[^*\s])?)\*\*$/, marks.bold),
    closing(/(^|\s)\*([^*\s](?:[^*]*[^*\s])?)\*$/, marks.italic),
    closing(/(^|\s)`([^`]+)`$/, marks.code),
  ],
});
