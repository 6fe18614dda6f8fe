/** How all names begin under which this tab keeps what a person entered and did not hand in yet. */
export const ENTERED = 'dovrane.entered.';

const WRITER = 'dovrane.writer';

/** Somebody else may have signed in where it was entered. */
export function keepOnlyEntriesOf(writer: string): void {
  try {
    if ((sessionStorage.getItem(WRITER) ?? writer) !== writer) {
      const names = Object.keys(sessionStorage).filter((name) => name.startsWith(ENTERED));
      for (const name of names) sessionStorage.removeItem(name);
    }
    sessionStorage.setItem(WRITER, writer);
  } catch {
    // Without storage, nothing is kept.
  }
}
