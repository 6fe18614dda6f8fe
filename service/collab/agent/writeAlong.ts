import { setTimeout } from 'node:timers/promises';
import type { SharedDocument } from '@dovrane/engines/together/document.ts';
import { openPassage, passageOf, timesUndone, undoRun } from '@dovrane/engines/together/runs.ts';
import { tableText, writeText } from '@dovrane/engines/together/table.ts';
import type { TextEdit } from '@dovrane/engines/together/text.ts';
import type { AgentSeat } from './seat.ts';

interface Writing {
  /** The run, and the call in it: by them a restarted service finds what is written already. */
  run: string;
  call: string;
  /** Under this name people see the run, and can take it back. */
  by: string;
  /** ISO time. */
  at: string;
  /** What to change in a text; undefined when it can't be done there. */
  plan(text: string): TextEdit | undefined;
  /** Between two steps, in milliseconds. */
  pace: number;
  stopped: AbortSignal;
}

export type Written = 'done' | 'impossible' | 'taken-back' | 'broken-off';

/**
 * Writes into the table as a person does, a word or two at a time, while others write too. What is replaced goes
 * last: so nothing is lost when the agent is stopped in the middle.
 */
export async function writeAlong(seat: AgentSeat, writing: Writing): Promise<Written> {
  const { table } = seat;
  const { run: key, call: part, by, at, pace, stopped } = writing;
  const known = passageOf(table, key, part);
  const begin = known ? readAt(table, known.before, key) : read(table, key);
  const edit = writing.plan(begin.text);
  if (!edit) return 'impossible';

  const own = openPassage(table, { key, part, by, at }, known?.after);
  try {
    const grown = tableText(own).length - begin.text.length;
    const isWritten = tableText(own) === textAfter(begin.text, edit);
    let place = edit.at + edit.remove + grown;
    const rest = isWritten ? '' : edit.insert.slice(grown);
    const go = async () => {
      seat.point(own, place);
      await setTimeout(pace, undefined, { signal: stopped }).catch(() => undefined);
      return !stopped.aborted && !seat.isClosed() && timesUndone(table, key) === begin.undone;
    };
    for (const words of stepsOf(rest)) {
      if (!(await go())) return whyEnded(seat, writing);
      writeText(own, { at: place, remove: 0, insert: words });
      place += words.length;
    }
    if (!(await go())) return whyEnded(seat, writing);
    if (!isWritten && edit.remove > 0) writeText(own, { ...edit, insert: '' });
    return 'done';
  } finally {
    own.free();
  }
}

/** Of a long word, or of a script without spaces, as much as of short ones. */
const A_FEW_LETTERS = /\s*\S{1,12}|\s+$/gu;
/** Nobody waits for minutes: the longer the text, the more comes at a time. */
const MOST_STEPS = 200;

function stepsOf(text: string): string[] {
  const words = text.match(A_FEW_LETTERS) ?? [];
  const atOnce = Math.ceil(words.length / MOST_STEPS);
  return words.flatMap((_, at) => (at % atOnce ? [] : words.slice(at, at + atOnce).join('')));
}

const read = (table: SharedDocument, run: string) => ({
  text: tableText(table),
  undone: timesUndone(table, run),
});

/** As it was when the agent began to write. */
function readAt(table: SharedDocument, then: Parameters<SharedDocument['branch']>[0], run: string) {
  const past = table.branch(then);
  const found = read(past, run);
  past.free();
  return found;
}

function whyEnded({ isClosed, table }: AgentSeat, { run, stopped }: Writing): Written {
  if (stopped.aborted || isClosed()) return 'broken-off';
  // Whoever took it back may not have seen the last words yet.
  undoRun(table, run);
  return 'taken-back';
}

const textAfter = (text: string, { at, remove, insert }: TextEdit) =>
  text.slice(0, at) + insert + text.slice(at + remove);
