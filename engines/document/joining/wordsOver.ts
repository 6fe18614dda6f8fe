import type { XmlElement } from '../../office/xmlNodes.ts';
import { writeOver, type LetterEdit } from '../../pages/writeOver.ts';
import { fullLook } from '../commands/textLook.ts';
import { attribute } from '../file/names.ts';
import { openDocument, type OpenDocument } from '../openDocument.ts';
import type { Paragraph } from '../story.ts';
import { linkAt } from '../text/links.ts';
import type { Stretch } from '../text/readParagraph.ts';
import { revisionKind } from '../text/revisions.ts';
import { runRecord } from '../text/runs.ts';
import { isCommentMark } from '../writing/commentMarks.ts';
import type { Revision } from '../writing/revisionFormats.ts';
import { startWriting } from '../writing/startWriting.ts';
import { blockKey } from './blockKey.ts';

/** A paragraph as one has written it, and as it was before that. */
export interface Rewritten {
  now: XmlElement;
  before: XmlElement;
}

/**
 * Writes into paragraphs of a file what somebody has changed in them since `before`: letters, how they look, links and
 * proposals. `rehearsal` is a file with both versions of each, one behind the other; there it turns out whether commands
 * can do all that was done. Null when they cannot, or when both have changed the same word.
 */
export function writeWordsOver(
  rehearsal: Uint8Array,
  file: Uint8Array,
  places: readonly number[],
): Uint8Array | null {
  const [tried, written] = [writable(rehearsal), writable(file)];
  try {
    const isDone = places.every((place, order) => {
      const [now, before] = [tried.at(2 * order), tried.at(2 * order + 1)];
      const theirs = written.at(place);
      const base = before.text();
      const over = writeOver(base, now.text(), theirs.text());
      const again = writeOver(base, now.text(), base);
      if (!over || !again) return false;
      const letters = now.letters();
      const gone = before.edit(again.edits, letters);
      if (!gone) return false;
      const looks = looksOver(letters, before.letters());
      const isSame =
        before.dress(looks, again.mine) &&
        JSON.stringify([now.letters(), now.things()]) ===
          JSON.stringify([before.letters(), before.things()]);
      // With letters that go here, a picture or a note of the other would go too.
      const goesThere = isSame && theirs.edit(over.edits, letters);
      return goesThere && `${goesThere}` === `${gone}` && theirs.dress(looks, over.mine);
    });
    return isDone ? written.save() : null;
  } finally {
    tried.free();
    written.free();
  }
}

/** How a letter looks and stands. */
interface Letter {
  look: Readonly<Record<string, string>>;
  link: string;
  ins: Revision | null;
  del: Revision | null;
  /** What else is around it. */
  within: readonly string[];
  /** What shows it, when it is no letter itself. */
  thing?: string;
}

/** What has to be laid over a letter, by its place. */
type Looks = ReadonlyMap<number, ReadonlyMap<string, string>>;
const LINK = 'link';
const OUT = 'del';

function writable(bytes: Uint8Array) {
  const file = openDocument(bytes);
  const writing = startWriting(file);
  return {
    /** By its number among the elements of the body. */
    at: (place: number) => paragraphAt(file, writing, file.opened.file.body.elements()[place]),
    save: () => writing.save(''),
    free: () => writing.free(),
  };
}

