import type { Translate } from '#lib/core/texts/dictionary.ts';
import { cleanPresetText } from '#lib/core/texts/cleanPresetText.ts';

/** Every hour of a working day. */
export const MAIL_WATCH_CRON = '20 8-19 * * 1-5';

/** As tasks call a mailbox: its name stands in a request. */
export const mailboxName = (label: string): string => cleanPresetText(label, 120);

export const mailWatchWords = (mailbox: string, t: Translate) => ({
  name: t('scheduler.seedMailWatchName'),
  objective: t('scheduler.seedMailWatchObjective', { mailbox }),
});

/** A task that tells of new mails. Without a model it is done as the example. */
export const mailWatchTask = (label: string, t: Translate, tz: string) => ({
  ...mailWatchWords(mailboxName(label), t),
  cronExpression: MAIL_WATCH_CRON,
  tz,
  kind: 'watch' as const,
  enabled: true,
  example: 'mailWatch' as const,
});
