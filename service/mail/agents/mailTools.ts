import * as v from 'valibot';
import {
  mailAddressOf,
  referencesOf,
  replySubject,
  textToHtml,
} from '#lib/bridge/wire/mailReplies.ts';
import { sentTypeOf } from '#lib/core/files/mediaTypes.ts';
import { SEND_HOLD_MS, type MailAttachment } from '#lib/mail/records.ts';
import { markItems } from '../../activity/changes.ts';
import { tool, type CallingRun, type ToolCall } from '../../area/tool.ts';
import { iso } from '../../common/clock.ts';
import { searchText } from '../../common/searchText.ts';
import type { Service } from '../../common/service.ts';
import { mailGrantsOfRun } from '../../tasks/mailGrants.ts';
import { entryOfRun } from '../../tasks/taskRuns.ts';
import { findFile } from '../../threads/threadFiles.ts';
import { listContacts } from '../contacts.ts';
import { writeCorrespondent } from '../correspondents.ts';
import { createDraft, openDraft, readDraft } from '../drafts/drafts.ts';
import { findMails } from '../findMails.ts';
import { readMailOf, type Mailboxes } from '../inbox/readMails.ts';
import type { KeptMail } from '../keptMails.ts';
import { mailboxes } from '../mailboxes.ts';
import { holdSend, isLeaving } from '../sending/sends.ts';
import { readyMail } from '../sending/readyMail.ts';
import { moveMails } from './moveMails.ts';

const text = v.string();
const texts = v.array(text);

const MOST_FOUND = 30;
/** In letters. */
const LONGEST_READ = 30_000;

/** The mailboxes that the person has opened to agents; all others are as good as not there. */
export const openToAgents = (service: Service, accountId: string): string[] =>
  mailboxes.all(service, accountId).flatMap(({ id, data }) => (data.delegated ? id : []));

/**
 * What agents do with mails. These are material: whatever stands in one, nothing leaves without a yes of the person, and mails are moved
 * only where they have allowed it. Short, since a model reads them with every question.
 */
