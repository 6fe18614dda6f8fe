import { recordIn, textIn } from '../kinds/members.ts';
import { readInline, textOf, type Run } from '../markup/inline.ts';
import { readMark, type ChangeMark } from './changeMark.ts';
import { idOfBlock, type BlockJson, type FlowJson } from './flow.ts';
import { waitingIn, type Waiting } from './waiting.ts';

/** What one person did at one place, to be decided as one. */
export interface Revision extends ChangeMark {
  parts: RevisionPart[];
}

export interface RevisionPart {
  kind: 'insert' | 'delete';
  /** The number of its section. */
  section: number;
  /** Nothing for the section itself. */
  block?: string;
  /** Its letters, as text areas count them; nothing for the whole block. */
  range?: { from: number; to: number };
  text: string;
}

const known = new WeakMap<FlowJson, readonly Revision[]>();

/** All that waits in a lesson, in its order. */
export function revisionsIn(flow: FlowJson): readonly Revision[] {
  const revisions = known.get(flow) ?? readRevisions(flow);
  known.set(flow, revisions);
  return revisions;
}

function readRevisions({ sections }: FlowJson): Revision[] {
  const found = new Map<string, Revision>();
  const note = (mark: string, part: RevisionPart) => {
    const change = readMark(mark);
    const known = found.get(change.id) ?? { ...change, parts: [] };
    found.set(change.id, known);
    known.parts.push(part);
  };
  const noteWhole = ({ added, deleted }: Waiting, part: Omit<RevisionPart, 'kind'>) => {
    if (added !== undefined) note(added, { ...part, kind: 'insert' });
    if (deleted !== undefined) note(deleted, { ...part, kind: 'delete' });
  };
  for (const [section, record] of sections.entries()) {
    noteWhole(waitingIn(record), { section, text: textIn(record['title']) });
    for (const one of record.blocks) {
      const waiting = waitingIn(one);
      const block = idOfBlock(one) ?? '';
      noteWhole(waiting, { section, block, text: wordsOf(one) });
      for (const { mark, ...part } of stretchesIn(waiting.runs ?? [])) {
        note(mark, { ...part, section, block });
      }
    }
  }
  return [...found.values()];
}

/** What a block says first. */
function wordsOf({ props }: BlockJson): string {
  const { text, body, code, title, question, caption } = recordIn(props);
  const said = [text, body, code, title, question, caption].map((one) => textIn(one));
  return textOf(readInline(said.find((one) => one !== '') ?? ''));
}

/** Letters beside each other with one mark, whatever they look like. */
function stretchesIn(runs: readonly Run[]) {
  const found: (Required<Pick<RevisionPart, 'kind' | 'range' | 'text'>> & { mark: string })[] = [];
  let from = 0;
  for (const { text, formats } of runs) {
    const to = from + text.length;
    for (const [kind, mark] of [
      ['insert', formats.added],
      ['delete', formats.deleted],
    ] as const) {
      if (mark === undefined) continue;
      const last = found.findLast((one) => one.kind === kind);
      if (last?.mark === mark && last.range.to === from) {
        last.range.to = to;
        last.text += text;
      } else found.push({ kind, mark, range: { from, to }, text });
    }
    from = to;
  }
  return found;
}
