import type { TextEngine } from '@dovrane/engines/graphics/canvas/canvasEngine.ts';
import { isWritingCode } from '@dovrane/engines/graphics/typing/writeByKeys.ts';
import { writingOf } from '@dovrane/engines/graphics/typing/writing.ts';
import { ByteOffsets } from '@dovrane/engines/text/byteOffsets.ts';

/** A sign that opens a list, and what has been written behind it to search there. */
export interface Trigger {
  /** Byte of the sign. */
  at: number;
  query: string;
}

export const slashTrigger = (engine: TextEngine) => triggerBefore(engine, '/');
export const mentionTrigger = (engine: TextEngine) => triggerBefore(engine, '@');

/** It begins a word, and the caret is still in that. Code has such signs of its own. */
function triggerBefore(engine: TextEngine, sign: string): Trigger | undefined {
  const writing = writingOf(engine);
  if (!writing?.text || isWritingCode(writing)) return undefined;
  const { text, caret } = writing;
  const word = text.slice(0, caret).split(/\s/).at(-1) ?? '';
  if (!word.startsWith(sign) || word.includes(sign, 1)) return undefined;
  return { at: new ByteOffsets(text).toBytes(caret - word.length), query: word.slice(1) };
}
