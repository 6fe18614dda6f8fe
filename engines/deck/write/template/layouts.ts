import type { Place } from '../../scene.ts';
import { NAMESPACES, shapeTree } from '../deckParts.ts';
import {
  BELOW_TITLE,
  CAPTIONED,
  DECK_TITLE,
  FOOT,
  LEFT,
  NUMBER,
  RIGHT,
  SLIDE,
  TITLE,
  transform,
  WHOLE,
} from '../places.ts';
import {
  CAPTION_SIZE,
  CAPTION_TITLE_SIZE,
  OPENING_SIZE,
  POINT_SIZES,
  SUBTITLE_SIZE,
} from './sizes.ts';
import { QUIET, solid } from './theme.ts';

/** A place that slides fill. */
interface Filled {
  id: number;
  name: string;
  /** Which one it is: `type="title"`. */
  as: string;
  place: Place;
  anchor?: 'b' | 'ctr';
  styles?: string;
  /** What stands there until a slide says something else. */
  text?: string;
}

export function filled({ id, name, as, place, anchor, styles = '', text = '' }: Filled): string {
  const body = `<a:bodyPr${anchor ? ` anchor="${anchor}"` : ''}><a:normAutofit/></a:bodyPr>`;
  return `<p:sp><p:nvSpPr><p:cNvPr id="${id}" name="${name}"/><p:cNvSpPr><a:spLocks noGrp="1"/></p:cNvSpPr><p:nvPr><p:ph ${as}/></p:nvPr></p:nvSpPr><p:spPr>${transform(place)}<a:prstGeom prst="rect"><a:avLst/></a:prstGeom></p:spPr><p:txBody>${body}<a:lstStyle>${styles}</a:lstStyle><a:p>${text}<a:endParaRPr/></a:p></p:txBody></p:sp>`;
}

const SMALL = `<a:defRPr sz="1200">${QUIET}<a:latin typeface="+mn-lt"/></a:defRPr>`;

/** A field that shows the number of its slide. */
export const SLIDE_NUMBER =
  '<a:fld id="{B6F15528-21DE-4FAA-801E-634DDDAF4B2B}" type="slidenum"><a:rPr/><a:t>‹#›</a:t></a:fld>';

/** The title of the deck and the slide's number, small at the foot. */
export const FEET =
  filled({
    id: 11,
    name: 'Footer',
    as: 'type="ftr" sz="quarter" idx="11"',
    place: FOOT,
    anchor: 'ctr',
    styles: `<a:lvl1pPr algn="l">${SMALL}</a:lvl1pPr>`,
    // Some programs take the look of the letters from those that stand here.
    text: '<a:r><a:rPr/><a:t> </a:t></a:r>',
  }) +
  filled({
    id: 12,
    name: 'Slide number',
    as: 'type="sldNum" sz="quarter" idx="12"',
    place: NUMBER,
    anchor: 'ctr',
    styles: `<a:lvl1pPr algn="r">${SMALL}</a:lvl1pPr>`,
    text: SLIDE_NUMBER,
  });

const title = (place = TITLE, styles = '') =>
  filled({ id: 2, name: 'Title', as: 'type="title"', place, anchor: 'b', styles });
const content = (idx: number, place: Place, styles = '') =>
  filled({ id: 2 + idx, name: `Content ${idx}`, as: `idx="${idx}"`, place, styles });
const words = (idx: number, place: Place, styles: string, anchor?: 'b') =>
  filled({
    id: 2 + idx,
    name: `Text ${idx}`,
    as: `type="body" idx="${idx}"`,
    place,
    styles,
    ...(anchor && { anchor }),
  });

const smaller = POINT_SIZES.half
  .map((size, at) => `<a:lvl${at + 1}pPr><a:defRPr sz="${size}"/></a:lvl${at + 1}pPr>`)
  .join('');

/** Letters of a level that has no bullet. */
const plain = (size: number, colour: string, more = '') =>
  `<a:lvl1pPr marL="0" indent="0"><a:buNone/><a:defRPr sz="${size}"${more}>${solid(colour)}</a:defRPr></a:lvl1pPr>`;

/** Above each half of a comparison stands what it is about. */
const headed = (idx: number, half: Place) => {
  const [heading, gap] = [502_920, 91_440];
  const below = { ...half, y: half.y + heading + gap, h: half.h - heading - gap };
  return (
    words(idx, { ...half, h: heading }, plain(SUBTITLE_SIZE, 'tx2', ' b="1"'), 'b') +
    content(idx + 1, below, smaller)
  );
};

