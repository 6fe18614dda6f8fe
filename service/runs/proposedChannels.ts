import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import * as v from 'valibot';
import { proposedRoutes } from '#lib/bridge/channels/proposed.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { proposedRequests } from './proposedRequests.ts';

/** What the start page proposes until there is a model. */
export const proposedChannels = answerChannels(proposedRoutes, {
  'agent:proposed': endpoint({
    query: v.object({ locale: v.optional(v.string()) }),
    handle({ service, account, query: { locale } }) {
      const language = resolveLocale(locale);
      const requests = service.model ? null : proposedRequests(service, account.id, language);
      return reply({ requests });
    },
  }),
});
