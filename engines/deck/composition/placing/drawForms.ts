import { iconForm } from '../../edit/looks/iconForm.ts';
import { PRESET_FORMS } from '../../draw/forms/presetForms.ts';
import { ICON_STYLES } from '../../../icons/iconStyles.ts';
import { checkGlyphSvg } from '../checkGlyphSvg.ts';
import type { CompositionObject } from '../objects.ts';
import { solid } from './inks.ts';
import { lineXml, readBorder, shadowXml } from './lines.ts';
import type { IconOutline } from './mediaBag.ts';
import {
  groupXml,
  ownForm,
  pointsXml,
  preset,
  rounded,
  shapeXml,
  type Framed,
  type Sheet,
} from './sheet.ts';

export type ObjectOf<Type extends CompositionObject['type']> = Extract<
  CompositionObject,
  { type: Type }
>;

/** A part of an object: its place counts from there. */
export const partOf = (
  { id }: Framed,
  name: string,
  place: Pick<Framed, 'x' | 'y' | 'w' | 'h'>,
): Framed => ({ id: `${id} ${name}`, ...place });

/** Pages draw an edge within its box, office programs in the middle of it. */
export const within = <Shape extends Framed>(object: Shape, edge: number): Shape => ({
  ...object,
  x: object.x + edge / 2,
  y: object.y + edge / 2,
  w: Math.max(0, object.w - edge),
  h: Math.max(0, object.h - edge),
});

const USUAL_LINE = 2;

export function drawShape(object: ObjectOf<'shape'>, sheet: Sheet): string {
  const { shape, fill, stroke, strokeWidth = 0, borderRadius, shadow } = object.props;
  const { paints, unit } = sheet;
  const { w, h } = object;
  const effects = shadowXml(shadow, unit, paints);
  if (shape === 'line' || shape === 'curved_line') {
    const thick = strokeWidth || USUAL_LINE;
    const width = Math.round(thick * unit);
    // One that is no higher than itself was meant to lie.
    const place = {
      ...object,
      ...(h <= 2 * thick && { y: object.y + h / 2, h: 0 }),
      ...(w <= 2 * thick && { x: object.x + w / 2, w: 0 }),
    };
    const line = `<a:ln w="${width}">${solid(paints.ink(stroke ?? fill, 'primary'))}</a:ln>`;
    const curve =
      pointsXml('moveTo', [0, 0]) + pointsXml('cubicBezTo', [w / 2, 0], [w / 2, h], [w, h]);
    const form = shape === 'line' ? preset('line') : ownForm(w, h, curve);
    return shapeXml(place, sheet, { form, line, effects, isLine: true });
  }
  const hasEdge = strokeWidth > 0 && stroke !== undefined && stroke !== 'none';
  const line = hasEdge
    ? `<a:ln w="${Math.round(strokeWidth * unit)}">${solid(paints.ink(stroke, 'border'))}</a:ln>`
    : '<a:ln><a:noFill/></a:ln>';
  const drawn = { fill: paints.fill(fill, object), line, effects };
  const isRound = shape === 'circle' || shape === 'ellipse';
  if (isRound || shape === 'rectangle') {
    const form = isRound ? preset('ellipse') : rounded(borderRadius, object);
    return shapeXml(hasEdge ? within(object, strokeWidth) : object, sheet, { ...drawn, form });
  }
  if (!Object.hasOwn(PRESET_FORMS, shape)) {
    sheet.tell(`no shape is called "${shape}": nothing is drawn`);
    return '';
  }
  return shapeXml(object, sheet, { ...drawn, form: preset(shape) });
}

/** The circle with a dot that stands for an icon nobody knows. */
export const NEUTRAL: IconOutline = {
  body: '<g fill="none" stroke="currentColor" stroke-width="2"><circle cx="12" cy="12" r="10"/><circle cx="12" cy="12" r="1"/></g>',
  view: 24,
};
export const NEUTRAL_NAME = 'circle-dot';

export const iconKey = (name: string): string => `icon:${name}`;

