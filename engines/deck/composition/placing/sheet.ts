import type { Theme } from '../../../themes/theme.ts';
import { escapeAttribute } from '../../../office/xmlEscapes.ts';
import type { LearningRecord } from '../../read/learningLayer.ts';
import type { SlidePart } from '../../write/writeWords.ts';
import type { CompositionObject } from '../objects.ts';
import type { ResolvedMediaBag } from './mediaBag.ts';
import type { Paints } from './paints.ts';

export interface PlacingOptions {
  /** Pictures stay files beside the deck. */
  imageRef: boolean;
  /** What answers or moves becomes a block; else its text stands there. */
  interactive: boolean;
  /** The text that says what a slide is about fills the title of its layout. */
  templatePlaceholders: boolean;
}

/** The slide that is being written. */
export interface Sheet {
  at: SlidePart;
  /** Its place in the deck, by which links name it. */
  key: string;
  /** How the composition calls it. */
  slide: string;
  canvas: { w: number; h: number };
  /** EMU to the pixel. */
  unit: number;
  theme: Theme;
  paints: Paints;
  bag: ResolvedMediaBag;
  options: PlacingOptions;
  objects: readonly CompositionObject[];
  /** The id of the object that is the slide's title. */
  title: string | undefined;
  /** The shapes of objects, by their ids there. */
  shapes: Map<string, number>;
  blocks: Map<string, LearningRecord>;
  /** The parts with pictures of the whole deck, by their addresses. */
  media: Map<string, string>;
  count: number;
  /** What rules bring into sight later. */
  revealed: ReadonlySet<string>;
  tell: (warning: string) => void;
}

export type Framed = Pick<CompositionObject, 'id' | 'x' | 'y' | 'w' | 'h'> &
  Partial<Pick<CompositionObject, 'rotation' | 'visible' | 'locked'>>;

export interface Drawn {
  /** Its geometry, else a rectangle. */
  form?: string;
  fill?: string;
  line?: string;
  effects?: string;
  /** What its text body holds. */
  text?: string;
  /** The element of a link. */
  link?: string;
  alt?: string;
  isTitle?: boolean;
  isLine?: boolean;
}

export const RECTANGLE = '<a:prstGeom prst="rect"><a:avLst/></a:prstGeom>';

export const preset = (name: string, numbers: Readonly<Record<string, number>> = {}): string => {
  const guides = Object.entries(numbers).map(
    ([guide, value]) => `<a:gd name="${guide}" fmla="val ${Math.round(value)}"/>`,
  );
  return `<a:prstGeom prst="${name}"><a:avLst>${guides.join('')}</a:avLst></a:prstGeom>`;
};

export const rounded = (radius: number | undefined, { w, h }: { w: number; h: number }): string =>
  radius
    ? preset('roundRect', { adj: Math.min(50_000, (radius / Math.min(w, h)) * 100_000) })
    : RECTANGLE;

/** A form of its own, drawn in a box of this size. */
export const ownForm = (w: number, h: number, steps: string, isFilled = false): string =>
  `<a:custGeom><a:avLst/><a:gdLst/><a:ahLst/><a:cxnLst/><a:rect l="0" t="0" r="r" b="b"/><a:pathLst><a:path w="${Math.round(w)}" h="${Math.round(h)}"${isFilled ? '' : ' fill="none"'}>${steps}</a:path></a:pathLst></a:custGeom>`;

export const pointsXml = (
  kind: string,
  ...points: readonly (readonly [number, number])[]
): string =>
  `<a:${kind}>${points.map(([x, y]) => `<a:pt x="${Math.round(x)}" y="${Math.round(y)}"/>`).join('')}</a:${kind}>`;

/** The number of the shape that stands for an object, or for a part of one that has no name. */
export function numberOf(sheet: Sheet, id?: string): number {
  sheet.count += 1;
  if (id !== undefined) sheet.shapes.set(id, sheet.count);
  return sheet.count;
}

/** Who it is, for people and for links. */
export function namesXml(object: Framed, sheet: Sheet, { alt, link = '' }: Drawn = {}): string {
  const said = alt ? ` descr="${escapeAttribute(alt)}"` : '';
  const hidden = object.visible === false && !sheet.revealed.has(object.id) ? ' hidden="1"' : '';
  return `<p:cNvPr id="${numberOf(sheet, object.id)}" name="${escapeAttribute(object.id)}"${said}${hidden}>${link}</p:cNvPr>`;
}

/** Places count from the corner of what an object stands in. */
export function placeXml(
  { x, y, w, h, rotation = 0 }: Framed,
  { unit }: Sheet,
  { prefix = 'a', inner = '' } = {},
): string {
  const [left, top, wide, high] = [x, y, w, h].map((one) => Math.round(one * unit));
  const turn = Math.round((((rotation % 360) + 360) % 360) * 60_000);
  return `<${prefix}:xfrm${turn ? ` rot="${turn}"` : ''}><a:off x="${left}" y="${top}"/><a:ext cx="${wide}" cy="${high}"/>${inner}</${prefix}:xfrm>`;
}

export function shapeXml(object: Framed, sheet: Sheet, drawn: Drawn): string {
  const { form = RECTANGLE, fill = '<a:noFill/>', effects = '', text, isLine = false } = drawn;
  const line = drawn.line ?? '<a:ln><a:noFill/></a:ln>';
  const names = namesXml(object, sheet, drawn);
  const properties = `<p:spPr>${placeXml(object, sheet)}${form}${isLine ? '' : fill}${line}${effects}</p:spPr>`;
  if (isLine) {
    return `<p:cxnSp><p:nvCxnSpPr>${names}<p:cNvCxnSpPr/><p:nvPr/></p:nvCxnSpPr>${properties}</p:cxnSp>`;
  }
  const locks = object.locked ? '<a:spLocks noMove="1" noResize="1"/>' : '';
  const as = drawn.isTitle ? '<p:ph type="title"/>' : '';
  const kind = text === undefined || drawn.isTitle ? '' : ' txBox="1"';
  const body = text === undefined ? '' : `<p:txBody>${text}</p:txBody>`;
  return `<p:sp><p:nvSpPr>${names}<p:cNvSpPr${kind}>${locks}</p:cNvSpPr><p:nvPr>${as}</p:nvPr></p:nvSpPr>${properties}${body}</p:sp>`;
}

/** Several shapes that stand for one object. Their places count from its corner. */
export function groupXml(object: Framed, sheet: Sheet, write: () => string): string {
  const [w, h] = [object.w, object.h].map((one) => Math.round(one * sheet.unit));
  const inner = `<a:chOff x="0" y="0"/><a:chExt cx="${w}" cy="${h}"/>`;
  const names = namesXml(object, sheet);
  return `<p:grpSp><p:nvGrpSpPr>${names}<p:cNvGrpSpPr/><p:nvPr/></p:nvGrpSpPr><p:grpSpPr>${placeXml(object, sheet, { inner })}</p:grpSpPr>${write()}</p:grpSp>`;
}
