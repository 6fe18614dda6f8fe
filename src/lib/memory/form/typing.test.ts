import { expect, test } from 'vitest';
import { completeLink, linkBeingTyped } from './linkBeingTyped.ts';
import { memoryNameOf, typedMemoryName } from './memoryName.ts';

test.each([
  ['Ma classe', 'ma-classe', 'ma-classe'],
  ['Ma ', 'ma-', 'ma'],
  ['  Été — 7b!', 'ete-7b-', 'ete-7b'],
  ['Großes Œuvre', 'grosses-oeuvre', 'grosses-oeuvre'],
  ['你好', '', ''],
  ['a'.repeat(100), 'a'.repeat(80), 'a'.repeat(80)],
])('%j is %j while it is typed, and then %j', (typed, meanwhile, name) => {
  expect(typedMemoryName(typed)).toBe(meanwhile);
  expect(memoryNameOf(typed)).toBe(name);
});

test.each([
  ['See [[Ma cl|', 'ma-cl', 'See [[ma-classe]]|'],
  ['See [[|', '', 'See [[ma-classe]]|'],
  ['[[ma|-ecole]] and so on', 'ma', '[[ma-classe]]| and so on'],
  ['[[a]] and [[m|, then', 'm', '[[a]] and [[ma-classe]]|, then'],
  ['See [[ma]]|', null, null],
  ['See [ma|', null, null],
  ['See [[one\ntwo|', null, null],
])('in %j the link %j is being typed, and becomes %j', (marked, query, completed) => {
  const caret = marked.indexOf('|');
  const text = marked.replace('|', '');
  const link = linkBeingTyped(text, caret);
  expect(link?.query ?? null).toBe(query);
  if (!link) return;
  const done = completeLink(text, link, caret, 'ma-classe');
  expect(`${done.text.slice(0, done.caret)}|${done.text.slice(done.caret)}`).toBe(completed);
});
