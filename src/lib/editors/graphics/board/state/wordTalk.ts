import type { ReadThread } from '#lib/collab/threadByKey.ts';

/** What is said about the words of a text, where others can read that too. */
export interface WordTalk {
  canAdd(shapeId: string): boolean;
  /** Answers by what its words are marked. */
  add(shapeId: string, body: string): string | undefined;
  /** Whether that is still there. */
  has(mark: string): boolean;
  read(mark: string): ReadThread | undefined;
  reply(mark: string, body: string): void;
  toggleResolved(mark: string): void;
  /** Among all that is said about the drawing. */
  show(mark: string): void;
}
