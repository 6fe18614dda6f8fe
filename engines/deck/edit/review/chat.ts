import { putRecord } from '../learning/records.ts';
import { recordsOf } from '../now/learningNow.ts';
import type { DeckWriter } from '../writer.ts';

/** What somebody has written into the conversation that a deck carries. */
export interface ChatMessage {
  id: string;
  /** "agent" for the assistant; anything else for people. */
  role: string;
  /** May be empty, like the date. */
  author: string;
  date: string;
  text: string;
}

export const chatNow = (writer: DeckWriter): ChatMessage[] =>
  recordsOf(writer, 'chat').map(({ id, role, author, date, text }) => ({
    id: `${id}`,
    role: String(role ?? ''),
    author: String(author ?? ''),
    date: String(date ?? ''),
    text: String(text ?? ''),
  }));

/** Answers its id; "" for words that say nothing. */
export function say(
  writer: DeckWriter,
  { role, author, text }: Pick<ChatMessage, 'role' | 'author' | 'text'>,
): string {
  if (text.trim() === '') return '';
  return putRecord(writer, 'chat', { role, author, text, date: new Date().toISOString() });
}
