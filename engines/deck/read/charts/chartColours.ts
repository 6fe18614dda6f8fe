import type { XmlElement } from '../../../office/xmlNodes.ts';
import { digitsOf } from '../colours.ts';
import type { SlideContext } from '../context.ts';
import { fillIn, mainColour } from '../fills.ts';
import { elementsOf, numberOf, partOf } from '../names.ts';

/** Its own colour, else the theme's next one. */
export function colourOfSeries(series: XmlElement, at: number, context: SlideContext): string {
  const place = numberOf(partOf(series, 'idx')?.get('val')) ?? at;
  return ownColour(series, context) ?? themeColour(place, context);
}

/** Each has its own colour, else the one that a series in its place would have. */
export function coloursOfSlices(
  series: XmlElement | undefined,
  count: number,
  context: SlideContext,
): string[] {
  const own = new Map<number, string | undefined>();
  for (const slice of elementsOf(series).filter(({ local }) => local === 'dPt')) {
    own.set(numberOf(partOf(slice, 'idx')?.get('val')) ?? -1, ownColour(slice, context));
  }
  return Array.from({ length: count }, (_, at) => own.get(at) ?? themeColour(at, context));
}

/** Lines have theirs in their outline. */
function ownColour(element: XmlElement, context: SlideContext): string | undefined {
  const look = partOf(element, 'spPr');
  const colour =
    mainColour(fillIn(look), context) ?? mainColour(fillIn(partOf(look, 'ln')), context);
  return colour && digitsOf(colour.c);
}

const themeColour = (at: number, { theme }: SlideContext): string =>
  theme.colours.get(`accent${(at % 6) + 1}`) ?? '000000';
