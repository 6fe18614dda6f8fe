import { within } from '#lib/core/within.ts';

/** How long somebody who opens a page looks at nothing because of an answer that it can do without. */
export const PATIENCE_MS = 3_000;

/** Null when the answer takes too long; `late` gets it once it comes. */
export async function inTime<Answer>(
  answer: Promise<Answer>,
  late: (answer: Answer) => void = () => {},
): Promise<Answer | null> {
  const first = await within(
    PATIENCE_MS,
    answer.then((value) => ({ value })),
  );
  if (first) return first.value;
  answer.then(late, () => {}); // A page that stands already asks again for what failed.
  return null;
}
