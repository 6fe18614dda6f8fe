import type { Box, ImageShape } from '../scene/shapes.ts';
import { draw, numberText, type Drawn } from './drawn.ts';

/** Where the whole picture would stand, of which a cropped one shows a part. */
export function wholePicture({ x, y, w, h, crop }: ImageShape): Box {
  if (!crop || crop.w <= 0 || crop.h <= 0) return { x, y, w, h };
  const whole = { w: w / crop.w, h: h / crop.h };
  return { x: x - crop.x * whole.w, y: y - crop.y * whole.h, ...whole };
}

export function drawPicture(shape: ImageShape): Drawn[] {
  const { id, href, crop, erase = [] } = shape;
  const { x, y, w: width, h: height } = wholePicture(shape);
  const whole = { x, y, width, height };
  const frame = { x: shape.x, y: shape.y, width: shape.w, height: shape.h };
  const definitions = [
    ...(erase.length > 0 ? [maskOf(shape, whole)] : []),
    ...(crop ? [draw('clipPath', { id: `crop-${id}` }, draw('rect', frame))] : []),
  ];
  const picture = draw(isHere(href) ? 'image' : 'rect', {
    'data-shape-id': id,
    ...whole,
    ...(isHere(href) ? { href, preserveAspectRatio: 'none' } : MISSING),
    'clip-path': crop && `url(#crop-${id})`,
    mask: erase.length > 0 ? `url(#erase-${id})` : undefined,
  });
  return definitions.length > 0 ? [draw('defs', {}, ...definitions), picture] : [picture];
}

/** A drawing holds its pictures itself: an address would tell others who looks at it. */
export const isHere = (href: string) => /^(data:image\/|blob:)/i.test(href);
export const MISSING = { fill: '#e7e5e4', stroke: '#a8a29e', 'stroke-dasharray': '6 4' };

function maskOf({ id, x, y, w, h, erase = [] }: ImageShape, whole: object): Drawn {
  const strokes = erase.flatMap((stroke) => {
    const points = stroke.pts.map((point) => ({ x: x + point.x * w, y: y + point.y * h }));
    const [first] = points;
    if (!first) return [];
    const width = stroke.w * w;
    if (points.length === 1) {
      return [draw('circle', { cx: first.x, cy: first.y, r: width / 2, fill: 'black' })];
    }
    return [
      draw('polyline', {
        points: points.map((point) => `${numberText(point.x)},${numberText(point.y)}`).join(' '),
        fill: 'none',
        stroke: 'black',
        'stroke-width': width,
        'stroke-linecap': 'round',
        'stroke-linejoin': 'round',
      }),
    ];
  });
  return draw(
    'mask',
    { id: `erase-${id}`, maskUnits: 'userSpaceOnUse', ...whole },
    draw('rect', { ...whole, fill: 'white' }),
    ...strokes,
  );
}
