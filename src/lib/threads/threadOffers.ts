import { isWebOrMobile } from '#lib/core/platform.ts';
import { threadHref } from '#lib/core/routes/threads.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { answersQuery, type OfferSource } from '#lib/loading/paletteSources.ts';
import { readThreadListPage } from './menu/threadListPage.ts';
import { menuDeviceId } from './threadMenu.svelte.ts';
import { jsonFetcher, readThreadsPageOverBridge } from './menu/threadReaders.ts';
import { threadRows } from './projectsAndThreads.svelte.ts';

/** How many are shown before anything is typed. */
const LATEST = 5;
const MOST_FOUND = 8;

/** The palette finds conversations by their title and by what was said in them. */
export const threadOffers: OfferSource = async (query, signal) => {
  const threads = query === '' ? threadRows().slice(0, LATEST) : await findThreads(query, signal);
  return threads.map(({ id, title }) => ({
    id: `thread:${id}`,
    group: 'go',
    label: title || translate('chat.newConversation'),
    detail: translate('palette.conversation'),
    href: threadHref(id),
  }));
};

async function findThreads(
  query: string,
  signal: AbortSignal,
): Promise<{ id: string; title: string | null }[]> {
  const read = isWebOrMobile
    ? jsonFetcher((address, options) => fetch(address, { ...options, signal }))
    : readThreadsPageOverBridge;
  const window = { start: 0, limit: MOST_FOUND };
  const found = await readThreadListPage(read, { q: query }, window, menuDeviceId());
  if (found.ok) return found.page.threads;
  // Without an answer, those that the page knows can still be opened.
  return threadRows()
    .filter(({ title }) => answersQuery(query, title ?? ''))
    .slice(0, MOST_FOUND);
}
