import type { XmlElement } from '../../office/xmlNodes.ts';
import { A, R } from '../../office/names.ts';
import { childOf, pixelsOf, WPS } from '../file/names.ts';
import type { Theme } from '../../office/theme.ts';
import { drawnColour } from '../formats/fromTheme.ts';
import { PLAIN_SHAPE, type Drawing, type DrawingTools, type Frame } from './drawing.ts';

/** What a drawing shows: a picture, a shape, several of them as a group, or what only its room is kept for. */
export function graphicsIn(element: XmlElement, frame: Frame, tools: DrawingTools): Drawing[] {
  const { theme } = tools;
  switch (element.local) {
    case 'pic':
      return [pictureOf(element, frame, tools)];
    case 'wsp':
      return [shapeOf(element, frame, theme)];
    case 'wgp':
    case 'grpSp':
    case 'wpc':
      return groupOf(element, frame, tools);
    case 'chart':
      return [{ ...PLAIN_SHAPE, ...frame, kind: 'chart' }];
    case 'relIds':
      return [{ ...PLAIN_SHAPE, ...frame, kind: 'diagram' }];
    default:
      return [{ ...PLAIN_SHAPE, ...frame, kind: 'object' }];
  }
}

const partOf = (element: XmlElement | undefined, local: string) =>
  element?.elements().find((one) => one.local === local);

function pictureOf(picture: XmlElement, frame: Frame, { theme, target }: DrawingTools): Drawing {
  const fill = partOf(picture, 'blipFill');
  const media = target(fill?.child(A, 'blip')?.get('embed', R));
  const cut = fill?.child(A, 'srcRect');
  const side = (name: string) => Number(cut?.get(name) ?? 0) / 100_000;
  const crop: [number, number, number, number] = [side('l'), side('t'), side('r'), side('b')];
  return {
    is: 'picture',
    ...frame,
    ...outlineOf(partOf(picture, 'spPr'), undefined, theme),
    media: media && !media.external ? media.name : '',
    ...(crop.some((share) => share !== 0) && { crop }),
  };
}

function shapeOf(shape: XmlElement, frame: Frame, theme: Theme): Drawing {
  const properties = partOf(shape, 'spPr');
  const style = partOf(shape, 'style');
  const body = partOf(shape, 'bodyPr');
  const room = (side: string, usual: string) => pixelsOf(body?.get(side) ?? usual);
  return {
    ...PLAIN_SHAPE,
    ...frame,
    ...outlineOf(properties, style, theme),
    fill: fillOf(properties, partOf(style, 'fillRef'), theme),
    pad: [
      room('lIns', '91440'),
      room('tIns', '45720'),
      room('rIns', '91440'),
      room('bIns', '45720'),
    ],
    va: { ctr: 1, b: 2 }[body?.get('anchor') ?? ''] ?? 0,
    content: childOf(shape.child(WPS, 'txbx'), 'txbxContent'),
  };
}

function outlineOf(
  properties: XmlElement | undefined,
  style: XmlElement | undefined,
  theme: Theme,
) {
  const line = properties?.child(A, 'ln');
  const colour = fillOf(line, partOf(style, 'lnRef'), theme);
  return {
    rot: Number(properties?.child(A, 'xfrm')?.get('rot') ?? 0) / 60_000,
    geom: properties?.child(A, 'prstGeom')?.get('prst') ?? 'rect',
    line: colour,
    lw: colour === '' ? 0 : Math.max(1, pixelsOf(line?.get('w') ?? '9525')),
  };
}

/** A fill of its own, else that which the theme's styles give it; of several colours the first. */
function fillOf(
  element: XmlElement | undefined,
  reference: XmlElement | undefined,
  theme: Theme,
): string {
  if (element?.child(A, 'noFill')) return '';
  const stops = element?.child(A, 'gradFill')?.child(A, 'gsLst')?.elements();
  const own = drawnColour(theme, element?.child(A, 'solidFill') ?? stops?.[0]);
  if (own) return own;
  return reference?.get('idx') === '0' ? '' : (drawnColour(theme, reference) ?? '');
}

/** The members of a group stand on a scale of its own. */
function groupOf(group: XmlElement, frame: Frame, tools: DrawingTools): Drawing[] {
  const space = partOf(group, 'grpSpPr')?.child(A, 'xfrm');
  const [start, size] = [space?.child(A, 'chOff'), space?.child(A, 'chExt')];
  const scaleX = frame.w / (pixelsOf(size?.get('cx')) || frame.w || 1);
  const scaleY = frame.h / (pixelsOf(size?.get('cy')) || frame.h || 1);
  const whole = frame.group ?? { x: 0, y: 0, w: frame.w, h: frame.h };
  return group.elements().flatMap((member) => {
    const own = (partOf(member, 'spPr') ?? partOf(member, 'grpSpPr'))?.child(A, 'xfrm');
    if (!own) return [];
    const [offset, extent] = [own.child(A, 'off'), own.child(A, 'ext')];
    const x = (pixelsOf(offset?.get('x')) - pixelsOf(start?.get('x'))) * scaleX;
    const y = (pixelsOf(offset?.get('y')) - pixelsOf(start?.get('y'))) * scaleY;
    const place = {
      w: Math.round(pixelsOf(extent?.get('cx')) * scaleX),
      h: Math.round(pixelsOf(extent?.get('cy')) * scaleY),
      group: { ...whole, x: Math.round(whole.x + x), y: Math.round(whole.y + y) },
    };
    return graphicsIn(member, { ...frame, ...place }, tools);
  });
}
