import * as v from 'valibot';
import { tool, type ToldEvent } from '../../area/tool.ts';
import { webPageAt, webPages } from './webPages.ts';

/** Pages that are read for a search are shown with it. */
const searchId = v.optional(v.string());

/** The web as far as agents reach it: the pages that come with the service. */
export const webTools = {
  web_search: tool({
    does: 'Searches the web.',
    played: true,
    args: v.object({ query: v.string(), searchId }),
    act({ run, stepId }, { query, searchId = stepId }) {
      const results = webPages.map(({ url, title }) => ({ url, title: title[run.locale] }));
      const total = results.length;
      const payload = { query, results, total, searchId };
      const output = results.map(({ url, title }) => `${title}\n${url}`).join('\n\n');
      const tells = [{ type: 'tool.web_search_results' as const, payload }];
      return { ok: true, output, facts: { total }, tells };
    },
  }),

  web_fetch: tool({
    does: 'Reads web pages.',
    played: true,
    args: v.object({ urls: v.array(v.string()), searchId }),
    act({ run, stepId }, { urls, searchId }) {
      const read = urls.map((url) => ({ url, page: webPageAt(url) }));
      const known = read.flatMap(({ page }) => page ?? []);
      // Nothing beyond the own pages can be reached.
      if (known.length === 0)
        return { ok: false, output: 'No route to host', runErrorKind: 'egress_lost' };
      const texts = known.flatMap(({ text }) => text?.[run.locale] ?? []);
      const tells = read.map(({ url, page }): ToldEvent => {
        const about = { url, stepId, ...(searchId !== undefined && { searchId }) };
        const text = page?.text?.[run.locale];
        const payload = text
          ? {
              ...about,
              status: 'completed',
              title: page?.title[run.locale],
              siteName: page?.site,
              chars: text.length,
            }
          : { ...about, status: 'failed', unread: 'timed_out' };
        return { type: 'tool.web_fetch_url', payload };
      });
      const domains = known.map(({ url }) => new URL(url).host);
      const facts = { domains, total: domains.length };
      return { ok: true, output: texts.join('\n\n'), facts, tells };
    },
    begins: ({ stepId }, { urls, searchId }) =>
      urls.filter(webPageAt).map((url) => ({
        type: 'tool.web_fetch_url',
        payload: { url, stepId, status: 'fetching', ...(searchId !== undefined && { searchId }) },
      })),
  }),
};
