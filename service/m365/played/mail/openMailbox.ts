import { resolveLocale, type Locale } from '@dovrane/ui/languages/locale.ts';
import { mimeOfPath } from '#lib/core/files/mediaTypes.ts';
import type { Service } from '../../../common/service.ts';
import { personName } from '../accounts.ts';
import { sampleContents, type SampleContents } from '../sample/contents.ts';
import { SAMPLE_WORDS, type SampleWords } from '../sample/words.ts';
import { addFolder, layMail, newMail, type PlayedMail } from './mails.ts';
import { htmlOf } from './mailText.ts';
import { PEOPLE, PROGRAMS } from './people.ts';
import { MAIL_WORDS } from './words/all.ts';
import { USES, type SampleMailKey } from './words/mailWords.ts';

const HOUR = 60 * 60_000;

/** The language of a mailbox; undefined when the account has none yet. */
export function localeOfMailbox({ database: { sql } }: Service, email: string): Locale | undefined {
  const row = sql.get`SELECT locale FROM played_mailboxes WHERE email = ${email}`;
  return row && resolveLocale(String(row['locale']));
}

/** Whoever signs in there finds mails of half a month. */
export async function openMailbox(service: Service, email: string, locale: Locale): Promise<void> {
  if (localeOfMailbox(service, email)) return;
  const contents = await sampleContents(service, locale);
  service.database.transaction(() => {
    // Another page may have done the same meanwhile.
    if (localeOfMailbox(service, email)) return;
    const { sql } = service.database;
    sql.run`INSERT INTO played_mailboxes (email, locale) VALUES (${email}, ${locale})`;
    const names = MAIL_WORDS[locale].folders;
    const folders = new Map(
      USES.map((use) => [use, addFolder(service, email, { name: names[use], use })]),
    );
    const { courses, receipts } = SAMPLE_WORDS[locale];
    const parentId = addFolder(service, email, { name: courses });
    addFolder(service, email, { name: receipts, parentId });
    for (const { isSent, mail } of sampleMails(service.clock.now(), email, locale, contents)) {
      layMail(service, folders.get(isSent ? 'sentitems' : 'inbox') ?? '', mail);
    }
  });
}

interface Sample {
  /** Undefined for what the person wrote themselves, to the one whom they answer. */
  from?: PlayedMail['from'];
  hoursAgo: number;
  answers?: SampleMailKey;
  headers?: Record<string, string>;
  files?: readonly (readonly [keyof SampleWords, keyof SampleContents])[];
}

const LETTER = { 'List-Unsubscribe': '<mailto:leave@letters.example>' };

const SAMPLES: Readonly<Record<SampleMailKey, Sample>> = {
  course: { from: PEOPLE.bo, hoursAgo: 75 },
  courseDate: { hoursAgo: 73, answers: 'course' },
  courseBoats: { from: PEOPLE.bo, hoursAgo: 50, answers: 'courseDate' },
  jacket: { from: PEOPLE.cleo, hoursAgo: 3 },
  budget: { from: PEOPLE.dana, hoursAgo: 26, files: [['budget', 'xlsx']] },
  minutes: {
    from: PEOPLE.dana,
    hoursAgo: 98,
    files: [
      ['minutes', 'docx'],
      ['tides', 'pdf'],
    ],
  },
  harbourNews: { from: PROGRAMS.harbour, hoursAgo: 30, headers: LETTER },
  knots: { from: PROGRAMS.knots, hoursAgo: 54, headers: LETTER },
  teachers: { from: PROGRAMS.teachers, hoursAgo: 7, headers: LETTER },
  order: { from: PROGRAMS.shop, hoursAgo: 121, files: [['receipt', 'pdf']] },
  parcel: { from: PROGRAMS.post, hoursAgo: 20, headers: { 'Auto-Submitted': 'auto-generated' } },
  supplier: { from: PROGRAMS.supplies, hoursAgo: 5 },
  photo: { from: PEOPLE.emil, hoursAgo: 170, files: [['regatta', 'jpg']] },
  photoThanks: { hoursAgo: 168, answers: 'photo' },
  festival: { from: PEOPLE.marta, hoursAgo: 146 },
  ill: { from: PEOPLE.ines, hoursAgo: 2 },
  invoice: { from: PEOPLE.paul, hoursAgo: 28 },
  dinner: { from: PEOPLE.emil, hoursAgo: 9 },
  booking: { from: PROGRAMS.booking, hoursAgo: 12 },
  wind: {
    from: PEOPLE.noor,
    hoursAgo: 47,
    headers: { 'List-Post': '<mailto:all@sailing.example>' },
  },
};

function sampleMails(now: number, email: string, locale: Locale, contents: SampleContents) {
  const own = { name: personName(email), address: email };
  const made = new Map<string, PlayedMail>();
  return Object.entries(SAMPLES).map(([key, { from, hoursAgo, answers = '', headers, files }]) => {
    const [subject, text] = MAIL_WORDS[locale][key as SampleMailKey];
    const answered = made.get(answers);
    const mail = newMail({
      from: from ?? own,
      to: [from ? email : (answered?.from.address ?? '')],
      subject,
      text,
      html: htmlOf(text),
      at: now - hoursAgo * HOUR,
      ...(answered && answering(answered)),
      ...(headers && { headers }),
      attachments: (files ?? []).map(([name, ending]) => {
        const { sha256, size } = contents[ending];
        const called = `${SAMPLE_WORDS[locale][name]}.${ending}`;
        const mimeType = mimeOfPath(called) ?? 'application/octet-stream';
        return { sha256: sha256 ?? '', size, name: called, mimeType };
      }),
    });
    made.set(key, mail);
    return { isSent: from === undefined, mail };
  });
}

/** What makes a mail the answer to another one. */
export const answering = ({ messageId, references }: PlayedMail) => ({
  inReplyTo: messageId,
  references: [...references, messageId],
});
