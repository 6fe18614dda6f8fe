import { draftRoutes, draftSchema } from '#lib/bridge/channels/drafts.ts';
import { iso } from '../common/clock.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { notFound } from '../common/refusal.ts';
import type { Area } from '../common/service.ts';
import { whenThreadGoes } from '../threads/removal.ts';
import { composerExists, drafts } from './drafts.ts';

const channels = answerChannels(draftRoutes, {
  'draft:get': endpoint({
    handle({ service, account, params: { key } }) {
      const found = drafts.find(service, account.id, key);
      if (!found) return reply(null);
      const { etag, data, updatedAt } = found;
      return reply({ etag, draft: { ...data, updatedAt: iso(updatedAt) } });
    },
  }),
  'draft:put': endpoint({
    body: draftSchema,
    handle({ service, account, params: { key }, body, ...conditions }) {
      if (!composerExists(service, account.id, key)) return notFound('composer');
      const stored = drafts.put(service, account.id, key, body, conditions);
      return stored.ok ? reply({ etag: stored.etag }) : stored;
    },
  }),
  'draft:remove': endpoint({
    handle({ service, account, params: { key }, ...conditions }) {
      // One that went with its message, or from another device, is gone as it should be.
      if (!drafts.find(service, account.id, key)) return reply({});
      const removed = drafts.remove(service, account.id, key, conditions);
      return removed.ok ? reply({}) : removed;
    },
  }),
});

export const draftsArea: Area = {
  open(service) {
    whenThreadGoes(service, (accountId, threadId) => drafts.remove(service, accountId, threadId));
    return { channels };
  },
};
