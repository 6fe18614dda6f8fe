import * as v from 'valibot';
import { mailRoutes } from '#lib/mail/channels.ts';
import type { Area } from '../area/area.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { openSeal } from '../settings/seal.ts';
import { filesMails, mailGrants, setMailGrants } from '../tasks/mailGrants.ts';
import { mailTools, openToAgents } from './agents/mailTools.ts';
import { attachmentChannels } from './attachArtifacts.ts';
import { contactChannels } from './contactChannels.ts';
import { draftChannels } from './drafts/draftChannels.ts';
import { mailLookTools } from './examples/mailLook.ts';
import { mailTasks } from './examples/mailTasks.ts';
import { mailIdeas, mailSummary } from './examples/newMails.ts';
import { inboxChannels } from './inbox/inboxChannels.ts';
import { mailboxChannels } from './mailboxChannels.ts';
import { mailsNotices } from './notices/mailsNotices.ts';
import { noticeMigrations } from './notices/ownMails.ts';
import { OpenMailboxes } from './openMailboxes.ts';
import { Outbox } from './sending/outbox.ts';
import { sendChannels } from './sending/sendChannels.ts';
import { sendMigrations } from './sending/tables.ts';
import { serveFiles } from './serveFiles.ts';
import { mailMigrations } from './tables.ts';

export type MailTools = ReturnType<typeof mailTools> & ReturnType<typeof mailLookTools>;

/** The mailboxes that people have connected, whom they write with, and what they send. */
export const mailArea: Area = {
  migrations: [mailMigrations, sendMigrations, noticeMigrations],
  tells: ['mailbox.changed'],
  examples: mailTasks,
  reportsAs: mailSummary,
  ideas: mailIdeas,
  routes: serveFiles,
  open(service) {
    const seal = openSeal(service.folder);
    const mailboxes = new OpenMailboxes(service, seal);
    const outbox = new Outbox(service, mailboxes);
    return {
      followsMailbox: (accountId, mailbox) => mailboxes.follow(accountId, mailbox),
      channels: answerChannels(mailRoutes, {
        ...mailboxChannels(mailboxes, seal),
        ...contactChannels(mailboxes),
        ...draftChannels,
        ...sendChannels(outbox, mailboxes),
        ...inboxChannels(mailboxes),
        'scheduler:setMailGrants': endpoint({
          body: v.object({ mailGrants }),
          handle({ service, account, params, body }) {
            const set = setMailGrants(service, account.id, params.taskId, body.mailGrants);
            return set.ok ? reply({}) : set;
          },
        }),
      }).concat(attachmentChannels),
      noticeMail: mailsNotices(service, mailboxes),
      tools: { ...mailTools(mailboxes), ...mailLookTools(mailboxes) },
      toolGroup: {
        name: 'mail',
        does: 'find, answer and file mails',
        isFor: (service, accountId) => openToAgents(service, accountId).length > 0,
        joinsFor: (service, { place }) => filesMails(service, place),
      },
      async stop() {
        await outbox.stop();
        mailboxes.end();
      },
    };
  },
};
