import * as v from 'valibot';
import type { mailRoutes } from '#lib/mail/channels.ts';
import { emailSchema } from '../common/emailSchema.ts';
import { endpoint, reply, type Endpoints } from '../common/endpoints.ts';
import type { Stored } from '../common/records.ts';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Seal } from '../settings/seal.ts';
import { forgetMailGrants } from '../tasks/mailGrants.ts';
import { faultOf, testMailbox } from './faults.ts';
import { forgetMailbox } from './keptMails.ts';
import {
  accessOf,
  isConnected,
  mailboxes,
  openPasswords,
  passwordsFor,
  wireMailbox,
  type StoredMailbox,
} from './mailboxes.ts';
import type { OpenMailboxes } from './openMailboxes.ts';

const MOST_MAILBOXES = 20;

const line = v.pipe(v.string(), v.trim(), v.maxLength(254));
const host = v.pipe(line, v.toLowerCase(), v.regex(/^[^\s/@]+$/));
const port = v.pipe(v.number(), v.integer(), v.minValue(1), v.maxValue(65_535));
const password = v.optional(v.pipe(v.string(), v.maxLength(4000)));

const settings = v.object({
  provider: v.picklist(['gmail', 'imap']),
  label: line,
  email: emailSchema,
  displayName: line,
  imapHost: host,
  imapPort: port,
  imapSsl: v.boolean(),
  imapUser: line,
  smtpHost: host,
  smtpPort: port,
  smtpSsl: v.boolean(),
  smtpUser: line,
  imapPassword: password,
  smtpPassword: password,
});

function refuseTaken(
  others: readonly Stored<StoredMailbox>[],
  email: string | undefined,
): Refusal | undefined {
  const known = others.find(({ data }) => data.email.toLowerCase() === email?.toLowerCase());
  if (!known) return undefined;
  const reason = 'mailbox_known';
  return refuse(409, 'This mailbox is connected already.', { reason, id: known.id });
}

export const mailboxChannels = (open: OpenMailboxes, seal: Seal) =>
  ({
    'email:list': endpoint({
      handle({ service, account }) {
        const all = mailboxes.all(service, account.id);
        const inOrder = all.toSorted((one, other) => one.createdAt - other.createdAt);
        return reply(inOrder.map((one) => wireMailbox(service, account.id, seal, one)));
      },
    }),
    'email:create': endpoint({
      body: settings,
      handle({ service, account, body: { imapPassword, smtpPassword, ...given } }) {
        const all = mailboxes.all(service, account.id);
        const taken = refuseTaken(all, given.email);
        if (taken) return taken;
        if (all.length >= MOST_MAILBOXES) {
          return refuse(422, 'No more mailboxes can be connected.', { reason: 'too_many' });
        }
        const passwords = passwordsFor({ ...given, imapPassword, smtpPassword });
        const locked = seal.lock(JSON.stringify(passwords));
        const made = mailboxes.create(service, account.id, { ...given, locked, delegated: false });
        open.open(account.id, made);
        return reply(wireMailbox(service, account.id, seal, made), { status: 201 });
      },
    }),
    'email:update': endpoint({
      body: v.partial(v.object({ ...settings.entries, delegated: v.boolean() })),
      handle({ service, account, params, body }) {
        const { imapPassword, smtpPassword, ...given } = body;
        const stored = mailboxes.find(service, account.id, params.accountId);
        if (!stored) return notFound('mailbox');
        const others = mailboxes.all(service, account.id).filter(({ id }) => id !== stored.id);
        const taken = refuseTaken(others, given.email);
        if (taken) return taken;
        const own = stored.data;
        if (isConnected(own)) {
          const reason = 'mailbox_connected';
          return refuse(409, 'It is looked after where its account is connected.', { reason });
        }
        const before = { mailbox: own, passwords: openPasswords(seal, own) };
        const next = { ...own, ...given };
        const passwords = passwordsFor({ ...next, imapPassword, smtpPassword }, before);
        const from = accessOf(before.mailbox, before.passwords);
        const to = accessOf(next, passwords);
        const isAnother = from.imap.host !== to.imap.host || from.imap.user !== to.imap.user;
        const isReachedAnew = JSON.stringify(from) !== JSON.stringify(to);
        const locked = isReachedAnew ? seal.lock(JSON.stringify(passwords)) : own.locked;
        const changed = mailboxes.change(service, account.id, stored.id, () => ({
          ...next,
          locked,
          fault: isReachedAnew ? undefined : own.fault,
        }));
        if (!changed.ok) return changed;
        if (isAnother) forgetMailbox(service, changed.id);
        if (isReachedAnew) open.open(account.id, changed);
        return reply(wireMailbox(service, account.id, seal, changed));
      },
    }),
    'email:remove': endpoint({
      handle: ({ service, account, params }) =>
        service.database.transaction(() => {
          const removed = mailboxes.remove(service, account.id, params.accountId);
          if (!removed.ok) return removed;
          open.close(removed.id);
          forgetMailbox(service, removed.id);
          forgetMailGrants(service, removed.id);
          return reply({});
        }),
    }),
    'email:test': endpoint({
      body: v.object({ ...settings.entries, accountId: v.optional(v.string()) }),
      async handle({ service, account, body: { accountId, ...given } }) {
        const stored = accountId ? mailboxes.find(service, account.id, accountId)?.data : undefined;
        const before =
          stored && !isConnected(stored)
            ? { mailbox: stored, passwords: openPasswords(seal, stored) }
            : undefined;
        const { imap, smtp } = accessOf(given, passwordsFor(given, before));
        return reply(await testMailbox(imap, smtp));
      },
    }),
    'email:folders': endpoint({
      async handle({ account, params }) {
        const server = open.serverOf(account.id, params.accountId);
        if (!server) return notFound('mailbox');
        try {
          return reply((await server.folders()).map(({ path }) => path));
        } catch (error) {
          const reason = `mailbox_${faultOf(error)}`;
          return refuse(502, 'The mailbox cannot be reached.', { reason });
        }
      },
    }),
  }) satisfies Partial<Endpoints<typeof mailRoutes>>;
