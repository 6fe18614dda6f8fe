import type { XmlElement } from '../../office/xmlNodes.ts';
import { R } from '../../office/names.ts';
import { childOf, TWIPS_TO_PIXEL, twipsOf, VML } from '../file/names.ts';
import { isColour } from '../../office/colours.ts';
import type { DrawingRecord, PlaceRecord } from '../records.ts';
import { PLAIN_SHAPE, type Drawing, type DrawingTools, type Frame } from './drawing.ts';

const SHAPES: Readonly<Record<string, string>> = {
  shape: 'rect',
  rect: 'rect',
  roundrect: 'roundRect',
  oval: 'ellipse',
  line: 'line',
  image: 'rect',
};

/** Reads drawings in the form before 2007, which older files, embedded objects and watermarks still have. */
export function oldDrawingsIn(element: XmlElement, tools: DrawingTools): Drawing[] {
  return element.elements().flatMap((shape) => {
    if (shape.namespace !== VML) return [];
    const style = styleOf(shape);
    const size = { w: pixels(style['width']), h: pixels(style['height']) };
    return drawn(shape, { ...frameOf(shape, style), ...size }, tools);
  });
}

function drawn(shape: XmlElement, frame: Frame, tools: DrawingTools): Drawing[] {
  if (shape.local === 'group') return groupOf(shape, frame, tools);
  const geom = SHAPES[shape.local];
  if (geom === undefined) return [];
  const image = shape.child(VML, 'imagedata');
  const rot = Number.parseFloat(styleOf(shape)['rotation'] ?? '0') || 0;
  const outline = colourOf(shape, 'stroke', image ? '' : '000000');
  const lw = Math.max(1, pixels(shape.get('strokeweight') ?? '0.75pt'));
  const look = { rot, geom, line: outline, lw: outline === '' ? 0 : lw };
  if (image) {
    const media = tools.target(image.get('id', R));
    return [
      { is: 'picture', ...frame, ...look, media: media && !media.external ? media.name : '' },
    ];
  }
  const box = shape.child(VML, 'textbox');
  const [left = 10, top = 5, right = 10, bottom = 5] = (box?.get('inset') ?? '')
    .split(',')
    .map((length) => (length.trim() === '' ? undefined : pixels(length)));
  return [
    {
      ...PLAIN_SHAPE,
      ...frame,
      ...look,
      fill: colourOf(shape, 'fill', 'ffffff'),
      pad: [left, top, right, bottom],
      text: shape.child(VML, 'textpath')?.get('string') ?? '',
      content: childOf(box, 'txbxContent'),
    },
  ];
}

/** The members of a group stand on a scale of its own. */
function groupOf(group: XmlElement, frame: Frame, tools: DrawingTools): Drawing[] {
  const numbers = (name: string) => (group.get(name) ?? '').split(',').map(Number);
  const [width = 1000, height = 1000] = numbers('coordsize');
  const [left = 0, top = 0] = numbers('coordorigin');
  const [scaleX, scaleY] = [frame.w / (width || 1000), frame.h / (height || 1000)];
  const whole = frame.group ?? { x: 0, y: 0, w: frame.w, h: frame.h };
  return group.elements().flatMap((member) => {
    if (member.namespace !== VML) return [];
    const style = styleOf(member);
    const number = (name: string) => Number.parseFloat(style[name] ?? '0') || 0;
    const x = Math.round(whole.x + (number('left') - left) * scaleX);
    const y = Math.round(whole.y + (number('top') - top) * scaleY);
    const size = {
      w: Math.round(number('width') * scaleX),
      h: Math.round(number('height') * scaleY),
    };
    return drawn(member, { ...frame, ...size, group: { ...whole, x, y } }, tools);
  });
}

function styleOf(shape: XmlElement): Record<string, string> {
  const pairs = (shape.get('style') ?? '').split(';').map((rule) => rule.split(':'));
  return Object.fromEntries(
    pairs.map(([name = '', value = '']) => [name.trim().toLowerCase(), value.trim()]),
  );
}

const pixels = (length = '') =>
  /[a-z]$/.test(length) && !length.endsWith('px')
    ? Math.round((twipsOf(length) ?? 0) / TWIPS_TO_PIXEL)
    : Math.round(Number.parseFloat(length) || 0);

const WRAPS: Readonly<Record<string, DrawingRecord['wrap']>> = {
  square: 'square',
  tight: 'tight',
  through: 'through',
  topAndBottom: 'topbottom',
};

function frameOf(shape: XmlElement, style: Record<string, string>): Omit<Frame, 'w' | 'h'> {
  const floats = style['position'] === 'absolute';
  const isBehind = (style['z-index'] ?? '').startsWith('-');
  const wrap = shape
    .elements()
    .find(({ local }) => local === 'wrap')
    ?.get('type');
  return {
    float: !floats ? 'inline' : isBehind ? 'behind' : 'front',
    wrap: WRAPS[wrap ?? ''] ?? 'none',
    wrapText: 'bothSides',
    alt: shape.get('alt') ?? '',
    ...(floats && placeOf(style)),
  };
}

/** "text" is the column across the page, and the paragraph down it. */
const MEASURED: Readonly<Record<string, string>> = { text: '', char: 'character' };

function placeOf(style: Record<string, string>): PlaceRecord {
  const align = (name: string) => (style[name] === 'absolute' ? '' : (style[name] ?? ''));
  const from = (name: string, usual: string) => (MEASURED[name] ?? name) || usual;
  return {
    hRel: from(style['mso-position-horizontal-relative'] ?? '', 'column'),
    hAlign: align('mso-position-horizontal'),
    x: pixels(style['margin-left'] ?? style['left']),
    vRel: from(style['mso-position-vertical-relative'] ?? '', 'paragraph'),
    vAlign: align('mso-position-vertical'),
    y: pixels(style['margin-top'] ?? style['top']),
  };
}

const NAMED: Readonly<Record<string, string>> = {
  black: '000000',
  white: 'ffffff',
  red: 'ff0000',
  silver: 'c0c0c0',
  gray: '808080',
  blue: '0000ff',
  yellow: 'ffff00',
  green: '008000',
};

/** What pictures stand in; files also lay it around the members of a group. */
const EMPTY_FRAME = '#_x0000_t75';

/** Of a line or a fill: shapes have both unless they say otherwise. */
function colourOf(shape: XmlElement, kind: 'stroke' | 'fill', usual: string): string {
  const isOff = shape.get(kind === 'stroke' ? 'stroked' : 'filled')?.startsWith('f');
  if (isOff || shape.get('type') === EMPTY_FRAME) return '';
  const [written = ''] = (shape.get(`${kind}color`) ?? '').split(' ');
  const digits = written.replace('#', '');
  const colour = digits.length === 3 ? digits.replaceAll(/./g, '$&$&') : digits;
  return isColour(colour) ? colour.toLowerCase() : (NAMED[written] ?? usual);
}
