import { ByteOffsets } from '../../text/byteOffsets.ts';
import type { TextEngine } from '../canvas/canvasEngine.ts';
import type { Look } from '../canvas/writeText.ts';
import { codeTokens, type CodeToken } from './codeTokens.ts';
import { CODE, headingLook, QUOTE } from './looks.ts';
import { openCode, setCode, type OpenCode } from './typingState.ts';
import {
  dress,
  dressRuns,
  goOnAs,
  goOnPlainly,
  lineAt,
  replace,
  writingOf,
  type Writing,
} from './writing.ts';

/** Dark enough to be read on the ground of code. */
const COLOURS: Record<CodeToken['kind'], string> = {
  comment: '#4b5563',
  string: '#166534',
  number: '#9a3412',
  keyword: '#6d28d9',
};

/** Enter in a line that says by signs what it is. Answers what the next line begins with. */
export function convertLineOnEnter(engine: TextEngine): string {
  const writing = writingOf(engine);
  if (!writing?.text) return '';
  if (endFence(writing)) return '';
  const line = lineAt(writing.text, writing.caret);
  const level = /^(#{1,5}) /.exec(line.text)?.[1]?.length ?? 0;
  if (level > 0) {
    dropSigns(writing, level + 1, headingLook(level, writing.shape.fontSize));
  } else if (line.text.startsWith('> ')) {
    const after = dropSigns(writing, 2, QUOTE);
    if (line.text !== '> ') return '> ';
    // Nothing more to quote.
    goOnPlainly(after, QUOTE);
  }
  return '';
}

function dropSigns(writing: Writing, count: number, look: Look): Writing {
  const { from } = lineAt(writing.text, writing.caret);
  const after = replace(writing, from, from + count, '');
  dress(after, from, lineAt(after.text, from).to, look);
  return after;
}

/** Three backquotes begin code, and end it. The line itself goes. */
export function endFence(writing: Writing): boolean {
  const line = lineAt(writing.text, writing.caret);
  const language = /^```([\w-]*)$/.exec(line.text)?.[1];
  if (language === undefined) return false;
  const code = openCode(writing);
  const after = replace(writing, line.from, line.to, '');
  if (code) {
    if (code.from < line.from - 1) dressCode(after, code, line.from - 1);
    goOnPlainly(writingOf(writing.engine) ?? after, CODE);
    setCode(after);
  } else {
    goOnAs(after, CODE, Object.keys(CODE));
    setCode(after, language);
  }
  return true;
}

function dressCode(writing: Writing, { from, language }: OpenCode, to: number): void {
  const code = writing.text.slice(from, to);
  const start = new ByteOffsets(writing.text).toBytes(from);
  const end = start + new ByteOffsets(code).toBytes(code.length);
  const tokens = /^(?:text|txt|plain|plaintext)$/i.test(language) ? [] : codeTokens(code);
  dressRuns(writing, [
    { start, end, ...CODE },
    ...tokens.map((token) => ({
      start: start + token.start,
      end: start + token.end,
      color: COLOURS[token.kind],
    })),
  ]);
}
