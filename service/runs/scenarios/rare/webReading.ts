import type { Scenario, Text } from '../../../area/scenario.ts';
import { CLOSING, tell } from './staging.ts';

const SEARCH = '{{run}}-tides';

const SECTION: Text = {
  en: 'Causes',
  fr: 'Causes',
  de: 'Ursachen',
  it: 'Cause',
  es: 'Causas',
  pt: 'Causas',
};

const UNREAD = ['not_found', 'challenged', 'empty', 'timed_out'];

const page = (name: string) => `https://${name.replace('_', '-')}.example/tides`;

/** Searches for a section, and every way in which a page can be read or stay unread. */
export const webReading: Scenario = {
  name: 'webReading',
  title: 'Web pages that cannot be read, and others',
  steps: [
    tell('tool.web_search_results', {
      searchId: SEARCH,
      section: SECTION,
      agentType: 'researcher',
      query: 'tides | moon',
      total: 120,
      results: ['harbour', 'moved', ...UNREAD].map((name) => ({ url: page(name), title: name })),
    }),
    ...['harbour', 'moved', ...UNREAD].map((name) =>
      tell('tool.web_fetch_url', { searchId: SEARCH, url: page(name), status: 'fetching' }),
    ),
    tell('tool.web_fetch_url', {
      searchId: SEARCH,
      section: SECTION,
      agentType: 'researcher',
      url: page('harbour'),
      status: 'completed',
      siteName: 'Harbour',
      title: 'Tides',
      chars: 5_200,
      transport: 'http',
    }),
    tell('tool.web_fetch_url', {
      searchId: SEARCH,
      url: page('moved'),
      resourceUrl: page('archive'),
      status: 'completed',
      title: 'Tides, an archived page',
      chars: 900,
      transport: 'browser',
    }),
    ...UNREAD.map((unread) =>
      tell('tool.web_fetch_url', {
        searchId: SEARCH,
        url: page(unread),
        status: 'failed',
        unread,
        reason: unread,
      }),
    ),
    tell('tool.web_fetch_url', {
      url: page('direct'),
      status: 'completed',
      title: 'Read directly',
    }),
    { does: 'say', words: CLOSING },
  ],
};
