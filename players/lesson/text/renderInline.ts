import { lessonLink, linkPlace } from './lessonLink.ts';

/**
 * What a lesson says within a line, as markup: **bold**, *italic*, {{accent:colours}}, `code`, [links](address), numbers of
 * sources as in [1, 2], and new lines. All else stands there as it was written, tags too.
 */
export function renderInline(text: unknown): string {
  if (typeof text !== 'string') return '';
  const held: string[] = [];
  const hold = (piece: string) => `${BEGIN}${held.push(piece) - 1}${END}`;
  const addresses = new Map<string, string>();

  // Addresses may hold any letter, so no mark is looked for in them.
  const marked = text.replace(UNSEEN, '').replace(CODE_OR_LINK, (whole, label, address) => {
    if (label === undefined || CODE.test(address)) return whole;
    const place = hold(escaped(address));
    addresses.set(place, address);
    return `[${label}](${place})`;
  });

  let markup = emphasised(escaped(marked))
    .replace(COLOURED, (_, colour: string, words: string) => {
      const look = colour.startsWith('#')
        ? `style="color:${colour.toLowerCase()}"`
        : `data-c="${colour}"`;
      return `<span ${look}>${words}</span>`;
    })
    .replace(EACH_CODE, (_, code: string) => hold(`<code class="dv-code">${code}</code>`))
    .replace(LINK, (whole, label: string, place: string) => {
      const address = addresses.get(place);
      return address === undefined ? whole : linked(label, address, hold);
    })
    .replace(SOURCES, (_, before: string, numbers: string) => `${before}${sourced(numbers)}`);

  // A link can hold code, and code what looks like a link.
  while (markup.includes(BEGIN)) markup = markup.replace(HELD, (_, at: string) => held[+at] ?? '');
  return markup.replaceAll('\n', '<br>');
}

// Around the number of a piece that is put in at the end. No text has these two: they are no letters.
const BEGIN = '\uFDD0';
const END = '\uFDD1';
const HELD = /\uFDD0(\d+)\uFDD1/g;
const UNSEEN = /[\uFDD0\uFDD1]|(?![\t\n])\p{Cc}/gu;

const CODE = /`[^\n]+?`/;
const EACH_CODE = /`([^\n]+?)`/g;
/** The words of a link may hold brackets in pairs, so that one does not begin at a source that was named before it. */
const CODE_OR_LINK = /`[^\n]+?`|\[((?:\[[^[\]\n]*\]|[^[\]\n])+)\]\(([^)\n]+)\)/g;
const LINK = /\[((?:\[[^[\]\n]*\]|[^[\]\n])+)\]\((\uFDD0\d+\uFDD1)\)/g;
const COLOURED = /\{\{\s*(#[\dA-Fa-f]{6}|[a-z][a-z\d-]{0,20})\s*:([^{}]+)\}\}/g;
const SOURCES = /(^|\W)\[(\d+(?:\s*,\s*\d+)*)\](?!\()/g;

/** A mark with a blank on its inner side is a letter, as in "2 * 3 * 4". */
const EMPHASIS: readonly (readonly [marks: RegExp, element: string])[] = [
  [/\*\*(?!\s|\*[\s*])([^\n]+?)(?<!\s)\*\*(?!\*)/g, 'strong'],
  [/__(?!\s|_[\s_])([^\n]+?)(?<!\s)__(?!_)/g, 'strong'],
  [/(?<!\*)\*(?![\s*])([^\n]+?)(?<![\s*])\*(?!\*)/g, 'em'],
  [/(?<!_)_(?![\s_])([^\n]+?)(?<![\s_])_(?!_)/g, 'em'],
];

const emphasised = (markup: string) =>
  EMPHASIS.reduce(
    (all, [marks, element]) => all.replace(marks, `<${element}>$1</${element}>`),
    markup,
  );

const escaped = (text: string) =>
  text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;');

function linked(label: string, written: string, hold: (piece: string) => string): string {
  const address = lessonLink(written);
  if (address === null) return label;
  const attributes = Object.entries({ href: address, ...linkPlace(address) })
    .map(([name, value]) => ` ${name}="${escaped(value).replaceAll('"', '&quot;')}"`)
    .join('');
  return hold(`<a class="dv-link"${attributes}>${label}</a>`);
}

function sourced(numbers: string): string {
  const links = numbers.split(',').map((one) => {
    const number = one.trim();
    return `<a href="#source-${number}">${number}</a>`;
  });
  return `<sup class="dv-sources">[${links.join(', ')}]</sup>`;
}