export function drawIcon(object: ObjectOf<'icon'>, sheet: Sheet): string {
  const { props, w, h } = object;
  const { paints, theme, unit } = sheet;
  const { icon = '', size, backgroundColor, backgroundShape } = props;
  const outline = glyphOf(props.glyph) ?? sheet.bag.outline(iconKey(icon));
  if (!outline) sheet.tell(`icon "${icon}" names no glyph: drawn as the neutral "${NEUTRAL_NAME}"`);
  const { body, view } = outline ?? NEUTRAL;
  const form = iconForm(body, view) ?? iconForm(NEUTRAL.body, NEUTRAL.view) ?? '';
  const thick = props.strokeWidth ?? ICON_STYLES[theme.id]?.strokeWidth ?? 2;
  const fill = solid(paints.ink(props.color, 'primary'));
  const width = Math.round(((thick * size) / view) * unit);
  const drawn = {
    form,
    fill,
    line: `<a:ln w="${width}" cap="rnd">${fill}<a:round/></a:ln>`,
    alt: icon,
  };
  const place = { x: (w - size) / 2, y: (h - size) / 2, w: size, h: size };
  if (backgroundColor === undefined) {
    return shapeXml(
      { ...object, ...place, x: object.x + place.x, y: object.y + place.y },
      sheet,
      drawn,
    );
  }
  const ground =
    backgroundShape === 'circle'
      ? preset('ellipse')
      : rounded(backgroundShape === 'rounded' ? 12 : 0, object);
  return groupXml(object, sheet, () => {
    const badge = partOf(object, 'ground', { x: 0, y: 0, w, h });
    return (
      shapeXml(badge, sheet, { form: ground, fill: paints.fill(backgroundColor, object) }) +
      shapeXml(partOf(object, 'icon', place), sheet, drawn)
    );
  });
}

/** What a file brings along itself, when it does nothing but draw. */
function glyphOf(glyph: ObjectOf<'icon'>['props']['glyph']): IconOutline | undefined {
  const body = checkGlyphSvg(glyph?.body);
  if (body === null) return undefined;
  const side = Number(glyph?.view) || 24;
  return { body, view: Math.max(glyph?.width || side, glyph?.height || side) };
}

const DASHES: Readonly<Record<string, string>> = { dashed: 'dash', dotted: 'sysDot' };
/** How long a wave is, and the turn of a zigzag. */
const LENGTHS = { wave: 100, zigzag: 40 };

export function drawDivider(object: ObjectOf<'divider'>, sheet: Sheet): string {
  const { color, thickness, variant, direction, opacity } = object.props;
  const { paints, unit } = sheet;
  const { x, y, w, h } = object;
  const lies = direction === 'horizontal';
  const seen = paints.ink(color, 'border');
  const ink = { ...seen, a: seen.a * Math.min(1, Math.max(0, opacity)) };
  const clear = { ...ink, a: 0 };
  const across = (thick: number) =>
    lies
      ? { ...object, y: y + (h - thick) / 2, h: thick }
      : { ...object, x: x + (w - thick) / 2, w: thick };
  if (variant === 'line' || variant === 'gradient') {
    const stop = (one: typeof ink) => `rgba(${one.c.join(',')},${one.a})`;
    const faded = `linear-gradient(${lies ? 90 : 180}deg,${stop(clear)},${stop(ink)},${stop(clear)})`;
    const fill = variant === 'line' ? solid(ink) : paints.fill(faded, object);
    return shapeXml(across(thickness), sheet, { fill });
  }
  if (variant === 'dashed' || variant === 'dotted') {
    const line = `<a:ln w="${Math.round(thickness * unit)}">${solid(ink)}<a:prstDash val="${DASHES[variant]}"/></a:ln>`;
    return shapeXml(across(0), sheet, { form: preset('line'), line, isLine: true });
  }
  const band = across(4 * thickness);
  const steps = bendsXml(lies ? band.w : band.h, lies ? band.h : band.w, variant, lies);
  const line = `<a:ln w="${Math.round(2 * unit)}">${solid(ink)}</a:ln>`;
  return shapeXml(band, sheet, { form: ownForm(band.w, band.h, steps), line });
}

/** From end to end, up and down within a band. */
function bendsXml(length: number, band: number, kind: keyof typeof LENGTHS, lies: boolean): string {
  const point = (along: number, side: number) =>
    (lies ? [along, side * band] : [side * band, along]) as readonly [number, number];
  const half = LENGTHS[kind] / 2;
  const count = Math.min(200, Math.ceil(length / half));
  const bends = Array.from({ length: count }, (_, at) => {
    const [from, to] = [at * half, Math.min(length, (at + 1) * half)];
    const side = at % 2;
    return kind === 'wave'
      ? pointsXml('quadBezTo', point((from + to) / 2, side), point(to, 0.5))
      : pointsXml('lnTo', point(to, side === 0 ? 0 : 0.5));
  });
  return pointsXml('moveTo', point(0, 0.5)) + bends.join('');
}

/** A box that holds others, as far as it is seen itself. */
export function panelGround(object: ObjectOf<'panel'>, sheet: Sheet): string {
  const { backgroundColor, border, borderRadius, shadow } = object.props;
  const edge = readBorder(border);
  if (backgroundColor === undefined && !edge && shadow === undefined) return '';
  const { paints, unit } = sheet;
  const { w, h } = object;
  const place = within(partOf(object, 'ground', { x: 0, y: 0, w, h }), edge?.width ?? 0);
  return shapeXml(place, sheet, {
    form: rounded(borderRadius, object),
    fill: paints.fill(backgroundColor, object),
    line: lineXml(edge, unit, paints),
    effects: shadowXml(shadow, unit, paints),
  });
}
