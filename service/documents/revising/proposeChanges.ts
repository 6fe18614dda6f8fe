import { CodePoints } from '@dovrane/engines/text/codePoints.ts';
import { CrdtEditor } from '@dovrane/engines/document/crdtEditor.ts';
import { startWriting } from '@dovrane/engines/document/writing/startWriting.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { changedWords } from './changedWords.ts';
import { inWhole, passagesLike, readParagraphs, type Passage } from './readParagraphs.ts';

/** Other words for a passage. */
export interface Edit {
  find: string;
  replace: string;
}

export interface Proposal {
  edits: readonly Edit[];
  /** Under whose name others read them. */
  writer: string;
  /** ISO time. */
  date: string;
}

/** What became of it; `missed` says of each edit that was left out why. */
export interface Proposed {
  bytes: Uint8Array;
  missed: string[];
}

interface Change extends Passage {
  insert: string;
  edit: Edit;
}

/** Marks what is to change in a Word document, for others to accept or reject. */
export function proposeChanges(docx: Uint8Array, proposal: Proposal): Proposed {
  startTogether();
  const { edits, writer, date } = proposal;
  const document = CrdtEditor.fromDocx(docx);
  document.startWriting(startWriting);
  document.setWriter(writer);
  const { changes, missed } = findChanges(document, edits);
  // From the end on, so that the places before it hold.
  const ordered = changes.toSorted(
    (one, other) => other.paragraph.block - one.paragraph.block || other.from - one.from,
  );
  const places = ordered.map(({ paragraph: { block } }) => ({ block, cell: null }));
  const refused = new Set<Edit>();
  document.changeTogether(places, () => {
    for (const change of ordered) {
      if (!markChange(document, change, date)) refused.add(change.edit);
    }
  });
  const bytes = changes.length > 0 ? document.toDocx('') : docx;
  document.free();
  if (refused.size === 0) return { bytes, missed };
  // What can only be done in part is left out as a whole.
  const others = edits.filter((edit) => !refused.has(edit));
  const done = proposeChanges(docx, { ...proposal, edits: others });
  const locked = Array.from(refused, ({ find }) => `Nobody can write there: ${quoted(find)}`);
  return { bytes: done.bytes, missed: [...locked, ...done.missed] };
}

function findChanges(document: CrdtEditor, edits: readonly Edit[]) {
  const paragraphs = readParagraphs(document);
  const changes: Change[] = [];
  const missed: string[] = [];
  const taken: Passage[] = [];
  for (const edit of edits) {
    const [passage, ...others] = passagesLike(paragraphs, edit.find);
    if (!passage) {
      missed.push(`In no paragraph of the text: ${quoted(edit.find)}`);
    } else if (others.length > 0) {
      missed.push(
        `There ${others.length + 1} times, so quote more around it: ${quoted(edit.find)}`,
      );
    } else if (taken.some((one) => overlaps(one, passage))) {
      missed.push(`Changed by another edit already: ${quoted(edit.find)}`);
    } else {
      taken.push(passage);
      const { paragraph, from, to } = passage;
      const words = changedWords(paragraph.text.slice(from, to), edit.replace.trim());
      for (const { at, remove, insert } of words) {
        const begin = from + at;
        changes.push({ paragraph, from: begin, to: begin + remove, insert, edit });
      }
    }
  }
  return { changes, missed };
}

const quoted = (words: string) => `“${words.trim().slice(0, 200)}”`;

const overlaps = (one: Passage, other: Passage) =>
  one.paragraph === other.paragraph && one.from < other.to && other.from < one.to;

/** The new words follow those that they replace, and look like them. */
function markChange(document: CrdtEditor, change: Change, date: string): boolean {
  const { paragraph, insert } = change;
  const { block, whole } = paragraph;
  const points = new CodePoints(whole);
  const [from = 0, to = 0] = inWhole(change).map((unit) => points.fromUnits(unit));
  // An equation would go as a whole.
  const isInside = [from, to].some((at) => document.insideAt(block, at)[0] > 0);
  return (
    !isInside &&
    (insert === '' || document.trackInsert(block, to, insert, date)) &&
    (from === to || document.trackDelete(block, from, to, date))
  );
}
