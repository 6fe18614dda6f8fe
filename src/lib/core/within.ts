/** The answer, or undefined when it takes longer than that; it is then still on its way. */
export async function within<Answer>(
  ms: number,
  answer: Promise<Answer>,
): Promise<Answer | undefined> {
  const tooLong = Promise.withResolvers<undefined>();
  const timer = setTimeout(tooLong.resolve, ms, undefined);
  try {
    return await Promise.race([answer, tooLong.promise]);
  } finally {
    clearTimeout(timer);
  }
}

/** How long somebody who opens a page looks at nothing because of an answer that it can do without. */
export const PATIENCE_MS = 3_000;
