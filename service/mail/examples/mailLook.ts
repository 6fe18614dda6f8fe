import type { Locale } from '@dovrane/ui/languages/locale.ts';
import * as v from 'valibot';
import { tool, type CallingRun } from '../../area/tool.ts';
import { words } from '../../area/words.ts';
import { plain } from '../../common/plain.ts';
import type { Service } from '../../common/service.ts';
import { mailGrantsOfRun } from '../../tasks/mailGrants.ts';
import { conversationOf, type KeptMail } from '../keptMails.ts';
import type { OpenMailboxes } from '../openMailboxes.ts';
import { newMailsFor, ownAddresses } from './newMails.ts';

/** The longest list that somebody reads. */
const MOST_LINES = 12;
const MOST_DRAFTS = 5;

const work = v.object({
  /** The ids of those that wait for an answer. */
  answer: v.array(v.string()),
  move: v.array(v.object({ folder: v.string(), ids: v.array(v.string()) })),
});
type Work = v.InferOutput<typeof work>;

/** What `mail_look` has found to do. */
export const workIn = (found = ''): Work =>
  found === '' ? { answer: [], move: [] } : v.parse(v.pipe(v.string(), v.parseJson(), work), found);

/** What agents without a model look at new mails with. */
export const mailLookTools = (open: Pick<OpenMailboxes, 'refresh'>) => ({
  mail_look: tool({
    does: 'Looks at the mails that are new to a planned task.',
    played: true,
    args: v.object({ wants: v.picklist(['all', 'people', 'work']) }),
    async act({ service, run }, { wants }) {
      // The service may have begun a moment ago.
      await open.refresh(run.accountId);
      const { mails, isLost } = newMailsFor(service, run);
      if (isLost) return { ok: false, output: 'The mailbox cannot be reached.' };
      if (wants === 'work')
        return { ok: true, output: JSON.stringify(workFor(service, run, mails)) };
      const shown = wants === 'people' ? mails.filter(({ isAutomatic }) => !isAutomatic) : mails;
      return { ok: true, output: shown.length === 0 ? '' : summaryOf(shown, run.locale) };
    },
  }),
});

/** The last mail of each conversation that somebody has written to the person, and what was sent to many. */
function workFor(service: Service, run: CallingRun, mails: readonly KeptMail[]): Work {
  const { accountId } = run;
  const own = ownAddresses(service, accountId);
  const isToThem = ({ to }: KeptMail) => to.some(({ address }) => own.has(address.toLowerCase()));
  const isLast = ({ messageId }: KeptMail) =>
    messageId !== null &&
    conversationOf(service, accountId, messageId).at(-1)?.messageId === messageId;
  const answer = mails.filter((mail) => !mail.isAutomatic && isToThem(mail) && isLast(mail));
  const move = mailGrantsOfRun(service, run.id).flatMap(({ accountId: mailboxId, folders }) => {
    const [folder] = folders;
    const ids = idsOf(mails.filter((mail) => mail.isAutomatic && mail.mailboxId === mailboxId));
    return folder !== undefined && ids.length > 0 ? [{ folder, ids }] : [];
  });
  return { answer: idsOf(answer.slice(0, MOST_DRAFTS)), move };
}

const idsOf = (mails: readonly KeptMail[]) => mails.flatMap(({ messageId }) => messageId ?? []);

/** The number in the first line, then the mails: those of people before those that were sent to many. */
function summaryOf(mails: readonly KeptMail[], locale: Locale): string {
  const { people = [], many = [] } = Object.groupBy(mails, ({ isAutomatic }) =>
    isAutomatic ? 'many' : 'people',
  );
  const part = (title: string, some: readonly KeptMail[]) =>
    some.length === 0
      ? []
      : [
          '',
          title.replace('{{count}}', String(some.length)),
          ...some.slice(0, MOST_LINES).map(lineOf),
        ];
  return [
    NEW[locale].replace('{{count}}', String(mails.length)),
    ...part(PEOPLE[locale], people),
    ...part(MANY[locale], many),
  ].join('\n');
}

/** What senders write is text, whatever signs stand in it. */
const lineOf = ({ from, subject }: KeptMail) =>
  `- ${[from.name || from.address, subject].filter(Boolean).map(plain).join(' – ')}`;

const NEW = words(
  'Nouveaux e-mails\u00a0: {{count}}',
  'New mails: {{count}}',
  'Neue E-Mails: {{count}}',
  'Nuove e-mail: {{count}}',
  'Correos nuevos: {{count}}',
  'Novos e-mails: {{count}}',
);
const PEOPLE = words(
  'Écrits par quelqu’un\u00a0: {{count}}',
  'Written by somebody: {{count}}',
  'Von jemandem geschrieben: {{count}}',
  'Scritte da qualcuno: {{count}}',
  'Escritos por alguien: {{count}}',
  'Escritos por alguém: {{count}}',
);
const MANY = words(
  'Lettres d’information et avis\u00a0: {{count}}',
  'Newsletters and notices: {{count}}',
  'Newsletter und Hinweise: {{count}}',
  'Newsletter e avvisi: {{count}}',
  'Boletines y avisos: {{count}}',
  'Newsletters e avisos: {{count}}',
);
