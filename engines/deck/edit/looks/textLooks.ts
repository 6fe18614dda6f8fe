import { escapeAttribute } from '../../../office/xmlEscapes.ts';
import type { XmlElement } from '../../../office/xmlNodes.ts';
import type { Value } from '../../../together/loro.ts';
import { isOn, partOf } from '../../read/names.ts';
import { readReference } from '../../read/references.ts';
import type { Look } from './changeLooks.ts';
import { colourXml } from './fills.ts';
import { setLevel, setList } from './lists.ts';
import { newElement } from './newElement.ts';
import { dropChildren, putChild } from './putChild.ts';

/** What people change of a paragraph, by its `pPr`. */
export const PARAGRAPH_LOOKS = {
  /** "rtl" runs from right to left, "rtl,r" begins at the right edge too. A paragraph whose file says how it runs keeps that. */
  direction(look, value) {
    if (look.get('rtl') !== undefined) return;
    look.set('rtl', '1');
    if (`${value}`.endsWith(',r')) look.set('algn', 'r');
  },
  /** Left, centred, right, justified. */
  align: (look, value) => look.set('algn', ['l', 'ctr', 'r', 'just'][Number(value)]),
  /** As scenes have it in `lsp`; 0 for that of the layout. */
  spacing(look, value) {
    const spacing = Math.round(Number(value)) || 0;
    dropChildren(look, ['lnSpc']);
    if (spacing === 0) return;
    const said =
      spacing > 0 ? `<a:spcPct val="${spacing}"/>` : `<a:spcPts val="${Math.abs(spacing)}"/>`;
    putChild(look, newElement(`<a:lnSpc>${said}</a:lnSpc>`));
  },
  /** 0 to 8. */
  level: setLevel,
  /** "none", "bullet", or a way to number such as "arabicPeriod"; `listValue` says it for a certain place. */
  list: setList,
} satisfies Readonly<Record<string, Look>>;

/** What people change of letters, by their `rPr`. Colours have six digits. */
export const RUN_LOOKS = {
  bold: (look, value) => look.set('b', isOn(`${value}`) ? '1' : '0'),
  italic: (look, value) => look.set('i', isOn(`${value}`) ? '1' : '0'),
  underline: (look, value) => setDrawn(look, 'u', value, ['none', 'sng']),
  strike: (look, value) => setDrawn(look, 'strike', value, ['noStrike', 'sngStrike']),
  /** In hundredths of a point. */
  size(look, value) {
    const size = Math.round(Number(value));
    if (size > 0) look.set('sz', `${Math.min(SIZES.most, Math.max(SIZES.least, size))}`);
  },
  /** A family, "+mn-lt" for the theme's, "" for that of the layout. */
  font: setFont,
  /** A relationship, or what stands in the place of one; "" for none. */
  link: setLink,
  /** "" for that of the theme. */
  colour: setColour,
  /** "" for none. */
  highlight(look, value) {
    const colour = colourXml(`${value}`);
    if (colour) putChild(look, newElement(`<a:highlight>${colour}</a:highlight>`));
    else dropChildren(look, ['highlight']);
  },
} satisfies Readonly<Record<string, Look>>;

/** Those that the format allows. */
const SIZES = { least: 100, most: 400_000 };

/** A line that is there already keeps its form, such as a double one. */
function setDrawn(
  look: XmlElement,
  name: string,
  value: Value,
  [none, usual]: [string, string],
): void {
  const isDrawn = (look.get(name) ?? none) !== none;
  if (!isOn(`${value}`)) look.set(name, none);
  else if (!isDrawn) look.set(name, usual);
}

function setFont(look: XmlElement, value: Value): void {
  const family = `${value}`;
  const theme = /^(\+m[jn])-lt$/.exec(family)?.[1];
  dropChildren(look, ['latin', 'ea', 'cs', 'sym']);
  if (family === '') return;
  const letters = { latin: family, cs: theme ? `${theme}-cs` : family };
  for (const [name, typeface] of Object.entries(letters)) {
    putChild(look, newElement(`<a:${name} typeface="${escapeAttribute(typeface)}"/>`));
  }
}

function setLink(look: XmlElement, value: Value): void {
  const id = `${value}`;
  dropChildren(look, ['hlinkClick']);
  if (id === '') return;
  const jump = readReference(id)?.type === 'slide' ? ' action="ppaction://hlinksldjump"' : '';
  putChild(look, newElement(`<a:hlinkClick r:id="${escapeAttribute(id)}"${jump}/>`));
}

const FILLS = ['noFill', 'solidFill', 'gradFill', 'blipFill', 'pattFill', 'grpFill'];

/** Links have the colour of the theme, unless they say that their text has one. */
const KEEPS_COLOUR =
  '<a:extLst><a:ext uri="{A12FA001-AC4F-418D-AE19-62706E023703}"><ahyp:hlinkClr xmlns:ahyp="http://schemas.microsoft.com/office/drawing/2018/hyperlinkcolor" val="tx"/></a:ext></a:extLst>';

function setColour(look: XmlElement, value: Value): void {
  const colour = colourXml(`${value}`);
  const link = partOf(look, 'hlinkClick');
  if (link) dropChildren(link, ['extLst']);
  if (!colour) return dropChildren(look, FILLS);
  putChild(look, newElement(`<a:solidFill>${colour}</a:solidFill>`));
  if (link) putChild(link, newElement(KEEPS_COLOUR));
}
