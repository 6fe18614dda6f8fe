import type { TextEngine } from '../canvas/canvasEngine.ts';
import { convertLineOnEnter, endFence } from './convertLineOnEnter.ts';
import { continueListOnEnter } from './lists.ts';
import { CODE, headingLook, isCode } from './looks.ts';
import { markdownOnType } from './markdownOnType.ts';
import { mathOnType } from './mathOnType.ts';
import { openCode } from './typingState.ts';
import { endWord, typographyOnType } from './typographyOnType.ts';
import { goOnPlainly, lineAt, lookOf, wears, writingOf, type Writing } from './writing.ts';

/**
 * To be called after each typed letter. Says whether it has become something else, which people can take back by itself.
 */
export function afterLetter(engine: TextEngine): boolean {
  const writing = writingOf(engine);
  if (!writing || writing.caret === 0) return false;
  if (openCode(writing)) markdownOnType(engine);
  if (isWritingCode(writing)) return false;
  return markdownOnType(engine) || typographyOnType(engine) || mathOnType(engine);
}

/** Signs have other meanings in code. */
export const isWritingCode = (writing: Writing) =>
  openCode(writing) !== undefined ||
  isCode(lookOf(writing, writing.caret - 1)) ||
  isBegunCode(writing);

/** A backquote before a word: what follows is code once there is a second one. */
function isBegunCode({ text, caret }: Writing): boolean {
  const line = text.slice(lineAt(text, caret).from, caret);
  return /(?:^|[\s([{"“«])`[^\s`][^`]*$/.test(line);
}

/**
 * Enter, with all that a line becomes once it is written. `onreplaced` is called between that and the new line, so that
 * people can take back each by itself.
 */
export function writeLineEnd(engine: TextEngine, onreplaced = () => {}): void {
  const chosen = writingOf(engine);
  if (chosen && chosen.from < chosen.caret) engine.editorInsert('');
  const writing = writingOf(engine);
  if (!writing) return;
  if (isLineOfCode(writing)) {
    if (!endFence(writing)) engine.editorInsert('\n');
    return;
  }
  if (endWord(writing, writing.caret)) onreplaced();
  if (continueListOnEnter(engine)) return;
  const next = convertLineOnEnter(engine);
  const written = writingOf(engine) ?? writing;
  const isEmpty = lineAt(written.text, written.caret).text === '';
  // A line that held nothing but signs is the next one itself.
  if (isEmpty && lineAt(writing.text, writing.caret).text !== '') return;
  if (written.text !== writing.text) onreplaced();
  engine.editorInsert(`\n${next}`);
  endHeading(written);
}

/** A heading is one line. */
function endHeading(before: Writing): void {
  const { bold = before.shape.bold, fontSize = 0 } = lookOf(before, before.caret - 1);
  const writing = writingOf(before.engine);
  if (!writing || !bold || fontSize < before.shape.fontSize) return;
  const isEmpty = lineAt(writing.text, writing.caret).text === '';
  if (isEmpty) goOnPlainly(writing, headingLook(1, fontSize));
}

const isLineOfCode = (writing: Writing) => {
  const { from, to } = lineAt(writing.text, writing.caret);
  return openCode(writing) !== undefined || (from < to && wears(writing, from, to, CODE));
};
