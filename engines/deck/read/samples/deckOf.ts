import { writeZip } from '../../../office/zip.ts';
import { A, CHART, DIAGRAM, MC, R } from '../../../office/names.ts';
import { P } from '../names.ts';

interface DeckParts {
  /** Outermost elements, `<p:sld>…</p:sld>` each. */
  slides: readonly string[];
  /** Width and height. */
  size?: readonly [number, number];
  layout?: string;
  master?: string;
  /** What the presentation says for all slides, such as the look of their text. */
  defaults?: string;
  /** What stands in the theme beside its colours. */
  styles?: string;
  /** Further relationships of every part, by their ids: a type, and a part or address. */
  links?: Readonly<Record<string, readonly [type: string, target: string]>>;
  /** Parts such as pictures and notes. */
  files?: Readonly<Record<string, string>>;
}

const PACKAGE = 'http://schemas.openxmlformats.org/package/2006';
const NAMESPACES = Object.entries({ a: A, p: P, r: R, mc: MC, c: CHART, dgm: DIAGRAM })
  .map(([prefix, namespace]) => ` xmlns:${prefix}="${namespace}"`)
  .join('');

/** Shapes as a slide, layout or master holds them. */
export const tree = (shapes: string, before = '') =>
  `<p:cSld>${before}<p:spTree>${shapes}</p:spTree></p:cSld>`;

export const slide = (shapes: string, rest = '') => `<p:sld>${tree(shapes)}${rest}</p:sld>`;

/** A small deck, 1000 by 500 units large where nothing else is said. */
export function deckOf(parts: DeckParts): Uint8Array {
  const { slides, size: [cx, cy] = [1000, 500], layout = '', master = '', defaults = '' } = parts;
  const { styles = '', links = {}, files = {} } = parts;
  const others = Object.entries(links).map(([id, [type, target]]) => row(id, type, target));
  const slideRows = slides.map((_, at) => row(`s${at}`, 'slide', `slide${at}.xml`));
  const ids = slides.map((_, at) => `<p:sldId id="${256 + at}" r:id="s${at}"/>`).join('');
  const texts: Record<string, string> = {
    '[Content_Types].xml': `<Types xmlns="${PACKAGE}/content-types"/>`,
    '_rels/.rels': rows([row('deck', 'officeDocument', 'deck.xml')]),
    '_rels/deck.xml.rels': rows([...slideRows, ...others]),
    'deck.xml': `<p:presentation><p:sldIdLst>${ids}</p:sldIdLst><p:sldSz cx="${cx}" cy="${cy}"/>${defaults}</p:presentation>`,
    'layout.xml': `<p:sldLayout>${layout}</p:sldLayout>`,
    '_rels/layout.xml.rels': rows([row('master', 'slideMaster', 'master.xml'), ...others]),
    'master.xml': `<p:sldMaster>${master}</p:sldMaster>`,
    '_rels/master.xml.rels': rows([row('theme', 'theme', 'theme.xml'), ...others]),
    'theme.xml': `<a:theme><a:themeElements>${COLOURS}${styles}</a:themeElements></a:theme>`,
    '_rels/theme.xml.rels': rows(others),
    ...files,
  };
  for (const [at, xml] of slides.entries()) {
    texts[`slide${at}.xml`] = xml;
    texts[`_rels/slide${at}.xml.rels`] = rows([
      row('layout', 'slideLayout', 'layout.xml'),
      ...others,
    ]);
  }
  return writeZip(
    Object.entries(texts).map(([name, text]) => {
      const declared = text.replace(/^<\w+:\w+/, `$&${NAMESPACES}`);
      return { name, content: { bytes: new TextEncoder().encode(declared) } };
    }),
  );
}

const rows = (all: readonly string[]) =>
  `<Relationships xmlns="${PACKAGE}/relationships">${all.join('')}</Relationships>`;

const row = (id: string, type: string, target: string) =>
  `<Relationship Id="${id}" Type="${R}/${type}" Target="${target}"${
    target.includes(':') ? ' TargetMode="External"' : ''
  }/>`;

const COLOURS = `<a:clrScheme>
  <a:dk1><a:sysClr val="windowText" lastClr="000000"/></a:dk1><a:lt1><a:srgbClr val="FFFFFF"/></a:lt1>
  <a:dk2><a:srgbClr val="1F497D"/></a:dk2><a:lt2><a:srgbClr val="EEECE1"/></a:lt2>
  <a:accent1><a:srgbClr val="4F81BD"/></a:accent1><a:accent2><a:srgbClr val="C0504D"/></a:accent2>
  <a:hlink><a:srgbClr val="0000FF"/></a:hlink><a:accent6><a:srgbClr val="F79646"/></a:accent6>
</a:clrScheme>`;
