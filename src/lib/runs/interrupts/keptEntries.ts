import * as v from 'valibot';

const PREFIX = 'dovrane.entries.';

/**
 * What a person has entered on the card of a question, and not sent. It stays in this tab until the
 * question is closed, over a reload and a look at something else. Secrets never come here.
 */
export function keptEntries<Entries>(
  interruptId: string,
  schema: v.GenericSchema<unknown, Entries>,
): Entries | undefined {
  try {
    const kept: unknown = JSON.parse(sessionStorage.getItem(PREFIX + interruptId) ?? 'null');
    const { success, output } = v.safeParse(schema, kept);
    return success ? output : undefined;
  } catch {
    return undefined;
  }
}

export function keepEntries(interruptId: string, entries: unknown): void {
  try {
    sessionStorage.setItem(PREFIX + interruptId, JSON.stringify(entries));
  } catch {
    // Without storage, or room in it, they last as long as the card.
  }
}

export function forgetEntries(interruptId: string): void {
  try {
    sessionStorage.removeItem(PREFIX + interruptId);
  } catch {
    // Without storage, nothing was kept.
  }
}
