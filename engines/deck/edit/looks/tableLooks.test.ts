import { describe, expect, it } from 'vitest';
import type { XmlElement } from '../../../office/xmlNodes.ts';
import { changedSlide, find } from './samples/changedSlide.ts';
import {
  abilities,
  deleteColumn,
  deleteRow,
  insertColumn,
  insertRow,
  mergeCells,
  setSizes,
  splitCell,
} from './tableLooks.ts';

/** Letters name cells; one that stands several times is merged. */
function tableOf(rows: readonly string[]): string {
  const at = (row: number, column: number) => rows[row]?.[column];
  const count = (is: (step: number) => boolean) => {
    let steps = 1;
    while (is(steps)) steps += 1;
    return steps;
  };
  const cells = rows.map((line, row) =>
    Array.from(line, (name, column) => {
      const below = count((step) => at(row + step, column) === name);
      const right = count((step) => at(row, column + step) === name);
      const spans = `rowSpan="${below}" gridSpan="${right}"`;
      const merged = `hMerge="${Number(at(row, column - 1) === name)}" vMerge="${Number(at(row - 1, column) === name)}"`;
      return `<a:tc ${spans} ${merged}><a:txBody><a:bodyPr/><a:p><a:pPr algn="ctr"/><a:r><a:rPr b="1"><a:hlinkClick/></a:rPr><a:t>${name}</a:t></a:r></a:p><a:p/></a:txBody><a:tcPr marL="${column}"/></a:tc>`;
    }).join(''),
  );
  const grid = '<a:gridCol w="120"/>'.repeat(rows[0]?.length ?? 0);
  const written = cells.map((line) => `<a:tr h="100">${line}</a:tr>`).join('');
  return `<p:graphicFrame><p:xfrm><a:off x="0" y="0"/><a:ext cx="9" cy="9"/></p:xfrm><a:graphic><a:graphicData><a:tbl><a:tblGrid>${grid}</a:tblGrid>${written}</a:tbl></a:graphicData></a:graphic></p:graphicFrame>`;
}

/** The table as it is read afterwards, in the same letters; "." for a new cell. */
function drawn(rows: readonly string[], change: (table: XmlElement) => void) {
  const { scene, xml } = changedSlide(tableOf(rows), (slide) => change(find(slide, 'tbl')));
  const lines: string[][] = [];
  for (const { cell, paras } of scene.shapes) {
    if (!cell) continue;
    for (let row = cell.row; row < cell.row + cell.rows; row += 1) {
      for (let column = cell.column; column < cell.column + cell.columns; column += 1) {
        (lines[row] ??= [])[column] = paras?.[0]?.[0]?.t || '.';
      }
    }
  }
  const ends = scene.shapes.map(({ x = 0, w = 0 }) => x + w);
  return { rows: lines.map((line) => line.join('')), width: Math.max(...ends), xml, scene };
}

describe('a table with merged cells', () => {
  const TABLE = ['aab', 'aac', 'def'];
  const cases: [string, (table: XmlElement) => void, string[]][] = [
    ['a row above', (table) => insertRow(table, 0, false), ['...', 'aab', 'aac', 'def']],
    ['a row within', (table) => insertRow(table, 0, true), ['aab', 'aa.', 'aac', 'def']],
    ['a row below', (table) => insertRow(table, 2, true), ['aab', 'aac', 'def', '...']],
    ['a column before', (table) => insertColumn(table, 0, false), ['.aab', '.aac', '.def']],
    ['a column within', (table) => insertColumn(table, 1, false), ['aaab', 'aaac', 'd.ef']],
    ['a column behind', (table) => insertColumn(table, 2, true), ['aab.', 'aac.', 'def.']],
    ['no first row', (table) => deleteRow(table, 0), ['aac', 'def']],
    ['no last row', (table) => deleteRow(table, 2), ['aab', 'aac']],
    ['no first column', (table) => deleteColumn(table, 0), ['ab', 'ac', 'ef']],
    ['no second column', (table) => deleteColumn(table, 1), ['ab', 'ac', 'df']],
    [
      'a and b together',
      (table) => mergeCells(table, { row: 0, column: 2 }, 'down'),
      ['aab', 'aab', 'def'],
    ],
    [
      'all of its top together',
      (table) => {
        mergeCells(table, { row: 0, column: 2 }, 'down');
        mergeCells(table, { row: 0, column: 0 }, 'right');
      },
      ['aaa', 'aaa', 'def'],
    ],
    // Together they would be no rectangle.
    ['a beside c', (table) => mergeCells(table, { row: 0, column: 0 }, 'right'), TABLE],
  ];
  it.each(cases)('gets %s', (_, change, expected) => {
    const { rows, width } = drawn(TABLE, change);
    expect(rows).toEqual(expected);
    expect(width).toBe(360);
  });

  it('is split into the cells that lay below', () => {
    const { rows } = drawn(TABLE, (table) => splitCell(table, { row: 0, column: 0 }));
    expect(rows).toEqual(['aab', 'aac', 'def']);
  });

  it('knows what can be done', () => {
    drawn(TABLE, (table) => {
      const able = (row: number, column: number) => {
        const { mergeRight, mergeDown, split } = abilities(table, { row, column });
        return [mergeRight, mergeDown, split];
      };
      expect(able(0, 0)).toEqual([false, false, true]);
      expect(able(0, 2)).toEqual([false, true, false]);
      expect(able(2, 0)).toEqual([true, false, false]);
    });
    drawn(['a'], (table) => {
      const { deleteRow: row, deleteCol } = abilities(table, { row: 0, column: 0 });
      expect([row, deleteCol]).toEqual([false, false]);
      deleteRow(table, 0);
      deleteColumn(table, 0);
    });
  });
});

it('makes new cells that look like those beside them', () => {
  const { scene } = drawn(['ab'], (table) => insertRow(table, 0, true));
  const [cell] = scene.shapes.slice(-1);
  expect(cell).toMatchObject({
    pa: [1],
    paras: [[{ t: '', b: 1 }]],
    ins: [1, 45_720, 91_440, 45_720],
  });
  expect(cell?.paras?.[0]?.[0]?.link).toBeUndefined();
});

it('sets sizes, and its frame follows', () => {
  const { xml, scene } = drawn(['ab'], (table) =>
    setSizes(table, { column: 1, width: 300, row: 0, height: 900_000 }),
  );
  expect(scene.shapes[1]).toMatchObject({ x: 120, w: 300, h: 900_000 });
  expect(xml).toContain('<a:ext cx="420" cy="900000"/>');
});
