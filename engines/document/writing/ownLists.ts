import { copyElement } from '../../office/copyElement.ts';
import type { OfficePackage } from '../../office/officePackage.ts';
import { parseXml } from '../../office/parseXml.ts';
import type { XmlElement } from '../../office/xmlNodes.ts';
import { attribute, W, wholeNumber } from '../file/names.ts';
import { readLists } from '../formats/numbering.ts';
import type { Opened } from '../story.ts';

/** Bullets are all alike, and every numbered list counts by itself. */
export const newList = (kind: string) =>
  kind === 'bullet' ? kind : `number ${crypto.randomUUID().slice(0, 8)}`;

/**
 * The lists that people began in a file. The changes name them; here they get numbers that are free in it, for readers
 * and for the saved file.
 */
export interface OwnLists {
  /** Lists of the file are named by their numbers. */
  numberOf: (list: string) => string;
  /** The name of a list by its number. */
  nameOf: (number: number) => string;
  /** Adds those with these numbers to a file. */
  write: (parts: OfficePackage, main: string, used: ReadonlySet<string>) => void;
}

export function ownLists({ file, formats }: Opened): OwnLists {
  const own = new Map<string, { number: number; definition: XmlElement }>();
  const kinds = (file.related('numbering')?.elements() ?? []).map((one) =>
    wholeNumber(attribute(one, 'abstractNumId')),
  );
  let lastKind = Math.max(0, ...kinds.filter((kind) => kind !== undefined));

  function begin(name: string) {
    const number = Math.max(0, ...formats.lists.keys()) + 1;
    const definition = define(name, number, (lastKind += 1));
    for (const [id, list] of readLists(definition, formats.styles)) formats.lists.set(id, list);
    own.set(name, { number, definition });
    return number;
  }

  return {
    numberOf: (list) => (/^\d+$/.test(list) ? list : `${own.get(list)?.number ?? begin(list)}`),
    nameOf: (number) => [...own].find(([, list]) => list.number === number)?.[0] ?? `${number}`,
    write(parts, main, used) {
      const lists = [...own.values()].filter(({ number }) => used.has(`${number}`));
      if (!lists.length) return;
      const root = parts.xml(parts.related('numbering', main) ?? addPart(parts, main));
      for (const { definition } of lists) {
        const [kind, list] = definition.elements();
        const first = root?.elements().find((one) => one.is(W, 'num') || one.is(W, CLEANUP));
        const last = root?.child(W, CLEANUP);
        if (kind) root?.insert(copyElement(kind), first);
        if (list) root?.insert(copyElement(list), last);
      }
    },
  };
}

/** The only thing that may stand behind all lists. */
const CLEANUP = 'numIdMacAtCleanup';
const TYPE = 'application/vnd.openxmlformats-officedocument.wordprocessingml.numbering+xml';

function addPart(parts: OfficePackage, main: string): string {
  const name = 'word/numbering.xml';
  parts.put(name, new TextEncoder().encode(`<w:numbering xmlns:w="${W}"/>`), TYPE);
  parts.relate(main, 'numbering', name);
  return name;
}

const BULLETS = ['•', '◦', '▪'];
const NUMBERS = ['decimal', 'lowerLetter', 'lowerRoman'];
/** From one level to the next, in twips. */
const STEP = 720;

function define(name: string, number: number, kind: number): XmlElement {
  const levels = Array.from({ length: 9 }, (_, at) => {
    const isBullet = name === 'bullet';
    const format = isBullet ? 'bullet' : NUMBERS[at % 3];
    const text = isBullet ? BULLETS[at % 3] : `%${at + 1}.`;
    return `<w:lvl w:ilvl="${at}"><w:start w:val="1"/><w:numFmt w:val="${format}"/>
      <w:lvlText w:val="${text}"/><w:lvlJc w:val="left"/>
      <w:pPr><w:ind w:left="${STEP * (at + 1)}" w:hanging="${STEP / 2}"/></w:pPr></w:lvl>`;
  });
  const xml = `<w:numbering xmlns:w="${W}">
    <w:abstractNum w:abstractNumId="${kind}">
      <w:multiLevelType w:val="hybridMultilevel"/>${levels.join('')}</w:abstractNum>
    <w:num w:numId="${number}"><w:abstractNumId w:val="${kind}"/></w:num></w:numbering>`;
  return parseXml(xml.replaceAll(/>\s+</g, '><')).root;
}
