import { copyElement } from '../../../office/copyElement.ts';
import { A } from '../../../office/names.ts';
import { XmlElement } from '../../../office/xmlNodes.ts';
import { fillIn } from '../../read/fills.ts';
import { numberOf, partOf } from '../../read/names.ts';
import { stylePartsOf } from '../../read/tables/styleParts.ts';
import {
  areaOf,
  isCovered,
  tableGrid,
  type Area,
  type Side,
  type TableGrid,
} from '../../read/tables/tableGrid.ts';
import { edgeName, styleNamedBy } from '../../read/tables/tableStyle.ts';
import { sourcesOfLevel } from '../../read/text/textSources.ts';
import { addMissing, childFor, dropChildren, putChild } from '../looks/putChild.ts';
import { brought, styled, type Home } from './home.ts';
import { lettersFrom } from './ownText.ts';

/** The style that leaves all to the cells; every program knows it. */
const NO_STYLE = '{2D5ABB26-0587-4C30-8999-92F81FD0307C}';

const SIDES = [
  { side: 'l', opposite: 'r', line: 'lnL', down: 0, across: -1 },
  { side: 'r', opposite: 'l', line: 'lnR', down: 0, across: 1 },
  { side: 't', opposite: 'b', line: 'lnT', down: -1, across: 0 },
  { side: 'b', opposite: 't', line: 'lnB', down: 1, across: 0 },
] as const;

/** Writes into the cells of a table what its style says of them. */
export function takeTableLook(table: XmlElement, home: Home): void {
  const grid = tableGrid(table);
  const style = styleOf(table, grid, home);
  for (const [row, line] of grid.cells.entries()) {
    for (const [column, cell] of line.entries()) {
      if (isCovered(cell)) continue;
      const area = areaOf(cell, row, column, grid);
      const look = childFor(cell, A, 'tcPr');
      const fill = fillIn(look) ? undefined : style.fill(area);
      if (fill) putChild(look, fill);
      for (const { side, opposite, line, down, across } of SIDES) {
        const y = down > 0 ? area.lastRow + 1 : row + down;
        const x = across > 0 ? area.lastColumn + 1 : column + across;
        const other = grid.cells[y]?.[x];
        const beyond = other && areaOf(other, y, x, grid);
        const edge = wider(style.edge(area, side), beyond && style.edge(beyond, opposite));
        if (edge && !fillIn(partOf(look, line))) putChild(look, renamed(edge, line));
      }
      takeLetters(cell, style.letters(area, cell));
    }
  }
  const options = partOf(table, 'tblPr');
  const fill = fillIn(options);
  if (fill) options?.remove(fill);
  if (options) {
    dropChildren(options, ['tableStyle', 'tableStyleId']);
    childFor(options, A, 'tableStyleId').text = NO_STYLE;
  }
}

/** What the style of a table says of each cell, as elements that can stand there. */
function styleOf(table: XmlElement, { heights, widths }: TableGrid, home: Home) {
  const { theme, presentation } = home.context;
  const options = partOf(table, 'tblPr');
  const style = styleNamedBy(options, home.context);
  const last = { lastRow: heights.length - 1, lastColumn: widths.length - 1 };
  const partsAt = stylePartsOf(style, options, { row: 0, column: 0, ...last });
  return {
    fill(cell: Area): XmlElement | undefined {
      const looks = partsAt(cell).map(({ look }) => partOf(look, 'tcStyle'));
      const said = [...looks, partOf(style, 'tblBg')].find(
        (look) => partOf(look, 'fill') ?? partOf(look, 'fillRef'),
      );
      const own = said ? fillIn(partOf(said, 'fill')) : fillIn(options);
      return own ? brought(own, home) : styled(theme.fills, partOf(said, 'fillRef'), home);
    },
    edge(cell: Area, side: Side): XmlElement | undefined {
      for (const { look, area } of partsAt(cell)) {
        const edges = partOf(partOf(look, 'tcStyle'), 'tcBdr');
        const said = partOf(edges, edgeName(cell, area, side));
        const own = partOf(said, 'ln');
        if (own) return brought(own, home);
        if (said) return styled(theme.lines, partOf(said, 'lnRef'), home);
      }
      return undefined;
    },
    letters(area: Area, cell: XmlElement): XmlElement {
      const from = [
        partOf(cell, 'txBody'),
        ...partsAt(area).map(({ look }) => partOf(look, 'tcTxStyle')),
        partOf(presentation, 'defaultTextStyle'),
      ].filter((one) => one !== undefined);
      return lettersFrom(sourcesOfLevel(from, 0).run, home);
    },
  };
}

/** Not every program hears in cells what a text says for all its letters. */
function takeLetters(cell: XmlElement, look: XmlElement): void {
  for (const one of Array.from(cell.all())) {
    const name = { r: 'rPr', br: 'rPr', fld: 'rPr', p: 'endParaRPr' }[one.local];
    if (name) addMissing(childFor(one, A, name), renamed(look, name));
  }
}

/** Neighbours draw one line between them. */
const wider = (one: XmlElement | undefined, other: XmlElement | undefined) =>
  widthOf(other) > widthOf(one) ? other : one;
const widthOf = (line: XmlElement | undefined) =>
  fillIn(line) ? (numberOf(line?.get('w')) ?? 9525) : 0;

function renamed(element: XmlElement, name: string): XmlElement {
  const other = new XmlElement(element.namespace, name);
  addMissing(other, copyElement(element));
  return other;
}
