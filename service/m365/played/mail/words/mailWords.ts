export type SampleMailKey =
  | 'course'
  | 'courseDate'
  | 'courseBoats'
  | 'jacket'
  | 'budget'
  | 'minutes'
  | 'harbourNews'
  | 'knots'
  | 'teachers'
  | 'order'
  | 'parcel'
  | 'supplier'
  | 'photo'
  | 'photoThanks'
  | 'festival'
  | 'ill'
  | 'invoice'
  | 'dinner'
  | 'booking'
  | 'wind';

/** The folders that every mailbox has, by the names under which programs ask for them. */
export const USES = [
  'inbox',
  'drafts',
  'sentitems',
  'deleteditems',
  'junkemail',
  'archive',
] as const;
export type FolderUse = (typeof USES)[number];

/** What stands in a played mailbox: each mail with its subject and its text. */
export interface MailWords extends Readonly<Record<SampleMailKey, readonly [string, string]>> {
  folders: Readonly<Record<FolderUse, string>>;
  /** What the invented people write back. */
  answers: readonly string[];
  /** What comes back from addresses that nobody has; the address follows. */
  bounced: readonly [string, string];
}
