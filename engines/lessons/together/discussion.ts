import * as v from 'valibot';
import type { FlowCrdt } from './flowCrdt.ts';
import type { Author } from './recording.ts';

const message = v.object({
  id: v.string(),
  role: v.picklist(['user', 'agent', 'assistant']),
  /** ISO time. */
  date: v.string(),
  text: v.string(),
  author: v.string(),
  authorId: v.string(),
});

/** What people and agents write to each other about a lesson, in its room. */
export type ChatMessage = v.InferOutput<typeof message>;

const listOf = ({ document }: FlowCrdt) => document.loro.getList('discussion');

export const messagesIn = (crdt: FlowCrdt): ChatMessage[] =>
  listOf(crdt)
    .toArray()
    .flatMap((value) => (v.is(message, value) ? [value] : []));

/** Nobody takes it back by undoing what they wrote in the lesson. */
export function addChatMessage(crdt: FlowCrdt, { author, authorId, kind }: Author, text: string) {
  if (text.trim() === '') return;
  const said: ChatMessage = {
    id: crypto.randomUUID(),
    role: kind === 'agent' ? 'agent' : 'user',
    date: new Date().toISOString(),
    text: text.trim(),
    author,
    authorId,
  };
  crdt.document.edit('discussion', () => listOf(crdt).push(said));
}
