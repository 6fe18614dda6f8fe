import * as v from 'valibot';
import type { mailRoutes } from '#lib/mail/channels.ts';
import { iso } from '../common/clock.ts';
import { endpoint, reply, type Endpoints } from '../common/endpoints.ts';
import { notFound } from '../common/refusal.ts';
import { hideContact, listContacts, showContact } from './contacts.ts';
import type { OpenMailboxes } from './openMailboxes.ts';

const MOST = 300;

export const contactChannels = (open: OpenMailboxes) =>
  ({
    'contacts:list': endpoint({
      query: v.object({
        q: v.optional(v.string()),
        limit: v.pipe(
          v.optional(v.string(), String(MOST)),
          v.toNumber(),
          v.integer(),
          v.minValue(1),
          v.maxValue(MOST),
        ),
      }),
      handle: ({ service, account, query }) => reply(listContacts(service, account.id, query)),
    }),
    'contacts:refresh': endpoint({
      async handle({ service, account }) {
        await open.refresh(account.id);
        return reply({ scannedAt: iso(service.clock.now()) });
      },
    }),
    'contacts:hide': endpoint({
      handle: ({ service, account, params }) =>
        hideContact(service, account.id, params.id) ? reply({}) : notFound('contact'),
    }),
    'contacts:show': endpoint({
      handle: ({ service, account, params }) =>
        showContact(service, account.id, params.id) ? reply({}) : notFound('contact'),
    }),
  }) satisfies Partial<Endpoints<typeof mailRoutes>>;
