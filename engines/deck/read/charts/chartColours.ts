import type { XmlElement } from '../../../office/xmlNodes.ts';
import { luminance } from '../../draw/colours.ts';
import { colourOf, digitsOf, faded } from '../colours.ts';
import type { SlideContext } from '../context.ts';
import { fillIn, mainColour } from '../fills.ts';
import { elementsOf, numberOf, partOf } from '../names.ts';

/** What a chart takes for those of its series or slices that have no colour of their own. */
type Palette = (at: number) => string;

/**
 * The colours of the chart's style, of which there are eight in a row: greys, the theme's colours one after the
 * other, then each of these alone, from dark to light.
 */
export function paletteOf(
  space: XmlElement | undefined,
  count: number,
  { theme }: SlideContext,
): Palette {
  // Newer programs count from 101.
  const named =
    numberOf(
      elementsOf(space)
        .find(({ local }) => local === 'style')
        ?.get('val'),
    ) ?? 2;
  const style = ((named % 100) + 7) % 8;
  const accent = (order: number) => theme.colours.get(`accent${order}`) ?? '000000';
  const base = colourOf(style === 0 ? theme.colours.get('dk1') : accent(style - 1));
  if (style === 1 || !base) return (at) => accent((at % 6) + 1);
  // Black only becomes visible as grey.
  const [darkest, range] = style === 0 ? [0.1, 0.7] : [-0.7, 1.4];
  return (at) =>
    digitsOf(faded(base, darkest + (range * (at + 1)) / (Math.max(at, count - 1) + 2)));
}

/** Its own colour, else the palette's. */
export function colourOfSeries(
  series: XmlElement,
  at: number,
  context: SlideContext,
  palette: Palette,
): string {
  const place = numberOf(partOf(series, 'idx')?.get('val')) ?? at;
  return ownColour(series, context) ?? palette(place);
}

/** Each has its own colour, else the one that a series in its place would have. */
export function coloursOfSlices(
  series: XmlElement | undefined,
  count: number,
  context: SlideContext,
  palette: Palette,
): string[] {
  const own = new Map<number, string | undefined>();
  for (const slice of elementsOf(series).filter(({ local }) => local === 'dPt')) {
    own.set(numberOf(partOf(slice, 'idx')?.get('val')) ?? -1, ownColour(slice, context));
  }
  return Array.from({ length: count }, (_, at) => own.get(at) ?? palette(at));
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
