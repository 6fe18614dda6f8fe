import type { XmlElement } from '../../../office/xmlNodes.ts';
import type { Outline, Place, SceneShape, TableCell } from '../../scene.ts';
import type { SlideContext } from '../context.ts';
import { fillIn, readFill } from '../fills.ts';
import { numberOf, partOf } from '../names.ts';
import { readOutline } from '../outline.ts';
import { ANCHORS, turnOf } from '../text/bodyLook.ts';
import { readText } from '../text/readText.ts';
import { rowHeights } from './rowHeights.ts';
import { areaOf, isCovered, tableGrid, type Area, type TableGrid } from './tableGrid.ts';
import { tableStyle, type TableStyle } from './tableStyle.ts';

/** The cells of the table in a frame that stands at this place. */
export function readTable(frame: XmlElement, place: Place, context: SlideContext): SceneShape[] {
  const table = [...frame.all()].find(({ local }) => local === 'tbl');
  if (!table) return [];
  const grid = tableGrid(table);
  const style = tableStyle(table, grid.heights.length, grid.widths.length, context);
  const id = numberOf(partOf(partOf(frame, 'nvGraphicFramePr'), 'cNvPr')?.get('id')) ?? 0;

  const cells = grid.cells.flatMap((line, row) =>
    line.flatMap((cell, column) => {
      if (isCovered(cell)) return [];
      const area = areaOf(cell, row, column, grid);
      const [rows, columns] = [area.lastRow - row + 1, area.lastColumn - column + 1];
      const edges = edgesOf(area, grid, style, context);
      const fill = fillIn(partOf(cell, 'tcPr'));
      return {
        cell: { table: id, row, column, rows, columns, ...(edges && { edges }) },
        ...(fill ? readFill(fill, context) : style.fill(area)),
        ...textOf(cell, style.letters(area), context),
      };
    }),
  );
  const heights = rowHeights(grid.heights, grid.widths, cells);
  return cells.map((one) => {
    const { row, column, rows, columns } = one.cell;
    const x = place.x + sum(grid.widths.slice(0, column));
    const y = place.y + sum(heights.slice(0, row));
    const w = sum(grid.widths.slice(column, column + columns));
    const h = sum(heights.slice(row, row + rows));
    return { id: 0, geom: 'rect', x, y, w, h, ...one };
  });
}

const sum = (sizes: readonly number[]) => sizes.reduce((all, one) => all + one, 0);

/** Cells keep in their own properties what shapes say of their text's place. */
function textOf(
  cell: XmlElement,
  letters: readonly XmlElement[],
  context: SlideContext,
): Partial<SceneShape> {
  const body = partOf(cell, 'txBody');
  if (!body) return {};
  const look = partOf(cell, 'tcPr');
  const room = (name: string, usual: number) => numberOf(look?.get(name)) ?? usual;
  const defaults = partOf(context.presentation, 'defaultTextStyle');
  const vert = turnOf(look?.get('vert'));
  return {
    ...readText(body, context, defaults ? [...letters, defaults] : letters),
    ins: [room('marL', 91_440), room('marT', 45_720), room('marR', 91_440), room('marB', 45_720)],
    anchor: ANCHORS[look?.get('anchor') ?? ''] ?? 'top',
    ...(vert && { vert }),
  };
}

const SIDES = [
  { side: 'l', opposite: 'r', line: 'lnL', theirs: 'lnR', down: 0, across: -1 },
  { side: 't', opposite: 'b', line: 'lnT', theirs: 'lnB', down: -1, across: 0 },
  { side: 'r', opposite: 'l', line: 'lnR', theirs: 'lnL', down: 0, across: 1 },
  { side: 'b', opposite: 't', line: 'lnB', theirs: 'lnT', down: 1, across: 0 },
] as const;

/** Neighbours draw the same line between them. Where both say how it looks, the later one is heard. */
function edgesOf(
  area: Area,
  grid: TableGrid,
  style: TableStyle,
  context: SlideContext,
): TableCell['edges'] {
  const edges: NonNullable<TableCell['edges']> = {};
  for (const { side, opposite, line, theirs, down, across } of SIDES) {
    const row = down > 0 ? area.lastRow : area.row;
    const column = across > 0 ? area.lastColumn : area.column;
    const neighbour = grid.cells[row + down]?.[column + across];
    const own =
      lineOf(grid.cells[row]?.[column], line) ?? lineOf(grid.cells[area.row]?.[area.column], line);
    const other = lineOf(neighbour, theirs);
    const said = down + across > 0 ? (other ?? own) : (own ?? other);
    const beyond = neighbour && areaOf(neighbour, row + down, column + across, grid);
    const edge = said
      ? readOutline([said], context)
      : wider(style.edge(area, side), beyond && style.edge(beyond, opposite));
    if (edge) edges[side] = edge;
  }
  return Object.keys(edges).length > 0 ? edges : undefined;
}

/** A line without a fill says nothing of whether it is drawn. */
function lineOf(cell: XmlElement | undefined, name: string): XmlElement | undefined {
  const line = partOf(partOf(cell, 'tcPr'), name);
  return fillIn(line) && line;
}

const wider = (one: Outline | undefined, other: Outline | undefined) =>
  (other?.w ?? 0) > (one?.w ?? 0) ? other : one;
