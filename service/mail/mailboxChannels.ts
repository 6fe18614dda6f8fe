import * as v from 'valibot';
import type { mailRoutes } from '#lib/mail/channels.ts';
import { emailSchema } from '../common/emailSchema.ts';
import { endpoint, reply, type Endpoints } from '../common/endpoints.ts';
import { notFound, refuse } from '../common/refusal.ts';
import type { Seal } from '../settings/seal.ts';
import { faultOf, testMailbox } from './faults.ts';
import { forgetMailbox } from './keptMails.ts';
import { accessOf, mailboxes, openPasswords, passwordsFor, wireMailbox } from './mailboxes.ts';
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
        const isSame = (one: string) => one.toLowerCase() === given.email.toLowerCase();
        const known = all.find(({ data }) => isSame(data.email));
        if (known) {
          const reason = 'mailbox_known';
          return refuse(409, 'This mailbox is connected already.', { reason, id: known.id });
        }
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
        const before = { mailbox: stored.data, passwords: openPasswords(seal, stored.data) };
        const next = { ...stored.data, ...given };
        const passwords = passwordsFor({ ...next, imapPassword, smtpPassword }, before);
        const isElsewhere =
          JSON.stringify(accessOf(next, passwords)) !==
          JSON.stringify(accessOf(before.mailbox, before.passwords));
        const changed = mailboxes.change(service, account.id, stored.id, (data) => ({
          ...data,
          ...given,
          ...(isElsewhere
            ? { locked: seal.lock(JSON.stringify(passwords)), fault: undefined }
            : {}),
        }));
        if (!changed.ok) return changed;
        if (isElsewhere) open.open(account.id, changed);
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
          return reply({});
        }),
    }),
    'email:test': endpoint({
      body: v.object({ ...settings.entries, accountId: v.optional(v.string()) }),
      async handle({ service, account, body: { accountId, ...given } }) {
        const stored = accountId && mailboxes.find(service, account.id, accountId);
        const before = stored
          ? { mailbox: stored.data, passwords: openPasswords(seal, stored.data) }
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
