import { beforeAll, expect, test } from 'vitest';
import { startTogether } from './loroInNode.ts';
import { openPassage, passageOf, redoRun, runsOf, undoRun } from './runs.ts';
import { chance } from './samples/chance.ts';
import { link } from './samples/linked.ts';
import { seedTable, tableText, writeText } from './table.ts';

beforeAll(startTogether);

const run = { key: 'run', by: 'Agent', at: '2026-01-01T00:00:00Z' };
const write = (table: ReturnType<typeof seedTable>, at: number, remove: number, insert: string) =>
  writeText(table, { at, remove, insert });
const runWrites = (table: ReturnType<typeof seedTable>, ...edit: [number, number, string]) => {
  const passage = openPassage(table, run);
  write(passage, ...edit);
  passage.free();
};

test('a run taken back or put back from two pages at once is so once, and what people wrote stays', () => {
  const [ada, bo] = [0, 1].map(() => seedTable('The cat sat.'));
  if (!ada || !bo) throw new Error('Two tables are needed');
  const pass = link(ada, bo);
  openPassage(ada, run).free();
  expect(runsOf(ada), 'nothing is written yet').toEqual([]);
  runWrites(ada, 4, 3, 'dog');
  runWrites(ada, 11, 1, ' down.');
  pass();
  write(bo, 0, 0, 'Look! ');
  pass();
  expect(tableText(ada)).toBe('Look! The dog sat down.');

  expect([undoRun(ada, 'run'), undoRun(bo, 'run')]).toEqual([true, true]);
  pass();
  expect(runsOf(ada)).toEqual([{ ...run, undone: true }]);
  expect([tableText(ada), tableText(bo)]).toEqual(Array(2).fill('Look! The cat sat.'));
  expect(undoRun(ada, 'run')).toBe(false);

  expect([redoRun(ada, 'run'), redoRun(bo, 'run')]).toEqual([true, true]);
  pass();
  expect(runsOf(bo)).toEqual([{ ...run, undone: false }]);
  expect([tableText(ada), tableText(bo)]).toEqual(Array(2).fill('Look! The dog sat down.'));
  undoRun(bo, 'run');
  runWrites(bo, 0, 4, 'See');
  expect(runsOf(bo)[0]?.undone, 'it went on').toBe(false);
  expect(undoRun(bo, 'run')).toBe(true);
  expect(tableText(bo)).toBe('Look! The cat sat.');
  redoRun(bo, 'run');
  pass();
  expect([tableText(ada), tableText(bo)]).toEqual(Array(2).fill('See! The dog sat down.'));
});

test('a passage under way can be taken back by two who know it unequally, and be gone on with', () => {
  const [ada, bo] = [seedTable('The cat sat.'), seedTable('The cat sat.')];
  const pass = link(ada, bo);
  const passage = openPassage(ada, { ...run, part: 'a' });
  write(passage, 7, 0, ' or');
  pass();
  write(passage, 10, 0, ' the dog');
  write(bo, 0, 0, '> ');
  expect([undoRun(ada, 'run'), undoRun(bo, 'run')]).toEqual([true, true]);
  pass();
  expect([tableText(ada), tableText(bo)]).toEqual(Array(2).fill('> The cat sat.'));

  const { before, after } = passageOf(ada, 'run', 'a') ?? {};
  expect(before && tableText(ada.branch(before))).toBe('The cat sat.');
  const next = openPassage(ada, { ...run, part: 'a' }, after);
  expect(tableText(next)).toBe('The cat or the dog sat.');
  write(next, 18, 0, ' and I');
  write(next, 3, 7, '');
  pass();
  expect([tableText(ada), tableText(bo)]).toEqual(Array(2).fill('> The and I sat.'));
  expect([undoRun(ada, 'run'), undoRun(bo, 'run')]).toEqual([true, true]);
  pass();
  expect([tableText(ada), tableText(bo)]).toEqual(Array(2).fill('> The cat sat.'));
});

test('whatever a run and people did among each other: all letters of the run go, and all that it deleted come back', () => {
  const sorted = (text: string) => [...text].toSorted().join('');
  for (let seed = 0; seed < 30; seed++) {
    const { below, pick } = chance(seed);
    const people = Array.from({ length: 3 }, () => seedTable('abcdefghij'));
    const pass = link(...people);
    const agent = pick(people);
    let typed = 'abcdefghij';
    for (let move = 0; move < 30; move++) {
      const by = below(3) ? undefined : agent;
      const table = by ?? pick(people);
      const at = below(tableText(table).length);
      if (by) runWrites(table, at, below(3), 'XYZ');
      else write(table, at, 0, '.');
      if (!by) typed += '.';
      if (below(2)) pass();
    }
    pass();
    const written = sorted(tableText(agent));
    for (const page of people.slice(0, 2)) expect(undoRun(page, 'run')).toBe(true);
    pass();
    for (const page of people) expect(sorted(tableText(page))).toBe(sorted(typed));
    expect(new Set(people.map(tableText)).size).toBe(1);
    for (const page of people.slice(1)) expect(redoRun(page, 'run')).toBe(true);
    pass();
    for (const page of people) expect(sorted(tableText(page))).toBe(written);
    expect(new Set(people.map(tableText)).size).toBe(1);
    people.forEach((page) => page.free());
  }
});
