import { deckOf, slide } from '@dovrane/engines/deck/read/samples/deckOf.ts';

const SIZE = [12_192_000, 6_858_000] as const;

/**
 * A deck whose slides each have so many shapes with two lines of text, side by side. Pictures of 100 kB only make it as
 * large as decks are.
 */
export function deckOfShapes(
  slides: number,
  shapesOnEach: number,
  { pictures = 0 } = {},
): Uint8Array {
  const text = slide(shapes(shapesOnEach));
  const files = Array.from({ length: pictures }, (_, at) => [
    `ppt/media/image${at}.png`,
    Array.from({ length: 9000 }, () => Math.random().toString(36).slice(2, 13)).join(''),
  ]);
  return deckOf({
    size: SIZE,
    slides: Array.from({ length: slides }, () => text),
    files: Object.fromEntries(files),
  });
}

function shapes(count: number): string {
  const columns = Math.ceil(Math.sqrt(count * 2));
  const [w, h] = [SIZE[0] / columns, SIZE[1] / Math.ceil(count / columns)].map(Math.floor);
  const shape = (order: number) => {
    const [x, y] = [(order % columns) * (w ?? 0), Math.floor(order / columns) * (h ?? 0)];
    return (
      `<p:sp><p:nvSpPr><p:cNvPr id="${order + 2}" name="Shape ${order}"/><p:cNvSpPr/><p:nvPr/></p:nvSpPr>` +
      `<p:spPr><a:xfrm><a:off x="${x}" y="${y}"/><a:ext cx="${(w ?? 0) - 90_000}" cy="${(h ?? 0) - 90_000}"/></a:xfrm>` +
      `<a:prstGeom prst="roundRect"><a:avLst/></a:prstGeom><a:solidFill><a:srgbClr val="88AADD"/></a:solidFill></p:spPr>` +
      `<p:txBody><a:bodyPr/><a:p><a:r><a:rPr sz="900"/><a:t>Shape ${order} says this</a:t></a:r></a:p>` +
      `<a:p><a:r><a:rPr sz="800" b="1"/><a:t>and that</a:t></a:r></a:p></p:txBody></p:sp>`
    );
  };
  return Array.from({ length: count }, (_, order) => shape(order)).join('');
}
