import { escapeAttribute } from '../../../office/xmlEscapes.ts';
import type { XmlElement } from '../../../office/xmlNodes.ts';
import type { Value } from '../../../together/loro.ts';
import { newElement } from './newElement.ts';
import { putChild } from './putChild.ts';

// A fill is one property in all its forms, so that the last one chosen is the one that is seen:
//   ""                               none
//   "ff8800", "ff8800,50000"         a colour, and how much of it is seen in 100,000ths
//   `gradientFill` and `tileFill`    two colours, or a picture again and again

const WHOLE = 100_000;
const TURN = 21_600_000;

/** From one colour to another; the angle is in 60,000ths of a degree, 0 from left to right. */
export const gradientFill = (from: string, to: string, angle: number): string =>
  `gradient ${from} ${to} ${((Math.round(angle) % TURN) + TURN) % TURN}`;

export interface Tiles {
  /** The relationship to the picture, or what stands in its place. */
  picture: string;
  /** Where the first one stands: "tl", "ctr", "br" and the others of the format. */
  alignment: string;
  /** In 100,000ths, as `alpha` is. */
  scale: number;
  alpha: number;
}

export const tileFill = ({ picture, alignment, scale, alpha }: Tiles): string =>
  `tile ${alignment} ${scale} ${alpha} ${picture}`;

/** Of a shape or a cell, by the element that holds its properties. What isn't understood changes nothing. */
export function setFill(properties: XmlElement, value: Value): void {
  const xml = fillXml(`${value}`);
  if (xml) putChild(properties, newElement(xml));
}

/** A colour as `setFill` takes it, or "" for none. */
export const plainFill = (value: string): string | undefined => {
  if (value === '') return '<a:noFill/>';
  const colour = colourXml(value);
  return colour && `<a:solidFill>${colour}</a:solidFill>`;
};

export function colourXml(value: string): string | undefined {
  const [, digits, seen] = /^([\da-f]{6})(?:,(\d+))?$/i.exec(value) ?? [];
  if (!digits) return undefined;
  const alpha = Math.min(WHOLE, Number(seen ?? WHOLE));
  const change = alpha < WHOLE ? `<a:alpha val="${alpha}"/>` : '';
  return `<a:srgbClr val="${digits.toUpperCase()}">${change}</a:srgbClr>`;
}

function fillXml(value: string): string | undefined {
  const [form, one = '', other = '', number = '', ...rest] = value.split(' ');
  if (form === 'tile') return tileXml(one, Number(other), Number(number), rest.join(' '));
  if (form !== 'gradient') return plainFill(value);
  const [from, to] = [colourXml(one), colourXml(other)];
  const stops = `<a:gs pos="0">${from}</a:gs><a:gs pos="${WHOLE}">${to}</a:gs>`;
  return from && to
    ? `<a:gradFill rotWithShape="1"><a:gsLst>${stops}</a:gsLst><a:lin ang="${Number(number) || 0}" scaled="0"/></a:gradFill>`
    : undefined;
}

const ALIGNMENTS = ['tl', 't', 'tr', 'l', 'ctr', 'r', 'bl', 'b', 'br'];

function tileXml(alignment: string, scale: number, alpha: number, picture: string): string {
  const seen = alpha < WHOLE ? `<a:alphaModFix amt="${Math.max(0, Math.round(alpha))}"/>` : '';
  const size = Math.max(1, Math.round(scale)) || WHOLE;
  const place = ALIGNMENTS.includes(alignment) ? alignment : 'tl';
  return `<a:blipFill dpi="0" rotWithShape="1"><a:blip r:embed="${escapeAttribute(picture)}">${seen}</a:blip><a:srcRect/><a:tile tx="0" ty="0" sx="${size}" sy="${size}" flip="none" algn="${place}"/></a:blipFill>`;
}
