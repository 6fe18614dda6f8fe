import { beforeAll, expect, test } from 'vitest';
import { speak } from '#lib/shell/testTexts.ts';
import type { Card } from '../records.ts';
import { EditedCard } from './editedCard.svelte.ts';
import { besideRemoved, cardsWith, conceptCount, placeOf, stepFrom } from './placeInDeck.ts';

beforeAll(() => speak('en'));

const card = (id: string, more: Partial<Card> = {}): Card => ({
  id,
  kind: 'basic',
  front: `Front ${id}`,
  back: 'Back',
  tags: [],
  competence: null,
  source: null,
  reps: 0,
  updatedAt: null,
  ...more,
});

test('a card that is read again takes nothing away of what is being written', () => {
  const edited = new EditedCard(card('a', { tags: ['one'] }));
  expect(edited.isDirty).toBe(false);
  edited.front += ' ';
  expect(edited.isDirty).toBe(false);
  edited.front = 'Mine';
  edited.follow(card('a', { front: 'Theirs', back: 'Newer', tags: ['two'] }));
  expect(edited).toMatchObject({ front: 'Mine', back: 'Newer', tags: ['two'] });
  expect(edited.changes).toEqual({ front: 'Mine' });

  for (const tag of ['chimie', ' chimie ', '']) {
    edited.newTag = tag;
    edited.addTag();
  }
  expect(edited.changes).toEqual({ front: 'Mine', tags: ['two', 'chimie'] });
});

test('there is always a card to go to, as long as there is one', () => {
  const cards = ['a', 'b', 'c'].map((id) => card(id));
  const gone = placeOf(cards, 'gone');
  expect([gone, stepFrom(cards, gone, 1)?.id, stepFrom(cards, 2, 1)?.id]).toEqual([-1, 'b', 'c']);
  expect(['a', 'c'].map((id) => besideRemoved(cards, id)?.id)).toEqual(['b', 'b']);
  expect(besideRemoved(cards.slice(0, 1), 'a')).toBeUndefined();
});

test('cards are found by question, concept or tag', () => {
  const cards = [card('a', { competence: 'Tides' }), card('b', { tags: ['Moon'] }), card('c')];
  const found = [' tide', 'MOON', 'front c', '', 'x'].map((query) =>
    cardsWith(cards, query)
      .map(({ id }) => id)
      .join(''),
  );
  expect(found).toEqual(['a', 'b', 'c', 'abc', '']);
  expect([conceptCount(cards), conceptCount(cards.slice(0, 1))]).toEqual([1, 0]);
});
