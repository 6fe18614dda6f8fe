import type { XmlElement } from '../office/xmlNodes.ts';
import { attribute, childOf, flagOf, twipsOf, valueOf, W } from './file/names.ts';
import {
  alignmentOf,
  alignmentShown,
  runRecords,
  spacingRecord,
  textOf,
} from './paragraphRecords.ts';
import type {
  BorderRecord,
  CellParagraphRecord,
  CellRecord,
  RunRecord,
  TableRecord,
} from './records.ts';
import { borderPixels } from './sections.ts';
import type { Opened, Story, Table } from './story.ts';
import type { CellFrame } from './tables/cellStyles.ts';
import type { Cell, Grid } from './tables/grid.ts';

export function tableRecord(
  { nodes, cellStyles }: Opened,
  node: XmlElement,
  { grid, around }: Table,
): TableRecord {
  const properties = nodes.properties(node);
  const rtl = flagOf(properties, 'bidiVisual') ?? false;
  const frameOf = cellStyles.frames(nodes, node, grid);
  const width = childOf(properties, 'tblW');
  const share = attribute(width, 'type') === 'pct' ? shareOf(attribute(width, 'w')) : undefined;
  return {
    cells: grid.cells.map((cell) => ({
      ...cellRecord(cell, rtl ? mirrored(frameOf(cell)) : frameOf(cell)),
      shd: around(cell).ground,
      turn: TURNS[valueOf(nodes.properties(cell.node), 'textDirection') ?? ''] ?? 0,
    })),
    cols: columnsOf(nodes.children(node), grid, (cell) => nodes.properties(cell)),
    ...(share && { share }),
    al: alignmentOf({ alignment: valueOf(properties, 'jc'), rtl }),
    indL: twipsOf(attribute(childOf(properties, 'tblInd'), 'w')) ?? 0,
    rtl,
    rows: grid.rows.map((row) => {
      const own = nodes.properties(row);
      const height = childOf(own, 'trHeight');
      return {
        h: twipsOf(attribute(height, 'val')) ?? 0,
        exact: attribute(height, 'hRule') === 'exact',
        head: flagOf(own, 'tblHeader') ?? false,
      };
    }),
  };
}

/** "50%", or fiftieths of a percent. */
const shareOf = (written = '0') =>
  Number.parseFloat(written) / (written.endsWith('%') ? 100 : 5000);

/** The file's grid; where it says nothing, what its cells say, and else equal parts of a usual page. */
export function columnsOf(
  children: readonly XmlElement[],
  { columns, cells }: Grid,
  propertiesOf: (cell: XmlElement) => XmlElement | undefined,
): number[] {
  const written = children.find((child) => child.is(W, 'tblGrid'))?.elements() ?? [];
  const widths = written
    .filter((column) => column.is(W, 'gridCol'))
    .map((column) => twipsOf(attribute(column, 'w')) ?? 0);
  return Array.from({ length: columns }, (_, column) => {
    if (widths[column]) return widths[column];
    const cell = cells.find((one) => one.column === column && one.columns === 1);
    const own = childOf(cell && propertiesOf(cell.node), 'tcW');
    const isLength = (attribute(own, 'type') ?? 'dxa') === 'dxa';
    return (isLength && twipsOf(attribute(own, 'w'))) || Math.round(9000 / columns);
  });
}

/** In a table that runs from right to left, "left" is where a row begins. */
const mirrored = ({ borders, margins, vertical }: CellFrame): CellFrame => {
  const { left, right, ...others } = borders;
  return {
    borders: { ...others, ...(left && { right: left }), ...(right && { left: right }) },
    margins: { ...margins, left: margins.right, right: margins.left },
    vertical,
  };
};

const TURNS: Readonly<Record<string, number>> = { btLr: 270, tbRl: 90, tbRlV: 90, tbLrV: 90 };

function cellRecord(cell: Cell, frame: CellFrame): Omit<CellRecord, 'shd' | 'turn'> {
  const { borders, margins, vertical } = frame;
  const line = (side: keyof CellFrame['borders']): BorderRecord | null => {
    const own = borders[side];
    return own ? { c: own.colour || '000000', w: borderPixels(own.width) } : null;
  };
  return {
    r: cell.row,
    ci: cell.column,
    rs: cell.rows,
    cs: cell.columns,
    va: vertical === 'center' ? 1 : vertical === 'bottom' ? 2 : 0,
    pad: [margins.left, margins.top, margins.right, margins.bottom],
    bdr: [line('top'), line('right'), line('bottom'), line('left')],
  };
}

export interface CellPlace {
  opened: Opened;
  story: Story;
  cell: Cell;
}

export function cellParagraphs({ opened, story, cell }: CellPlace): CellParagraphRecord[] {
  return story.blocks(cell.node).blocks.flatMap(({ node }, block) => {
    const paragraph = story.paragraph(node);
    if (!paragraph) return [];
    const { look, marker } = paragraph;
    const { format, level, style } = look;
    const isListed = marker !== undefined && level !== undefined;
    return [
      {
        block,
        ...spacingRecord(format),
        style,
        al: alignmentShown({ opened, paragraph }),
        lvl: isListed ? (format.listLevel ?? 0) : -1,
        fmt: isListed ? (level.kind === 'bullet' ? 5 : 0) : -1,
        glyph: marker ?? '',
        runs: runRecords({ opened, story, paragraph }).map(inCell),
      },
    ];
  });
}

/** Paragraphs of a cell end with a line end, so what ends a line within one is written in another way. */
const inCell = (run: RunRecord): RunRecord => ({ ...run, t: run.t.replaceAll('\n', '\v') });

export const cellText = ({ story, cell }: CellPlace): string =>
  story
    .blocks(cell.node)
    .blocks.flatMap(({ node }) => story.paragraph(node) ?? [])
    .map((paragraph) => textOf(paragraph).replaceAll('\n', '\v'))
    .join('\n');

/** All runs of a cell: together they are its text. */
export const cellRuns = (place: CellPlace): RunRecord[] =>
  cellParagraphs(place).flatMap(({ runs }, order, all) => {
    const last = runs.at(-1);
    return last && order < all.length - 1
      ? [...runs.slice(0, -1), { ...last, t: `${last.t}\n` }]
      : runs;
  });
