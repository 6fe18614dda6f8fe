import type { XmlElement } from '../../../office/xmlNodes.ts';
import type { Outline } from '../../scene.ts';
import type { SlideContext } from '../context.ts';
import { readable } from '../deckFile.ts';
import { fillIn, readFill, type Fill } from '../fills.ts';
import { elementsOf, numberOf, partOf } from '../names.ts';
import { readOutline } from '../outline.ts';
import { builtInStyle } from './builtInStyles.ts';
import { stylePartsOf } from './styleParts.ts';
import type { Area, Side } from './tableGrid.ts';

export interface TableStyle {
  /** What the style says of the cells' letters, the nearest first. */
  letters(cell: Area): XmlElement[];
  fill(cell: Area): Fill;
  edge(cell: Area, side: Side): Outline | undefined;
}

/** The look that a table names, as far as its options ask for it: a header, banded rows. */
export function tableStyle(
  table: XmlElement,
  rows: number,
  columns: number,
  context: SlideContext,
): TableStyle {
  const options = partOf(table, 'tblPr');
  const style = styleNamedBy(options, context);
  const whole = { row: 0, column: 0, lastRow: rows - 1, lastColumn: columns - 1 };
  const partsAt = stylePartsOf(style, options, whole);
  return {
    letters: (cell) => partsAt(cell).flatMap(({ look }) => partOf(look, 'tcTxStyle') ?? []),
    fill: (cell) => {
      const looks = partsAt(cell).map(({ look }) => partOf(look, 'tcStyle'));
      const said = [...looks, partOf(style, 'tblBg')].find(
        (look) => partOf(look, 'fill') ?? partOf(look, 'fillRef'),
      );
      if (said) return filledBy(said, context);
      return readFill(fillIn(options), context);
    },
    edge: (cell, side) => {
      for (const { look, area } of partsAt(cell)) {
        const edges = partOf(partOf(look, 'tcStyle'), 'tcBdr');
        const said = partOf(edges, edgeName(cell, area, side));
        if (said) return drawnBy(said, context);
      }
      return undefined;
    },
  };
}

/** The style that the options of a table name or hold. */
export function styleNamedBy(
  options: XmlElement | undefined,
  { package: file, presentationPart }: SlideContext,
): XmlElement | undefined {
  const own = partOf(options, 'tableStyle');
  if (own) return own;
  const id = partOf(options, 'tableStyleId')?.text.trim() ?? '';
  const styles = elementsOf(readable(file, file.related('tableStyles', presentationPart)));
  return styles.find((one) => one.get('styleId') === id) ?? builtInStyle(id);
}

/** A part of a style tells its border from the lines within it. */
export function edgeName(cell: Area, area: Area, side: Side): string {
  switch (side) {
    case 'l':
      return cell.column === area.column ? 'left' : 'insideV';
    case 'r':
      return cell.lastColumn === area.lastColumn ? 'right' : 'insideV';
    case 't':
      return cell.row === area.row ? 'top' : 'insideH';
    default:
      return cell.lastRow === area.lastRow ? 'bottom' : 'insideH';
  }
}

/** Written out, or one of the theme's own, in a colour of the style's choice. */
function filledBy(look: XmlElement, context: SlideContext): Fill {
  const own = partOf(look, 'fill');
  if (own) return readFill(fillIn(own), context);
  const reference = partOf(look, 'fillRef');
  return readFill(themed(context.theme.fills, reference), context, context.colour(reference));
}

function drawnBy(edge: XmlElement, context: SlideContext): Outline | undefined {
  const own = partOf(edge, 'ln');
  if (own) return readOutline([own], context);
  const reference = partOf(edge, 'lnRef');
  return readOutline([themed(context.theme.lines, reference)], context, context.colour(reference));
}

const themed = (list: readonly XmlElement[], reference: XmlElement | undefined) =>
  list[(numberOf(reference?.get('idx')) ?? 0) - 1];