const captioned = () => {
  const { heading, text, picture } = CAPTIONED;
  const size = `<a:lvl1pPr><a:defRPr sz="${CAPTION_TITLE_SIZE}"/></a:lvl1pPr>`;
  const frame = filled({
    id: 3,
    name: 'Picture',
    as: 'type="pic" idx="1"',
    place: picture,
    styles: plain(SUBTITLE_SIZE, 'tx1'),
  });
  return title(heading, size) + frame + words(2, text, plain(CAPTION_SIZE, 'tx1'));
};

/** A short line that leads from the title to what stands below it. */
const bar = (colour: string) =>
  `<p:sp><p:nvSpPr><p:cNvPr id="9" name="Line"/><p:cNvSpPr/><p:nvPr userDrawn="1"/></p:nvSpPr><p:spPr>${transform({ x: 1_097_280, y: 3_908_000, w: 731_520, h: 45_720 })}<a:prstGeom prst="rect"><a:avLst/></a:prstGeom>${solid(colour)}<a:ln><a:noFill/></a:ln></p:spPr></p:sp>`;

const ground = (colour: string) => `<p:bg><p:bgPr>${solid(colour)}<a:effectLst/></p:bgPr></p:bg>`;

const opening = (as: string, below: string, [back, ink, quieter]: [string, string, string]) =>
  shapeTree(
    filled({
      id: 2,
      name: 'Title',
      as: `type="${as}"`,
      place: DECK_TITLE,
      anchor: 'b',
      styles: `<a:lvl1pPr><a:defRPr sz="${OPENING_SIZE}">${solid(ink)}</a:defRPr></a:lvl1pPr>`,
    }) +
      filled({
        id: 3,
        name: 'Subtitle',
        as: below,
        place: BELOW_TITLE,
        styles: plain(SUBTITLE_SIZE, quieter),
      }) +
      bar('accent2'),
    ground(back),
  );

const LAYOUTS = {
  title: {
    type: 'title',
    name: 'Title',
    tree: opening('ctrTitle', 'type="subTitle" idx="1"', ['tx2', 'bg1', 'bg2']),
  },
  section: {
    type: 'secHead',
    name: 'Section',
    tree: opening('title', 'type="body" idx="1"', ['bg2', 'tx2', 'tx1']),
  },
  content: {
    type: 'obj',
    name: 'Title and content',
    tree: shapeTree(title() + content(1, WHOLE) + FEET),
  },
  twoContents: {
    type: 'twoObj',
    name: 'Two contents',
    tree: shapeTree(title() + content(1, LEFT, smaller) + content(2, RIGHT, smaller) + FEET),
  },
  comparison: {
    type: 'twoTxTwoObj',
    name: 'Comparison',
    tree: shapeTree(title() + headed(1, LEFT) + headed(3, RIGHT) + FEET),
  },
  titleOnly: { type: 'titleOnly', name: 'Title only', tree: shapeTree(title() + FEET) },
  blank: { type: 'blank', name: 'Blank', tree: shapeTree(FEET) },
  caption: {
    type: 'picTx',
    name: 'Picture with caption',
    tree: shapeTree(captioned() + FEET),
  },
} as const;

export type LayoutName = keyof typeof LAYOUTS;

/** In the order in which the master lists them. */
export const LAYOUT_NAMES = Object.keys(LAYOUTS) as readonly LayoutName[];

/** By the type that files call it. */
export const layoutNameOf = (type: string): LayoutName | undefined =>
  LAYOUT_NAMES.find((name) => LAYOUTS[name].type === type);

type Size = readonly [width: number, height: number];

/** For slides of another size, all places are as much wider and higher. */
export const forSize = (xml: string, [width, height]: Size): string =>
  xml.replaceAll(/<a:(off|ext) (c?x)="(\d+)" (c?y)="(\d+)"\/>/g, (_, kind, across, x, down, y) => {
    const [wide, high] = [(x * width) / SLIDE.width, (y * height) / SLIDE.height].map(Math.round);
    return `<a:${kind} ${across}="${wide}" ${down}="${high}"/>`;
  });

export function layoutXml(layout: LayoutName, size: Size = [SLIDE.width, SLIDE.height]): string {
  const { type, name, tree } = LAYOUTS[layout];
  const named = forSize(tree, size).replace('<p:cSld>', `<p:cSld name="${name}">`);
  return `<p:sldLayout ${NAMESPACES} type="${type}" preserve="1">${named}<p:clrMapOvr><a:masterClrMapping/></p:clrMapOvr></p:sldLayout>`;
}
