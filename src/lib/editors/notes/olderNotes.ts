import type { Note } from '@dovrane/engines/notes/notes.ts';

/** What an older version holds. */
export class OlderNotes {
  readonly notes: readonly Note[];

  constructor(notes: readonly Note[]) {
    this.notes = notes;
  }
}
