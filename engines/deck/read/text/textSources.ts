import type { XmlElement } from '../../../office/xmlNodes.ts';
import { partOf } from '../names.ts';

/**
 * Everybody who says something of a text, from near to far: elements with attributes and children as `pPr` has them for
 * paragraphs, and as `rPr` has them for letters.
 */
export interface TextSources {
  paragraph: readonly XmlElement[];
  run: readonly XmlElement[];
}

/** The sources below a paragraph of this level. Bodies, styles and references to a theme's font may stand among them. */
export function sourcesOfLevel(from: readonly XmlElement[], level: number): TextSources {
  const looks = from.flatMap((source) => {
    const styles = listStyleOf(source);
    if (!styles) return [source];
    return [partOf(styles, `lvl${level + 1}pPr`), partOf(styles, 'defPPr')].filter(isThere);
  });
  return {
    paragraph: looks.filter(isParagraphLook),
    run: looks.map((one) => (isParagraphLook(one) ? partOf(one, 'defRPr') : one)).filter(isThere),
  };
}

/** What somebody wrote over a source for one paragraph or run comes first. */
export const nearer = (own: XmlElement | undefined, others: readonly XmlElement[]) =>
  own ? [own, ...others] : others;

export function attributeOf(from: readonly XmlElement[], name: string): string | undefined {
  for (const source of from) {
    const value = source.get(name);
    if (value !== undefined) return value;
  }
  return undefined;
}

/** The nearest child that has one of the names. */
export function childOf(from: readonly XmlElement[], ...names: string[]): XmlElement | undefined {
  for (const source of from) {
    const child = source.elements().find(({ local }) => names.includes(local));
    if (child) return child;
  }
  return undefined;
}

function listStyleOf(source: XmlElement): XmlElement | undefined {
  if (source.local === 'txBody') return partOf(source, 'lstStyle') ?? source;
  return isReference(source) ? undefined : source;
}

/** The style of a shape, or of a table's cells: no levels, and a colour without a fill around it. */
export const isReference = ({ local }: XmlElement) => local === 'fontRef' || local === 'tcTxStyle';

const isParagraphLook = ({ local }: XmlElement) => local.endsWith('pPr') || local === 'defPPr';

const isThere = (element: XmlElement | undefined): element is XmlElement => element !== undefined;
