import type { XmlElement } from '../../office/xmlNodes.ts';
import { childOf, valueOf } from '../file/names.ts';
import type { Formats, Surroundings } from '../formats/formats.ts';
import { bordersOf, type Border, type Borders, type Side } from '../formats/paragraphFormat.ts';
import { shadeOf } from '../formats/textFormat.ts';
import type { Nodes } from '../text/nodes.ts';
import type { Cell, Grid } from './grid.ts';
import {
  joinedParts,
  marginsOf,
  partsAt,
  readTableStyle,
  tableLook,
  type Extent,
  type Margins,
  type PartStyle,
  type TableStyle,
} from './tableStyle.ts';

const EDGES = ['top', 'right', 'bottom', 'left'] as const;
type Edge = (typeof EDGES)[number];

/** What stands around the text of a cell. */
export interface CellFrame {
  borders: Partial<Record<Edge, Border>>;
  margins: Required<Margins>;
  vertical: string;
}

/** What programs leave free where no file says anything. */
const USUAL = { left: 108, top: 0, right: 108, bottom: 0 };
const PLAIN: PartStyle = {
  paragraph: {},
  text: {},
  shade: undefined,
  borders: {},
  margins: {},
  vertical: undefined,
};

/** How the cells of all tables look. */
export class CellStyles {
  readonly #formats: Formats;
  readonly #styles = new Map<string, TableStyle>();
  /** Equal ones are the same object, so that formats are found once for all cells of a kind. */
  readonly #around = new Map<string, Surroundings>();
  /** By the numbers of their properties. */
  readonly #shades = new Map<number, string | undefined>();

  constructor(formats: Formats) {
    this.#formats = formats;
  }

  /** What the cells of a table give to their paragraphs. */
  around(nodes: Nodes, table: XmlElement, grid: Grid): (cell: Cell) => Surroundings {
    const { id, style, look } = this.#table(nodes, table, grid);
    return (cell) => {
      const parts = partsAt(cell, look, style);
      const shade = this.#shadeOf(nodes.properties(cell.node));
      const key = `${id} ${parts.map(({ part }) => part).join(' ')} ${shade}`;
      let around = this.#around.get(key);
      if (!around) {
        const whole = parts.reduce(
          (lower, { part }) => joinedParts(lower, style.parts.get(part) ?? PLAIN),
          PLAIN,
        );
        const ground = shade ?? whole.shade ?? '';
        this.#around.set(key, (around = { paragraph: whole.paragraph, text: whole.text, ground }));
      }
      return around;
    };
  }

  frames(nodes: Nodes, table: XmlElement, grid: Grid): (cell: Cell) => CellFrame {
    const { style, look, properties } = this.#table(nodes, table, grid);
    const { rows, columns } = look;
    const whole = { row: 0, column: 0, rows, columns };
    const borders = bordersOf(childOf(properties, 'tblBorders')) ?? {};
    const margins = marginsOf(childOf(properties, 'tblCellMar'));
    return (cell) => {
      const own = nodes.properties(cell.node);
      const layers = partsAt(cell, look, style).map(({ part, extent }) => ({
        said: style.parts.get(part) ?? PLAIN,
        extent,
      }));
      // The table's own lines hold against its style as a whole, and yield to the style of a part.
      layers.splice(1, 0, { said: { ...PLAIN, borders, margins }, extent: whole });
      const cellBorders = bordersOf(childOf(own, 'tcBorders')) ?? {};
      const cellMargins = marginsOf(childOf(own, 'tcMar'));
      const vertical = valueOf(own, 'vAlign');
      layers.push({
        said: { ...PLAIN, borders: cellBorders, margins: cellMargins, vertical },
        extent: cell,
      });
      const joined = layers.reduce((lower, { said }) => joinedParts(lower, said), PLAIN);
      return {
        borders: edgesOf(
          cell,
          layers.map(({ said, extent }) => ({ borders: said.borders, extent })),
        ),
        margins: { ...USUAL, ...joined.margins },
        vertical: joined.vertical ?? 'top',
      };
    };
  }

  #table(nodes: Nodes, table: XmlElement, { rows, columns }: Grid) {
    const properties = nodes.properties(table);
    const id = valueOf(properties, 'tblStyle');
    const look = tableLook(childOf(properties, 'tblLook'), rows.length, columns);
    return { properties, id, look, style: this.#styleOf(id) };
  }

  #styleOf(id = ''): TableStyle {
    let style = this.#styles.get(id);
    if (!style) {
      const { theme, styles } = this.#formats;
      style = readTableStyle(theme, styles.chain('table', id || undefined));
      this.#styles.set(id, style);
    }
    return style;
  }

  #shadeOf(properties: XmlElement | undefined): string | undefined {
    const number = this.#formats.distinct.numberOf(properties);
    if (!this.#shades.has(number)) {
      this.#shades.set(number, shadeOf(this.#formats.theme, childOf(properties, 'shd')));
    }
    return this.#shades.get(number);
  }
}

/** Each layer draws lines around what it covers and within; the last one that says anything holds. */
function edgesOf(cell: Extent, layers: readonly { borders: Borders; extent: Extent }[]) {
  const edges: CellFrame['borders'] = {};
  for (const edge of EDGES) {
    for (const { borders, extent } of layers) {
      const line = borders[sideAt(edge, cell, extent)];
      if (line) edges[edge] = line;
      else if (line === null) delete edges[edge];
    }
  }
  return edges;
}

function sideAt(edge: Edge, cell: Extent, extent: Extent): Side {
  switch (edge) {
    case 'top':
      return cell.row === extent.row ? edge : 'insideH';
    case 'bottom':
      return cell.row + cell.rows >= extent.row + extent.rows ? edge : 'insideH';
    case 'left':
      return cell.column === extent.column ? edge : 'insideV';
    default:
      return cell.column + cell.columns >= extent.column + extent.columns ? edge : 'insideV';
  }
}
