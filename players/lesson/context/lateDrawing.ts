const coming = new Set<Promise<unknown>>();

/** For what is drawn some time after its block: whoever takes a picture of the page waits for it. */
export function drawsLate(work: Promise<unknown>): void {
  coming.add(work);
  const end = () => coming.delete(work);
  work.then(end, end);
}

/** What comes may bring more that is to come. */
export async function allDrawn(): Promise<void> {
  while (coming.size > 0) await Promise.allSettled(coming);
}
