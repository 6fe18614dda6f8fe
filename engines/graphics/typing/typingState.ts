import type { TextEngine } from '../canvas/canvasEngine.ts';
import { lineAt, type Writing } from './writing.ts';

/** What was begun in a text and goes on with the next letters. */
interface TypingState {
  id: string;
  heading?: { before: string; level: number };
  code?: { before: string; language: string };
}

const states = new WeakMap<TextEngine, TypingState>();

/** To be called when somebody stops writing in a text, and when they take back what they did. */
export function forgetTyping(engine: TextEngine): void {
  states.delete(engine);
}

/** What stands before it says where it is, whatever others write behind. */
function stateOf({ engine, id, text }: Writing): TypingState {
  const { heading, code, ...state } = states.get(engine) ?? { id };
  if (state.id !== id) return { id };
  return {
    id,
    ...(heading && text.startsWith(heading.before) && { heading }),
    ...(code && text.startsWith(code.before) && { code }),
  };
}

/** The level of the heading that is being written in this line; 0 for none. */
export function openHeading(writing: Writing): number {
  const { heading } = stateOf(writing);
  const { from } = lineAt(writing.text, writing.caret);
  return heading?.before.length === from ? heading.level : 0;
}

export function setHeading(writing: Writing, level: number): void {
  const { heading: _before, ...state } = stateOf(writing);
  const before = writing.text.slice(0, lineAt(writing.text, writing.caret).from);
  states.set(writing.engine, level > 0 ? { ...state, heading: { before, level } } : state);
}

/** The code that has begun before the caret and goes on until somebody ends it. */
export interface OpenCode {
  from: number;
  language: string;
}

export function openCode(writing: Writing): OpenCode | undefined {
  const { code } = stateOf(writing);
  if (!code || writing.caret < code.before.length) return undefined;
  return { from: code.before.length, language: code.language };
}

/** Without a language, the code is over. */
export function setCode(writing: Writing, language?: string): void {
  const { code: _before, ...state } = stateOf(writing);
  const before = writing.text.slice(0, writing.caret);
  states.set(
    writing.engine,
    language === undefined ? state : { ...state, code: { before, language } },
  );
}
