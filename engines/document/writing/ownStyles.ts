import { copyElement } from '../../office/copyElement.ts';
import type { OfficePackage } from '../../office/officePackage.ts';
import { parseXml } from '../../office/parseXml.ts';
import type { XmlElement } from '../../office/xmlNodes.ts';
import { W } from '../file/names.ts';
import { WITHOUT_STYLES } from '../formats/formats.ts';
import type { Opened } from '../story.ts';

/** What people choose for their paragraphs and not every file has. */
const STYLES: Readonly<Record<string, string>> = {
  Title: looks('Title', { size: 56, after: 120 }),
  Subtitle: looks('Subtitle', { size: 28, after: 240, colour: '595959' }),
  ...Object.fromEntries(
    [32, 28, 24, 22, 22, 22].map((size, at) => [
      `Heading${at + 1}`,
      looks(`heading ${at + 1}`, { size, before: 240, after: 80, level: at }),
    ]),
  ),
  Quote: looks('Quote', { indent: 720, before: 120, after: 120, colour: '404040' }),
  Header: looks('header', { tabs: [4536, 9072] }),
  Footer: looks('footer', { tabs: [4536, 9072] }),
};

/** Lengths are twips, sizes half-points. */
interface Look {
  size?: number;
  before?: number;
  after?: number;
  indent?: number;
  colour?: string;
  /** Of a heading, from 0. */
  level?: number;
  tabs?: readonly [centre: number, right: number];
}

function looks(name: string, look: Look): string {
  const { size, before = 0, after = 0, indent, colour, level, tabs } = look;
  const [centre, right] = tabs ?? [];
  const isHeading = level !== undefined;
  return [
    `<w:name w:val="${name}"/>`,
    '<w:pPr>',
    isHeading && '<w:keepNext/><w:keepLines/>',
    tabs && `<w:tabs><w:tab w:val="center" w:pos="${centre}"/>`,
    tabs && `<w:tab w:val="right" w:pos="${right}"/></w:tabs>`,
    before + after > 0 && `<w:spacing w:before="${before}" w:after="${after}"/>`,
    indent && `<w:ind w:left="${indent}" w:right="${indent}"/>`,
    isHeading && `<w:outlineLvl w:val="${level}"/>`,
    '</w:pPr><w:rPr>',
    isHeading && '<w:b/><w:bCs/>',
    indent && '<w:i/><w:iCs/>',
    colour && `<w:color w:val="${colour}"/>`,
    size && `<w:sz w:val="${size}"/><w:szCs w:val="${size}"/>`,
    '</w:rPr>',
  ]
    .filter(Boolean)
    .join('');
}

/** The styles that people chose and their file lacks. */
export interface OwnStyles {
  /** The id in this file of a style as pages name it, there or to be added; nothing for unknown ones. */
  idOf: (name: string) => string | undefined;
  /** Whoever reads a paragraph with that style has it from then on. */
  know: (id: string) => void;
  /** Adds those with these ids to a file. */
  write: (parts: OfficePackage, main: string, used: ReadonlySet<string>) => void;
}

export function ownStyles({ formats: { styles } }: Opened): OwnStyles {
  const own = new Map<string, XmlElement>();

  function know(id: string): void {
    const said = STYLES[id];
    if (!said || styles.has('paragraph', id)) return;
    const usual = styles.usual('paragraph');
    const others = usual && `<w:basedOn w:val="${usual}"/><w:next w:val="${usual}"/>`;
    const [name = '', rest = ''] = said.split(/(?<=\/>)(?=<w:pPr>)/);
    const style = `${name}${others}<w:qFormat/>${rest}`;
    const xml = `<w:style xmlns:w="${W}" w:type="paragraph" w:styleId="${id}">${style}</w:style>`;
    const { root } = parseXml(xml);
    own.set(id, root);
    styles.add(root);
  }

  return {
    know,
    idOf(name) {
      know(name);
      return styles.idOf('paragraph', name);
    },
    write(parts, main, used) {
      const added = [...own].filter(([id]) => used.has(id));
      if (!added.length) return;
      const root = parts.xml(parts.related('styles', main) ?? addPart(parts, main));
      for (const [, style] of added) root?.insert(copyElement(style));
    },
  };
}

const TYPE = 'application/vnd.openxmlformats-officedocument.wordprocessingml.styles+xml';

function addPart(parts: OfficePackage, main: string): string {
  const name = 'word/styles.xml';
  // With such a part, programs would show all text in another way unless it says how.
  const { size, family } = WITHOUT_STYLES;
  const text = `<w:rFonts w:ascii="${family}" w:hAnsi="${family}" w:cs="${family}"/>
    <w:sz w:val="${size}"/><w:szCs w:val="${size}"/>`;
  const defaults = `<w:docDefaults><w:rPrDefault><w:rPr>${text}</w:rPr></w:rPrDefault></w:docDefaults>`;
  const xml = `<w:styles xmlns:w="${W}">${defaults}</w:styles>`;
  parts.put(name, new TextEncoder().encode(xml), TYPE);
  parts.relate(main, 'styles', name);
  return name;
}
