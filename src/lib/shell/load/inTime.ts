import { PATIENCE_MS, within } from '#lib/core/within.ts';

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
