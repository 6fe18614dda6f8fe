import { page } from '$app/state';
import { PATIENCE_MS, within } from '#lib/core/within.ts';

/** What a page's load has read, or goes on reading while the page opens. */
export type OpeningRead<Answer> =
  { read: Answer; late: null } | { read: null; late: Promise<Answer> };

/**
 * For the load of a page that can open before it has what it shows; `reading` must not reject. A page
 * that is open already shows what it has, and waits for the new.
 */
export async function inTimeToOpen<Answer>(
  pathname: string,
  reading: Promise<Answer>,
): Promise<OpeningRead<Answer>> {
  if (page.url.pathname === pathname && page.route.id !== null) {
    return { read: await reading, late: null };
  }
  const first = await within(
    PATIENCE_MS,
    reading.then((read) => ({ read })),
  );
  return first ? { ...first, late: null } : { read: null, late: reading };
}

/** For the page, as it is set up: what was late, null until it comes. */
export function arriving<Answer>(late: () => Promise<Answer> | null): () => Answer | null {
  let arrived = $state.raw<{ reading: Promise<Answer>; read: Answer }>();
  $effect(() => {
    const reading = late();
    void reading?.then((read) => (arrived = { reading, read }));
  });
  return () => (arrived && arrived.reading === late() ? arrived.read : null);
}
