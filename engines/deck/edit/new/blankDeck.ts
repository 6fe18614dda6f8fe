import { newDeck } from '../../write/newDeck.ts';

/** What a deck begins with: a title slide that is to be filled in. The same bytes each time. */
export const blankDeck = (): Uint8Array =>
  newDeck({
    title: '',
    language: 'en',
    slides: [{ kind: 'title', title: '', points: [{ level: 0, words: [] }] }],
  });
