import type { Changed, HeldFile, Kid } from '../../changes/heldFile.ts';
import type { XmlElement } from '../../office/xmlNodes.ts';
import type { Form } from '../../together/copy.ts';
import type { DocumentFile } from '../file/documentFile.ts';
import { W } from '../file/names.ts';
import type { Opened } from '../story.ts';
import { piecesOf, type Piece } from '../text/pieces.ts';
import type { Shown } from './flow.ts';
import { fileNodes, type FileNodes } from './fileNodes.ts';
import { piecesOfNotes } from './newNotes.ts';
import { piecesOfPictures } from './newPictures.ts';
import { holdPieces, readHeld, type Part } from './heldText.ts';
import { sectionIn } from './paragraphProperties.ts';
import { sectionNow } from './sectionNow.ts';
import { isTable } from './tableNow.ts';

export const DOCUMENT: Form = { letters: 'DOCU', major: 1, minor: 0 };

/** A part with all that decides how it is shown. */
export interface PartNow extends Part {
  gone: boolean;
  /** The properties that people changed. */
  set: Readonly<Record<string, unknown>>;
  /** The section that ends with it. */
  section: XmlElement | undefined;
  /** New tables, and paragraphs with a text of their own, that stand behind it. */
  behind: readonly Kid<readonly PartNow[]>[];
}

/**
 * The property of what stands in a text beside its letters: names the paragraph there that follows it, and is empty at
 * the end. So it stays behind all of a paragraph that somebody cuts.
 */
export const BEFORE = 'before';
/** That of a paragraph with a text of its own. Without it, its letters go on where the paragraph before it ends. */
export const BEGUN = 'begun';

export const isUnbegun = ({ set }: PartNow) =>
  set[BEFORE] !== undefined && set[BEGUN] !== true && !isTable(set);

/** A document as its changes see it. */
export interface HeldDocument {
  /** What can be written in: the body first, then headers, footers and notes, by their parts. */
  texts: ReadonlyMap<string, XmlElement>;
  /** Paragraphs become their parts; whether the first one is gone, who lists it knows. */
  file: HeldFile<readonly PartNow[]>;
  nodes: FileNodes;
  /** A paragraph as the file has it. */
  partsAsRead: (id: string) => readonly PartNow[];
  /** What a group lists in the file. */
  groupAsRead: (group: string) => readonly Shown[];
  /** The piece of the file that a sign names. */
  pieceOf: (sign: string) => Piece | undefined;
  /** All pieces of the run in which a piece stands. */
  piecesInRun: (sign: string) => readonly Piece[];
}

export function heldDocument({ file, nodes: read }: Opened): HeldDocument {
  const texts = textsIn(file);
  const nodes = fileNodes([...texts.values()], read);
  const piecesIn = once((id) => {
    const element = nodes.elementOf(id);
    return element?.is(W, 'p') ? piecesOf(element) : [];
  });
  const beside = (sign: string) => piecesIn(sign.split(':')[0] ?? '');
  const pieceOf = (sign: string): Piece | undefined =>
    beside(sign)[Number(sign.split(':')[1])] ?? pieceOfNote(sign) ?? pieceOfPicture(sign);
  const pieceOfNote = piecesOfNotes(pieceOf);
  const pieceOfPicture = piecesOfPictures(pieceOf);

  function partsOf(id: string, { text, set, kids }: Changed<readonly PartNow[]>): PartNow[] {
    const known = new Map(kids.map((kid) => [kid.id, kid]));
    const parts = readHeld(id, text, pieceOf);
    const own = new Set<unknown>(parts.map((part) => part.id));
    const placed = kids.filter(({ made }) => made?.[0]?.set[BEFORE] !== undefined);
    const behind = Map.groupBy(placed, ({ made }) => {
      const next = made?.[0]?.set[BEFORE];
      // At the end, if somebody has taken that one back.
      return own.has(next) ? next : '';
    });
    return parts.map((part, at, { length }) => {
      const kid = known.get(part.id);
      return {
        ...part,
        gone: kid?.gone ?? false,
        set: at === 0 ? set : (kid?.made?.[0]?.set ?? {}),
        section:
          at === length - 1 ? sectionNow(sectionIn(nodes.elementOf(id)), id, set) : undefined,
        behind: behind.get(parts[at + 1]?.id ?? '') ?? [],
      };
    });
  }
  const textOf = (id: string) => holdPieces(id, piecesIn(id));

  return {
    texts,
    nodes,
    pieceOf,
    piecesInRun(sign) {
      const run = pieceOf(sign)?.run;
      return beside(sign).filter((piece) => piece.run === run);
    },
    partsAsRead: once((id) => partsOf(id, { text: [{ insert: textOf(id) }], set: {}, kids: [] })),
    groupAsRead: once((group) =>
      (nodes.listedIn(group) ?? []).map((id) => ({ id, element: nodes.elementOf(id), node: id })),
    ),
    file: {
      form: DOCUMENT,
      digest: `${file.digest}`,
      rises: 2,
      read: (id) => {
        const kids = nodes.listedIn(id);
        if (kids) return { kids };
        return nodes.elementOf(id) && { text: textOf(id) };
      },
      stretchOf: nodes.stretchOf,
      make: partsOf,
      isNothing: ([part, ...others]) =>
        part !== undefined &&
        isUnbegun(part) &&
        [others, part.segments, part.behind].every(({ length }) => length === 0),
    },
  };
}

function textsIn({ parts, main, body }: DocumentFile): Map<string, XmlElement> {
  const texts = new Map([[main, body]]);
  for (const { type, target, external } of parts.relationships(main)) {
    const root =
      !external && /^(?:header|footer|footnotes|endnotes)$/.test(type)
        ? parts.xml(target)
        : undefined;
    if (root) texts.set(target, root);
  }
  return texts;
}

function once<Found>(find: (id: string) => Found): (id: string) => Found {
  const known = new Map<string, Found>();
  return (id) => {
    const before = known.get(id);
    if (before !== undefined) return before;
    const found = find(id);
    known.set(id, found);
    return found;
  };
}
