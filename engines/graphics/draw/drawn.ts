/** An element of a picture, to be put into a page or written as text. */
export interface Drawn {
  readonly name: string;
  readonly attributes: Readonly<Record<string, string>>;
  readonly children: readonly (Drawn | string)[];
}

type Attributes = Readonly<Record<string, string | number | undefined>>;

/** Attributes without a value are left out. */
export function draw(
  name: string,
  attributes: Attributes,
  ...children: readonly (Drawn | string | undefined)[]
): Drawn {
  const written: Record<string, string> = {};
  for (const [key, value] of Object.entries(attributes)) {
    if (value !== undefined) written[key] = typeof value === 'number' ? numberText(value) : value;
  }
  return { name, attributes: written, children: children.filter((child) => child !== undefined) };
}

export const elementsIn = ({ children }: Drawn): Drawn[] =>
  children.filter((child) => typeof child !== 'string');

/** A thousandth of a pixel is enough. */
export const numberText = (number: number) => String(Math.round(number * 1000) / 1000 || 0);

/** As text, for files and for the service. */
export function drawnText({ name, attributes, children }: Drawn): string {
  const written = Object.entries(attributes).map(([key, value]) => ` ${key}="${escape(value)}"`);
  const inner = children.map((child) =>
    typeof child === 'string' ? escape(child) : drawnText(child),
  );
  return `<${name}${written.join('')}${inner.length > 0 ? `>${inner.join('')}</${name}>` : '/>'}`;
}

const SIGNS: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };

/** What no XML may hold, such as a bell, goes. */
const escape = (text: string) =>
  text
    // eslint-disable-next-line no-control-regex
    .replace(/[\0-\x08\x0b\x0c\x0e-\x1f\ufffe\uffff]/g, '')
    .replace(/[&<>"]/g, (sign) => SIGNS[sign] ?? sign);

/** A colour of a file that somebody else may have written: nothing is fetched by it. */
export const paintOf = (colour: string) => (/url\(/i.test(colour) ? 'none' : colour);
