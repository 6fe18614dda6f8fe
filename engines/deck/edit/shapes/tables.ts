import type { TableAbilities } from '../records.ts';
import { slideOf } from '../held/heldDeck.ts';
import { cellName, tableIn } from '../held/slideTrees.ts';
import { abilities } from '../looks/tableLooks.ts';
import { DOES, stepText, type TableStep } from '../now/tableNow.ts';
import { writeText } from '../text/editText.ts';
import { EDIT, keyAt, newName, nodeAt, tableOf, touching, type DeckWriter } from '../writer.ts';

interface FoundCell {
  table: string;
  row: number;
  column: number;
  names: { row: string; column: string; lastRow: string; lastColumn: string };
}

function cellAt(writer: DeckWriter, slide: number, shape: number): FoundCell | undefined {
  const node = nodeAt(writer, slide, shape);
  const table = node === undefined ? undefined : tableOf(node);
  const cell = writer.lastRead(keyAt(writer, slide) ?? '')?.scene.shapes[shape]?.cell;
  if (table === undefined || !cell) return undefined;
  const now = writer.now.shape(table);
  const names = now && now.nodes.get(now.element)?.table;
  if (!names) return undefined;
  const { row, column, rows, columns } = cell;
  return {
    table,
    row,
    column,
    names: {
      row: names.rows[row] ?? '',
      column: names.columns[column] ?? '',
      lastRow: names.rows[row + rows - 1] ?? '',
      lastColumn: names.columns[column + columns - 1] ?? '',
    },
  };
}

/** Each step stays a step: so what two people do to a table at once both lasts, and each can be taken back. */
export function changeTable(
  writer: DeckWriter,
  slide: number,
  shape: number,
  step: TableStep,
): boolean {
  const cell = cellAt(writer, slide, shape);
  if (!cell || !isAble(abilitiesAt(writer, slide, shape), step)) return false;
  const { table, names } = cell;
  const isBehind = step === 'rowAfter' || step === 'columnAfter';
  const text = isBehind
    ? stepText(step, names.lastRow, names.lastColumn)
    : stepText(step, names.row, names.column);
  const { changes } = writer;
  const node = newName(slideOf(table));
  const before = textsIn(writer, slide, table);
  changes.edit(EDIT, touching(table), () => {
    changes.set(node, DOES, text);
    changes.place(node, table, changes.kids(table)?.at(-1)?.id);
  });
  if (step.startsWith('merge')) joinTexts(writer, slide, { table, before, names: cell.names });
  return true;
}

/** What the cells of a table say, by their nodes. */
function textsIn(writer: DeckWriter, slide: number, table: string): Map<string, string> {
  const read = writer.refresh(keyAt(writer, slide) ?? '');
  return new Map(
    (read?.shapes ?? []).flatMap((node, at) => {
      if (node === undefined || tableOf(node) !== table) return [];
      const paragraphs = read?.scene.shapes[at]?.paras ?? [];
      return [[node, paragraphs.map((runs) => runs.map(({ t }) => t).join('')).join('\n')]];
    }),
  );
}

/** Cells that become one say what all of them said. */
function joinTexts(
  writer: DeckWriter,
  slide: number,
  { table, before, names }: Pick<FoundCell, 'table' | 'names'> & { before: Map<string, string> },
): void {
  const own = cellName(table, names.row, names.column);
  const left = textsIn(writer, slide, table);
  const covered = [...before].filter(([node, text]) => !left.has(node) && text !== '');
  if (covered.length === 0) return;
  const all = [before.get(own) ?? '', ...covered.map(([, text]) => text)];
  const key = slideOf(table);
  writeText(writer, key, own, all.filter((text) => text !== '').join('\n'));
  for (const [node] of covered) writeText(writer, key, node, '');
}

export function abilitiesAt(writer: DeckWriter, slide: number, shape: number): TableAbilities {
  const cell = cellAt(writer, slide, shape);
  const element = cell && writer.now.shape(cell.table)?.element;
  const table = element && tableIn(element);
  return cell && table ? abilities(table, cell) : NONE;
}

const NONE: TableAbilities = {
  mergeRight: false,
  mergeDown: false,
  split: false,
  deleteRow: false,
  deleteCol: false,
};

function isAble(able: TableAbilities, step: TableStep): boolean {
  switch (step) {
    case 'mergeRight':
    case 'mergeDown':
    case 'split':
      return able[step];
    case 'noRow':
      return able.deleteRow;
    case 'noColumn':
      return able.deleteCol;
    default:
      return true;
  }
}
