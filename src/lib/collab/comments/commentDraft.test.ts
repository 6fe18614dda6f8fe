import { expect, test } from 'vitest';
import { CommentDraft } from './commentDraft.svelte.ts';
import { mentionQueryAt } from './mentions.ts';

const people = [
  { id: 'noor', name: 'Noor Haddad' },
  { id: 'ada', name: 'Ada Byron' },
];
const offer = {
  people,
  search: async (query: string) =>
    people.filter(({ name }) => name.toLowerCase().includes(query.toLowerCase())),
  opens: { name: 'Dovrane' },
};

test.each([
  ['@', ''],
  ['Could @no', 'no'],
  ['(@Noor Ha', 'Noor Ha'],
  ['ada@example', null],
  ['@Noor, could', null],
  ['@one two three', null],
])('%j mentions %j', (text, typed) => {
  expect(mentionQueryAt(text, text.length)).toBe(typed);
});

test('a name is completed where it is typed, and goes with its words', async () => {
  const draft = new CommentDraft(
    () => offer,
    () => 'the agent',
  );
  draft.write('Could @no water?');
  await draft.look(9);
  expect(draft.found).toEqual([people[0]]);
  expect(draft.complete({ id: 'noor', name: 'Noor Haddad' }, 9)).toBe(19);
  expect(draft.text).toBe('Could @Noor Haddad water?');
  await draft.look(19);
  expect(draft.typed).toBeNull();

  draft.add({ id: 'agent', name: 'Dovrane' });
  draft.add({ id: 'agent', name: 'Dovrane' });
  draft.write('Could somebody water?');
  expect(draft.take()).toEqual(['Could somebody water?', [{ kind: 'agent', name: 'Dovrane' }]]);
  expect(draft.isEmpty).toBe(true);
  expect((await draft.find('')).map(({ name }) => name)).toEqual([
    'Dovrane',
    'Noor Haddad',
    'Ada Byron',
  ]);
});
