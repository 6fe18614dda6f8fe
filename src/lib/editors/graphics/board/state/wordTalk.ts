/** What is said about the words of a text, where others can read that too. */
export interface WordTalk {
  canAdd(shapeId: string): boolean;
  /** Answers by what its words are marked. */
  add(shapeId: string, body: string): string | undefined;
  /** Whether that is still there. */
  has(mark: string): boolean;
  show(mark: string): void;
}
