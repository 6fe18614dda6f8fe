import { copyElement } from '../../office/copyElement.ts';
import { XmlElement } from '../../office/xmlNodes.ts';
import { childOf, W } from '../file/names.ts';
import { putProperty } from './putProperty.ts';

type Put = (properties: XmlElement, value: string) => void;

const onOff =
  (...names: string[]): Put =>
  (properties, value) => {
    // Said in either case: a style may say the contrary.
    for (const name of names)
      putProperty(properties, name, { val: value === 'true' ? undefined : '0' });
  };
const put =
  (name: string, valueOf = (value: string) => value): Put =>
  (properties, value) =>
    putProperty(properties, name, { val: valueOf(value) });

/** What people choose, by the names that callers give it. */
const FORMATS: Readonly<Record<string, Put>> = {
  bold: onOff('b', 'bCs'),
  italic: onOff('i', 'iCs'),
  strike: onOff('strike'),
  doubleStrike: onOff('dstrike'),
  underline: put('u', (value) => (value === 'true' ? 'single' : 'none')),
  raised: put('vertAlign'),
  fontSize(properties, value) {
    const val = `${Math.max(2, Math.round(Number(value) * 1.5))}`;
    putProperty(properties, 'sz', { val });
    putProperty(properties, 'szCs', { val });
  },
  fill: (properties, value) =>
    putProperty(properties, 'color', {
      val: value || 'auto',
      themeColor: undefined,
      themeTint: undefined,
      themeShade: undefined,
    }),
  highlight(properties, value) {
    const colour = /^#?([\da-f]{6})$/i.exec(value)?.[1];
    putProperty(properties, 'highlight', colour ? undefined : { val: value || 'none' });
    if (colour || childOf(properties, 'shd')) {
      putProperty(properties, 'shd', { val: 'clear', color: 'auto', fill: colour ?? 'auto' });
    }
  },
  fontFamily: (properties, value) =>
    putProperty(properties, 'rFonts', {
      ascii: value,
      hAnsi: value,
      cs: value,
      asciiTheme: undefined,
      hAnsiTheme: undefined,
      cstheme: undefined,
    }),
};

export const isTextFormat = (name: string) => name in FORMATS;

/** The properties of letters with what was laid over them. */
export function textProperties(
  own: XmlElement | undefined,
  formats: Readonly<Record<string, unknown>> = {},
): XmlElement | undefined {
  const chosen = Object.entries(formats).filter(([name]) => isTextFormat(name));
  if (!chosen.length) return own;
  const properties = own ? copyElement(own) : new XmlElement(W, 'rPr');
  for (const [name, value] of chosen.toSorted()) FORMATS[name]?.(properties, String(value));
  return properties;
}
