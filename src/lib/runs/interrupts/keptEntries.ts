import * as v from 'valibot';
import { jsonIn } from '#lib/core/jsonIn.ts';
import { ENTERED } from '#lib/core/keptInTab.ts';

const PREFIX = `${ENTERED}answers.`;

interface Question {
  runId: string;
  interruptId: string;
}

/** What a person has entered on the card of a question, as it is kept in this tab. */
interface KeptEntries<Entries> {
  /** Undefined when nothing was entered yet. */
  read(): Entries | undefined;
  keep(entries: Entries): void;
}

/**
 * Keeps entries until their question is closed, whatever the person looks at meanwhile. Never to be
 * used for secrets.
 */
export function keptEntries<Entries>(
  question: Question,
  schema: v.GenericSchema<unknown, Entries>,
): KeptEntries<Entries> {
  const name = nameOf(question);
  return {
    read() {
      try {
        const { success, output } = v.safeParse(schema, jsonIn(sessionStorage.getItem(name) ?? ''));
        return success ? output : undefined;
      } catch {
        return undefined; // Where storage is refused, the card alone keeps them.
      }
    },
    keep(entries) {
      try {
        sessionStorage.setItem(name, JSON.stringify(entries));
      } catch {
        // As above; storage may also be full.
      }
    },
  };
}

export function forgetEntries(question: Question): void {
  try {
    sessionStorage.removeItem(nameOf(question));
  } catch {
    // Then nothing was kept either.
  }
}

function nameOf({ runId, interruptId }: Question): string {
  return `${PREFIX}${runId}.${interruptId}`;
}