function paragraphAt(
  { opened, body }: OpenDocument,
  writing: ReturnType<typeof startWriting>,
  node: XmlElement | undefined,
) {
  const spot = () => {
    const { blocks } = body.blocks();
    return { story: body, blocks, block: blocks.findIndex((one) => one.node === node) };
  };
  const read = () => body.paragraph(node);
  const address = (id: string | undefined) => opened.file.target(body.part, id)?.name;

  function letterOf({ look }: Paragraph, stretch: Stretch): Letter {
    const { within, look: own, thing } = stretch.piece;
    const run = runRecord('', opened.formats.text(look, Math.max(0, own)), look.ground);
    const proposed = (kind: string) => {
      const span = within.find((one) => revisionKind(one) === kind);
      if (!span) return null;
      return { author: attribute(span, 'author') ?? '', date: attribute(span, 'date') ?? '' };
    };
    const others = within.filter((one) => !revisionKind(one) && one.local !== 'hyperlink');
    return {
      look: {
        doubleStrike: 'false',
        highlight: '',
        raised: ['baseline', 'superscript', 'subscript'][run.va ?? 0] ?? '',
        ...Object.fromEntries(
          Object.entries(fullLook(run)).filter(([name]) => !name.endsWith('script')),
        ),
      },
      link: linkAt(stretch, address),
      ins: proposed('ins'),
      del: proposed('del'),
      within: others.map(({ local }) => local),
      // No command makes an equation of letters.
      ...(thing && { thing: blockKey(thing) }),
    };
  }

  const things = () =>
    (read()?.reading.things ?? [])
      .filter(({ thing }) => !isCommentMark(thing))
      .map(({ at, thing }) => [at, blockKey(thing)] as const);

  return {
    text: () => read()?.reading.text ?? '',
    letters(): Letter[] {
      const paragraph = read();
      return (paragraph?.reading.stretches ?? []).flatMap((stretch) => {
        const letter = paragraph && letterOf(paragraph, stretch);
        return letter ? Array.from(stretch.text, () => letter) : [];
      });
    },
    things,

    /** Answers the things that have gone with the letters. New ones look like the first of those that go. */
    edit(edits: readonly LetterEdit[], letters: readonly Letter[]): string[] | undefined {
      const before = things();
      const isDone = edits.every(({ at, gone, put, mine }) => {
        const behind = gone > 0 ? at + 1 : at;
        const revision = letters[mine]?.ins ?? undefined;
        const erase = (from: number, to: number) =>
          from >= to || writing.deleteText(spot(), [from, to]);
        if (put === '') return erase(at, at + gone);
        return (
          erase(behind, at + gone) &&
          writing.insertText(spot(), behind, put, revision) &&
          erase(at, behind)
        );
      });
      const after = new Set(things().map(([, thing]) => thing));
      return isDone ? before.flatMap(([, thing]) => (after.has(thing) ? [] : [thing])) : undefined;
    },

    /** `mine` tells which letter of the looks stands where. */
    dress: (looks: Looks, mine: readonly (number | undefined)[]) =>
      rangesOf(looks, mine).every(({ from, to, name, value }) => {
        const range = [from, to] as const;
        if (name === LINK) return writing.setLink(spot(), range, value);
        if (name === OUT) return writing.markDeleted(spot(), range, JSON.parse(value));
        return writing.applyFormat(spot(), range, name, value);
      }),
  };
}

/** What letters have that they would not have by themselves. */
function looksOver(now: readonly Letter[], without: readonly Letter[]): Looks {
  return new Map(
    now.map(({ look, link, del }, at) => {
      const other = without[at];
      const differing = Object.entries(look).filter(([name, value]) => other?.look[name] !== value);
      const looks = new Map(differing);
      if (other?.link !== link) looks.set(LINK, link);
      if (del && !other?.del) looks.set(OUT, JSON.stringify(del));
      return [at, looks];
    }),
  );
}

interface Laid {
  name: string;
  value: string;
  from: number;
  to: number;
}

/** Neighbours that get the same get it at once. */
function rangesOf(looks: Looks, mine: readonly (number | undefined)[]): Laid[] {
  const ranges: Laid[] = [];
  const open = new Map<string, Laid>();
  for (const [at, place] of mine.entries()) {
    for (const [name, value] of looks.get(place ?? -1) ?? []) {
      const last = open.get(name);
      if (last?.to === at && last.value === value) last.to += 1;
      else {
        const next = { name, value, from: at, to: at + 1 };
        open.set(name, next);
        ranges.push(next);
      }
    }
  }
  // A link has a look of its own, which people can change.
  return ranges.toSorted((one, other) => Number(other.name === LINK) - Number(one.name === LINK));
}
