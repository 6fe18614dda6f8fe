import type { DvgShape, TableCell, TextSpan } from './shapes.ts';

/** The addresses of the pictures that a shape shows, also those among letters. */
export function picturesIn(shape: DvgShape): string[] {
  const found: string[] = [];
  withPictures(shape, (href) => {
    found.push(href);
    return href;
  });
  return found;
}

/** The same shape with its pictures at other addresses; itself when none changes. */
export function withPictures(shape: DvgShape, change: (href: string) => string): DvgShape {
  switch (shape.kind) {
    case 'image': {
      const href = change(shape.href);
      return href === shape.href ? shape : { ...shape, href };
    }
    case 'text':
      return inLetters(shape, change);
    case 'table': {
      if (!shape.cells) return shape;
      const inCell = (cell: TableCell) => inLetters(cell, change);
      const cells = changed(shape.cells, (row) => changed(row, inCell));
      return cells === shape.cells ? shape : { ...shape, cells };
    }
    default:
      return shape;
  }
}

function inLetters<Of extends { spans?: TextSpan[] | undefined }>(
  of: Of,
  change: (href: string) => string,
): Of {
  if (!of.spans) return of;
  const spans = changed(of.spans, (span) => {
    const embed = span.embed && change(span.embed);
    return embed === span.embed ? span : { ...span, embed };
  });
  return spans === of.spans ? of : { ...of, spans };
}

/** The list itself when nothing in it changes. */
function changed<Item>(list: Item[], change: (item: Item) => Item): Item[] {
  const next = list.map(change);
  return next.some((item, at) => item !== list[at]) ? next : list;
}
