import { beforeAll, expect, test } from 'vitest';
import { startTogether } from './loroInNode.ts';
import { openHistory } from './history.ts';
import { openPassage } from './runs.ts';
import { link } from './samples/linked.ts';
import { historyOf, seedTable, tableText, writeText } from './table.ts';

beforeAll(startTogether);

function two() {
  const [ada, bo] = [seedTable(''), seedTable('')];
  const pass = link(ada, bo);
  let time = 0;
  const history = historyOf(ada, { now: () => time });
  const add = (table: typeof ada, insert: string) =>
    writeText(table, { at: tableText(table).length, remove: 0, insert });
  return { ada, bo, pass, history, add, wait: () => void (time += 5000) };
}

test('undo takes back one gesture of this person, and what others wrote in between stays', () => {
  const { ada, bo, pass, history, add, wait } = two();
  add(ada, 'first ');
  wait();
  add(ada, 'sec');
  pass();
  add(bo, '[Bo] ');
  pass();
  add(ada, 'ond');
  pass();
  expect(tableText(ada)).toBe('first sec[Bo] ond');
  expect(history.undo()).toBe(true);
  expect(tableText(ada)).toBe('first [Bo] ');
  history.redo();
  expect(tableText(ada)).toBe('first sec[Bo] ond');
  history.undo();
  add(ada, 'new');
  expect(history.undo(), 'what follows an undo is a gesture of its own').toBe(true);
  expect(tableText(ada)).toBe('first [Bo] ');
  history.undo();
  expect(tableText(ada)).toBe('[Bo] ');
  expect(history.undo()).toBe(false);
  pass();
  expect(tableText(bo)).toBe('[Bo] ');
});

test('a gesture that others have half deleted takes no earlier one along', () => {
  const { ada, bo, pass, history, add, wait } = two();
  add(ada, 'keep ');
  wait();
  add(ada, 'gone');
  pass();
  add(bo, '!');
  pass();
  add(ada, 'end');
  pass();
  writeText(bo, { at: 5, remove: 4, insert: '' });
  pass();
  expect(tableText(ada)).toBe('keep !end');
  history.undo();
  expect(tableText(ada)).toBe('keep !');
  history.redo();
  expect(tableText(ada)).toBe('keep !end');
});

test('each part of a document has its own history, and agents have none', () => {
  const { ada, history: text, add, wait } = two();
  const colour = ada.loro.getMap('look');
  const look = openHistory(ada, 'look');
  add(ada, 'mine');
  ada.edit('look', () => colour.set('colour', 'red'));
  wait();
  add(openPassage(ada, { key: 'run', by: 'Agent', at: '' }), ' theirs');
  text.undo();
  expect([tableText(ada), colour.get('colour')]).toEqual([' theirs', 'red']);
  look.undo();
  expect([tableText(ada), colour.get('colour')]).toEqual([' theirs', undefined]);
  expect([text.undo(), look.undo()]).toEqual([false, false]);
  look.redo();
  expect(colour.get('colour')).toBe('red');
});

test('a gesture that no longer has any effect does not swallow an undo', () => {
  const { ada, bo, pass, history, add, wait } = two();
  ada.loro.configDefaultTextStyle({ expand: 'after' });
  add(ada, 'keep gone');
  wait();
  ada.edit('text', () => ada.loro.getText('text').mark({ start: 5, end: 9 }, 'bold', true));
  pass();
  writeText(bo, { at: 5, remove: 4, insert: '' });
  pass();
  expect(history.undo()).toBe(true);
  expect(tableText(ada)).toBe('');
  expect(history.undo()).toBe(false);
});
