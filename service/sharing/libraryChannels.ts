import * as v from 'valibot';
import { listRoutes } from '#lib/library/channels.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { pageQuery } from '../common/paging.ts';
import { listGiven } from './given.ts';
import { countUnseen, markSeen } from './received.ts';

const shareLists = {
  'library:sharedByMe': listRoutes['library:sharedByMe'],
  'library:sharedUnseen': listRoutes['library:sharedUnseen'],
  'library:sharedSeen': listRoutes['library:sharedSeen'],
};

/** What the library says of shares. */
export const libraryChannels = answerChannels(shareLists, {
  'library:sharedByMe': endpoint({
    query: v.object(pageQuery(50, 200)),
    handle({ service, account, query }) {
      const listed = listGiven(service, account.id, query);
      return listed.ok ? reply(listed.answer) : listed;
    },
  }),
  'library:sharedUnseen': endpoint({
    handle: ({ service, account }) => reply({ count: countUnseen(service, account) }),
  }),
  'library:sharedSeen': endpoint({
    handle({ service, account }) {
      markSeen(service, account);
      return reply({});
    },
  }),
});
