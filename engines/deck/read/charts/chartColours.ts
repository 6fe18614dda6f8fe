import type { XmlElement } from '../../../office/xmlNodes.ts';
import { luminance } from '../../draw/colours.ts';
import { colourOf, digitsOf } from '../colours.ts';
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

/** What its words are written in, if that is light: on a dark slide nobody could read others. */
export function lightInk(space: XmlElement | undefined, context: SlideContext): string | undefined {
  const chart = partOf(space, 'chart');
  const axes = elementsOf(partOf(chart, 'plotArea')).filter(({ local }) => local.endsWith('Ax'));
  const said = [space, ...axes, partOf(chart, 'legend')].map((one) =>
    context.colour(fillIn([...(partOf(one, 'txPr')?.all() ?? [])].find(isLetters))),
  );
  const { theme, colourMap } = context;
  const usual = colourOf(theme.colours.get(colourMap.get('tx1') ?? 'dk1'));
  const ink = said.find((one) => one !== undefined)?.c ?? usual;
  return ink && luminance(ink) > 0.5 ? digitsOf(ink) : undefined;
}

const isLetters = ({ local }: XmlElement) => local === 'defRPr';

const themeColour = (at: number, { theme }: SlideContext): string =>
  theme.colours.get(`accent${(at % 6) + 1}`) ?? '000000';
