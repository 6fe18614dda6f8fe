import { isWebOrMobile } from '#lib/core/platform.ts';
import { menuDeviceId } from '../../threadMenu.svelte.ts';
import { LIST_PAGE, readThreadListPage } from '../../menu/threadListPage.ts';
import { jsonFetcher, readThreadsPageOverBridge } from '../../menu/threadReaders.ts';

/** What was said in the threads that a search finds, by thread; empty when nobody answers. */
export async function findExcerpts(search: string): Promise<ReadonlyMap<string, string>> {
  const q = search.trim();
  if (q === '') return new Map();
  const read = isWebOrMobile ? jsonFetcher(fetch) : readThreadsPageOverBridge;
  const answer = await readThreadListPage(
    read,
    { q },
    { start: 0, limit: LIST_PAGE },
    menuDeviceId(),
  );
  if (!answer.ok) return new Map();
  return new Map(
    answer.page.threads.map(({ id, lastMessageExcerpt }) => [id, lastMessageExcerpt ?? '']),
  );
}
