import type { XmlElement } from '../../../office/xmlNodes.ts';
import type { SceneRun } from '../../scene.ts';
import { colourOf, digitsOf } from '../colours.ts';
import type { SeenColour, SlideContext } from '../context.ts';
import { fillIn, mainColour } from '../fills.ts';
import { numberOf, partOf } from '../names.ts';
import { readShadows } from '../shadows.ts';
import { attributeOf, childOf, isReference } from './textSources.ts';

export type RunLook = Omit<SceneRun, 't'>;

const USUAL_SIZE = 1800;

/** How letters look that take from these sources; what is as usual is left out, except for size, colour and font. */
export function runLook(from: readonly XmlElement[], context: SlideContext): RunLook {
  const link = context.link(childOf(from.slice(0, 1), 'hlinkClick'));
  const ground = context.colour(childOf(from, 'highlight'));
  const look: RunLook = { sz: numberOf(attributeOf(from, 'sz')) ?? USUAL_SIZE };

  const spacing = numberOf(attributeOf(from, 'spc'));
  const raised = numberOf(attributeOf(from, 'baseline'));
  const strike = attributeOf(from, 'strike');
  if (spacing) look.sp = spacing;
  if (raised) look.base = raised;
  if (isSet(attributeOf(from, 'b'))) look.b = 1;
  if (isSet(attributeOf(from, 'i'))) look.i = 1;
  if (link || (attributeOf(from, 'u') ?? 'none') !== 'none') look.u = 1;
  if (strike === 'sngStrike') look.s = 1;
  if (strike === 'dblStrike') look.ds = 1;

  const colour =
    link && !keepsColour(from[0]) ? themeColour(context, 'hlink') : letterColour(from, context);
  look.c = digitsOf(colour?.c ?? [0, 0, 0]);
  if (colour?.a !== undefined && colour.a < 100_000) look.ca = colour.a;
  if (ground) look.hl = digitsOf(ground.c);

  const shadows = readShadows(childOf(from, 'effectLst'), context);
  if (shadows.length > 0) look.fx = shadows;

  const family = familyOf(from, context);
  const language = attributeOf(from, 'lang');
  if (family) look.f = family;
  if (language) look.lang = language;
  if (link) look.link = link;
  return look;
}

/** Styles of tables write "on" and "off". */
const isSet = (value: string | undefined) => value === '1' || value === 'true' || value === 'on';

function letterColour(from: readonly XmlElement[], context: SlideContext): SeenColour | undefined {
  for (const source of from) {
    const colour = isReference(source) ? context.colour(source) : ownColour(source, context);
    if (colour) return colour;
  }
  return themeColour(context, 'tx1');
}

/** Letters have one colour: that of their outline where one sees through them. */
function ownColour(look: XmlElement, context: SlideContext): SeenColour | undefined {
  const fill = fillIn(look);
  const seen = fill?.local === 'noFill' ? NOTHING : mainColour(fill, context);
  if (seen?.a === undefined) return seen;
  return mainColour(fillIn(partOf(look, 'ln')), context) ?? seen;
}

const NOTHING: SeenColour = { c: [0, 0, 0], a: 0 };

function themeColour({ theme, colourMap }: SlideContext, name: string): SeenColour | undefined {
  const c = colourOf(theme.colours.get(colourMap.get(name) ?? name));
  return c && { c };
}

/** Newer files can say that a link has the colour of its text. */
function keepsColour(own: XmlElement | undefined): boolean {
  const link = partOf(own, 'hlinkClick');
  const said = link && [...link.all()].find(({ local }) => local === 'hlinkClr');
  return said?.get('val') === 'tx';
}

function familyOf(from: readonly XmlElement[], context: SlideContext): string {
  for (const source of from) {
    const name = partOf(source, 'latin')?.get('typeface') ?? referred(source);
    if (name) return context.font(name);
  }
  return context.font('+mn-lt');
}

/** A style names the theme's font for headings or for text. */
function referred(source: XmlElement): string | undefined {
  const reference = source.local === 'fontRef' ? source : partOf(source, 'fontRef');
  const index = reference?.get('idx');
  return index === 'major' ? '+mj-lt' : index === 'minor' ? '+mn-lt' : undefined;
}
