import type { Page, Request } from 'playwright';
import { noteRequests } from '../e2e/requests.ts';

/**
 * What an act makes a page download, in kB, or only of addresses with this ending; what the browser had already counts as
 * nothing.
 */
export async function downloadedBy(
  page: Page,
  act: () => Promise<unknown>,
  ending = '',
): Promise<number> {
  const { untilQuiet } = noteRequests(page);
  await untilQuiet();
  const asked: Request[] = [];
  const note = (request: Request) => {
    if (request.url().endsWith(ending)) asked.push(request);
  };
  page.on('requestfinished', note);
  await act();
  await untilQuiet();
  page.off('requestfinished', note);
  const sizes = await Promise.all(asked.map((request) => request.sizes()));
  return sizes.reduce((sum, { responseBodySize }) => sum + Math.max(0, responseBodySize), 0) / 1000;
}