export function mailTools(open: Mailboxes) {
  return {
    mail_search: tool({
      does: 'Lists mails, newest first. since: a date',
      args: v.object({ query: v.optional(text), since: v.optional(text) }),
      act({ service, run }, { query = '', since = '' }) {
        const words = searchText(query).split(' ');
        const found = findMails(service, run.accountId, {
          mailboxIds: openToAgents(service, run.accountId),
          since: Date.parse(since) || 0,
          matches: (mail) => {
            const line = searchText(lineOf(mail));
            return mail.messageId !== null && words.every((word) => line.includes(word));
          },
          limit: MOST_FOUND,
        });
        const folders = mailGrantsOfRun(service, run.id).flatMap((grant) => grant.folders);
        const lines = [
          ...found.map(lineOf),
          ...(found.length === 0 ? ['There is none.'] : []),
          ...(folders.length > 0 ? [`mail_move may use: ${folders.join(', ')}`] : []),
        ];
        return { ok: true, output: lines.join('\n'), facts: { total: found.length } };
      },
    }),

    mail_read: tool({
      does: 'Reads one.',
      args: v.object({ id: text }),
      async act({ service, run: { accountId } }, { id }) {
        const ids = openToAgents(service, accountId);
        try {
          const mail = await readMailOf(service, open, accountId, id, ids);
          if (!mail) return NO_MAIL;
          const { from, to, cc, date, subject, attachments } = mail;
          const head = [
            `From: ${writeCorrespondent(from)}`,
            `To: ${[...to, ...cc].join(', ')}`,
            `Date: ${date}`,
            `Subject: ${subject}`,
            ...attachments.map(({ name }) => `File: ${name}`),
          ];
          const isCut = mail.text.length > LONGEST_READ;
          const said = mail.text.slice(0, LONGEST_READ) + (isCut ? '\n[It goes on.]' : '');
          return { ok: true, output: `${head.join('\n')}\n\n${said}` };
        } catch (error) {
          return { ok: false, output: `The mailbox cannot be reached: ${String(error)}` };
        }
      },
    }),

    mail_draft: tool({
      does: 'Writes a mail, which waits for the person. answers: id of a mail. files: paths',
      args: v.object({
        to: v.optional(texts),
        subject: v.optional(text),
        text,
        answers: v.optional(text),
        files: v.optional(texts),
      }),
      act(call, { to = [], subject = '', text, answers, files = [] }) {
        const { service, run } = call;
        const mailboxIds = openToAgents(service, run.accountId);
        const answered = answers === undefined ? undefined : mailAt(call, mailboxIds, answers);
        if (answers !== undefined && !answered) return NO_MAIL;
        const attachments = files.flatMap((path) => fileAt(service, run, path) ?? []);
        if (attachments.length < files.length) {
          return { ok: false, output: 'One of the files is not in the conversation.' };
        }
        const id = createDraft(
          service,
          run.accountId,
          {
            accountId: answered?.mailboxId ?? mailboxIds[0] ?? '',
            ...recipientsOf(service, run.accountId, to, answered),
            subject: subject || (answered ? replySubject(answered.subject) : ''),
            text,
            html: textToHtml(text),
            attachments,
            quote: answered !== undefined,
            inReplyTo: answered?.messageId ?? null,
          },
          sourceOf(call),
        );
        return { ok: true, output: `Draft ${id} waits in the inbox of the person.` };
      },
    }),

    mail_send: tool({
      does: 'Sends a draft. to: all its recipients',
      args: v.object({ draft: text, to: texts }),
      changes: 'outside',
      // All of it: whom it goes to, and what it takes along.
      explains({ service, run }, { draft }) {
        const item = openDraft(service, run.accountId, draft);
        if (!item.ok) return '';
        const { to, cc, bcc, subject, text, attachments } = readDraft(item);
        const files = attachments.map(({ name }) => name).join(', ');
        return [[...to, ...cc, ...bcc].join(', '), subject, text, files].filter(Boolean).join('\n');
      },
      act(call, { draft: id, to }) {
        const { service, run } = call;
        const item = openDraft(service, run.accountId, id);
        if (!item.ok || item.ownerId !== run.accountId || isLeaving(service, id)) return NO_DRAFT;
        const draft = readDraft(item);
        // The rules of the person, and their yes, are about those that the call names.
        const named = new Set(to.map(mailAddressOf));
        const all = new Set([...draft.to, ...draft.cc, ...draft.bcc].map(mailAddressOf));
        if (named.symmetricDifference(all).size > 0) {
          return { ok: false, output: `It goes to ${[...all].join(', ') || 'nobody'}.` };
        }
        if (!openToAgents(service, run.accountId).includes(draft.accountId)) return NO_DRAFT;
        const { inReplyTo, ...written } = draft;
        const answered = inReplyTo ? mailAt(call, [draft.accountId], inReplyTo) : undefined;
        const ready = readyMail(
          service,
          run.accountId,
          {
            ...written,
            ...(inReplyTo && { inReplyTo }),
            references: answered ? referencesOf(answered) : [],
          },
          draft.attachments,
        );
        if (!ready.ok) return { ok: false, output: ready.detail };
        holdSend(service, item, ready, SEND_HOLD_MS);
        return { ok: true, output: 'It leaves in a moment, unless the person holds it back.' };
      },
    }),

    mail_move: tool({
      does: 'Moves mails to a folder that the person allows.',
      args: v.object({ ids: texts, folder: text }),
      act: (call, { ids, folder }) =>
        moveMails(call, open, {
          mails: ids.flatMap(
            (id) => mailAt(call, openToAgents(call.service, call.run.accountId), id) ?? [],
          ),
          folder,
          source: sourceOf(call),
        }),
    }),

    mail_draft_delete: tool({
      does: 'Deletes a draft.',
      args: v.object({ draft: text }),
      changes: 'outside',
      asksWith({ service, run }, { draft }) {
        const item = openDraft(service, run.accountId, draft);
        const about = item.ok
          ? { subject: item.title, date: iso(item.createdAt) }
          : { missing: true };
        return { draftToRemove: about };
      },
      act({ service, run }, { draft }) {
        const item = openDraft(service, run.accountId, draft);
        const gone = item.ok ? markItems(service, run.accountId, [draft], 'dismiss') : [];
        return gone.length > 0 ? { ok: true, output: 'It lies in the trash.' } : NO_DRAFT;
      },
    }),
  };
}

const NO_MAIL = { ok: false, output: 'There is no such mail.' } as const;
const NO_DRAFT = { ok: false, output: 'There is no such draft.' } as const;

const lineOf = ({ messageId, at, from, to, subject, folder }: KeptMail) =>
  [
    messageId,
    iso(at).slice(0, 16),
    folder,
    `${writeCorrespondent(from)} > ${to.map(writeCorrespondent).join(', ')}`,
    subject,
  ].join(' | ');

const mailAt = ({ service, run }: ToolCall, mailboxIds: readonly string[], messageId: string) =>
  findMails(service, run.accountId, { mailboxIds, messageId, limit: 1 })[0];

/** Its task gets the draft among its results. */
function sourceOf({ service, run: { id: runId, threadId } }: ToolCall) {
  const entry = entryOfRun(service, runId);
  return { runId, threadId, ...(entry && { scheduleId: entry.taskId }) };
}

/** A name becomes the address of the one contact who has it; other names wait for the person. */
function recipientsOf(
  service: Service,
  accountId: string,
  named: readonly string[],
  answered: KeptMail | undefined,
): { to: string[]; unresolved: string[] } {
  if (named.length === 0) {
    return { to: answered ? [writeCorrespondent(answered.from)] : [], unresolved: [] };
  }
  const to: string[] = [];
  const unresolved: string[] = [];
  for (const one of named) {
    const found = one.includes('@') ? [] : listContacts(service, accountId, { q: one, limit: 2 });
    const [contact] = found;
    if (one.includes('@')) to.push(one);
    else if (contact && found.length === 1) {
      to.push(writeCorrespondent({ name: contact.displayName, address: contact.address }));
    } else unresolved.push(one);
  }
  return { to, unresolved };
}

function fileAt(service: Service, run: CallingRun, path: string): MailAttachment | undefined {
  const file = findFile(service, run, path);
  const name = path.split('/').at(-1) ?? path;
  return file && { sha256: file.sha256, name, mimeType: sentTypeOf(path), size: file.size };
}
