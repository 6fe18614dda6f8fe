import { expect, it } from 'vitest';
import { chance } from '../../together/samples/chance.ts';
import type { SectionRecord } from '../records.ts';
import { breakPages, type FlowBlock, NO_PAGES } from './breakPages.ts';

const usual: SectionRecord = {
  from: 0,
  type: 'nextPage',
  w: 800,
  h: 1000,
  mt: 100,
  mb: 100,
  ml: 100,
  mr: 100,
  hy: 50,
  fy: 50,
  titlePg: false,
  headers: [-1, -1, -1],
  footers: [-1, -1, -1],
  cols: 1,
  colGap: 20,
  colLine: false,
  fmt: 'decimal',
};

it('breaks the same pages from where something has changed as from the beginning', () => {
  const sections = [
    usual,
    { ...usual, cols: 2, type: 'continuous' as const },
    { ...usual, type: 'continuous' as const },
    { ...usual, first: { mt: 300, mb: 100 } },
  ];
  let kept = 0;
  for (let seed = 0; seed < 300; seed += 1) {
    const { below, pick } = chance(seed);
    const make = (section: number): FlowBlock => {
      const height = below(30) ? 20 * below(9) : 2500;
      const notes = below(9) ? [] : [{ id: 'note', height: 20 * (1 + below(40)), line: 20 }];
      return {
        look: '',
        push: 0,
        before: 10 * below(3),
        height,
        empty: below(12) === 0,
        break: pick(['', '', '', '', '', '', '', '', 'column', 'page']),
        keepNext: below(6) === 0,
        section,
        notes,
        cuts: () => Array.from({ length: height / 20 }, (_, line) => 20 * (line + 1)),
      };
    };
    let blocks = Array.from({ length: 150 }, (_, at) =>
      make([0, 1, 1, 1, 2, 2, 3, 3][Math.floor(at / 20)] ?? 0),
    );
    let before = NO_PAGES;
    for (let move = 0; move < 8; move += 1) {
      const now = breakPages(blocks, sections, before);
      expect(now, `${seed} ${move}`).toEqual(breakPages(blocks, sections));
      kept += now.pages.filter((page) => before.pages.includes(page)).length;
      before = now;
      const at = below(blocks.length);
      const put = Array.from({ length: below(3) }, () => make(blocks[at]?.section ?? 0));
      blocks = blocks.toSpliced(at, below(3), ...put);
    }
  }
  // Most of them are not even looked at.
  expect(kept).toBeGreaterThan(30_000);
});

it('makes the columns as long as each other above text that goes on below them', () => {
  const line = { look: '', push: 0, before: 0, height: 20, empty: false, keepNext: false };
  const make = (section: number, more = {}): FlowBlock => ({
    ...line,
    break: '',
    section,
    notes: [],
    cuts: () => [20],
    ...more,
  });
  const columns = { ...usual, cols: 2, type: 'continuous' as const };
  const below = { ...usual, type: 'continuous' as const };
  const cases: [heads: number[], type: SectionRecord, left: number, top: number][] = [
    [[], below, 5, 120],
    // A heading goes along with its text.
    [[4], below, 4, 120],
    // Nothing goes on below the last columns, so they are filled.
    [[], usual, 9, 0],
  ];
  for (const [heads, last, left, top] of cases) {
    const own = Array.from({ length: 9 }, (_, at) => make(1, { keepNext: heads.includes(at) }));
    const { placements } = breakPages([make(0), ...own, make(2)], [usual, columns, last]);
    const places = placements.flat();
    expect(places.filter(({ column }, at) => column === 0 && at > 0 && at < 10)).toHaveLength(left);
    expect(places[10]).toMatchObject({ column: 0, top });
  }
});
