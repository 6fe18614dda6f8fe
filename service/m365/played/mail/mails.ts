import { randomBytes, randomUUID } from 'node:crypto';
import * as v from 'valibot';
import type { Service } from '../../../common/service.ts';
import type { FolderUse } from './words/mailWords.ts';

const addresses = v.array(v.string());
const mailSchema = v.object({
  messageId: v.string(),
  from: v.object({ name: v.string(), address: v.string() }),
  to: addresses,
  cc: addresses,
  bcc: addresses,
  subject: v.string(),
  text: v.string(),
  html: v.string(),
  inReplyTo: v.exactOptional(v.string()),
  references: addresses,
  attachments: v.array(
    v.object({ sha256: v.string(), name: v.string(), mimeType: v.string(), size: v.number() }),
  ),
  headers: v.record(v.string(), v.string()),
  at: v.number(),
  /** What programs have noted on it, by their ids; it does not travel. */
  entries: v.record(v.string(), v.string()),
});
export type PlayedMail = v.InferOutput<typeof mailSchema>;

export const newMail = (
  mail: Partial<PlayedMail> & Pick<PlayedMail, 'from' | 'at'>,
): PlayedMail => ({
  messageId: `<${randomUUID()}@mail.outlook.example>`,
  to: [],
  cc: [],
  bcc: [],
  subject: '',
  text: '',
  html: '',
  references: [],
  attachments: [],
  headers: {},
  entries: {},
  ...mail,
});

const folderRow = v.object({
  id: v.string(),
  name: v.string(),
  use: v.nullable(v.string()),
  children: v.number(),
});
export type PlayedFolder = v.InferOutput<typeof folderRow>;

/** Those within another one, or the outermost. */
export function foldersIn(
  { database: { sql } }: Service,
  email: string,
  parentId: string | null,
): PlayedFolder[] {
  const rows = sql.all`SELECT id, name, use, (SELECT count(*) FROM played_mail_folders child
      WHERE child.parent_id = played_mail_folders.id) AS children
    FROM played_mail_folders WHERE email = ${email} AND parent_id IS ${parentId} ORDER BY place`;
  return v.parse(v.array(folderRow), rows);
}

/** By its id, or by the name under which programs know its use. */
export function findFolder(
  { database: { sql } }: Service,
  email: string,
  id: string,
): PlayedFolder | undefined {
  const row = sql.get`SELECT id, name, use, (SELECT count(*) FROM played_mail_folders child
      WHERE child.parent_id = played_mail_folders.id) AS children
    FROM played_mail_folders WHERE email = ${email} AND (id = ${id} OR use = ${id.toLowerCase()})`;
  return row && v.parse(folderRow, row);
}

export function addFolder(
  { database: { sql } }: Service,
  email: string,
  {
    name,
    use = null,
    parentId = null,
  }: { name: string; use?: FolderUse | null; parentId?: string | null },
): string {
  const id = newId();
  sql.run`INSERT INTO played_mail_folders (id, email, parent_id, name, use, place) VALUES
    (${id}, ${email}, ${parentId}, ${name}, ${use},
      (SELECT count(*) FROM played_mail_folders WHERE email = ${email}))`;
  return id;
}

const lyingRow = v.object({
  id: v.string(),
  folderId: v.string(),
  isDraft: v.pipe(
    v.number(),
    v.transform((value) => value === 1),
  ),
  mail: v.pipe(v.string(), v.parseJson(), mailSchema),
});
/** A mail where it lies. */
export type LyingMail = v.InferOutput<typeof lyingRow>;

/** What lies in the folders of somebody now, or in one of them, the newest first. */
export function mailsOf(
  { database, clock }: Service,
  email: string,
  folderId?: string,
): LyingMail[] {
  const at = clock.next();
  const rows = database.sql
    .all`SELECT played_mails.id, folder_id AS folderId, is_draft AS isDraft, mail
    FROM played_mails JOIN played_mail_folders ON played_mail_folders.id = folder_id
    WHERE email = ${email} AND since <= ${at} AND gone_at IS NULL
      AND folder_id = coalesce(${folderId ?? null}, folder_id)
    ORDER BY mail ->> 'at' DESC, played_mails.id`;
  return v.parse(v.array(lyingRow), rows);
}

export const findMail = (service: Service, email: string, id: string): LyingMail | undefined =>
  mailsOf(service, email).find((mail) => mail.id === id);

/** Answers its id there; `late` is how long it takes until it can be seen. */
export function layMail(
  { database: { sql }, clock }: Service,
  folderId: string,
  mail: PlayedMail,
  { late = 0, isDraft = false } = {},
): string {
  const id = newId();
  sql.run`INSERT INTO played_mails (id, folder_id, since, is_draft, mail)
    VALUES (${id}, ${folderId}, ${clock.next() + late}, ${Number(isDraft)}, ${JSON.stringify(mail)})`;
  return id;
}

export function changeDraft({ database: { sql } }: Service, id: string, mail: PlayedMail): void {
  sql.run`UPDATE played_mails SET mail = ${JSON.stringify(mail)} WHERE id = ${id}`;
}

export function removeMail({ database: { sql }, clock }: Service, id: string): void {
  sql.run`UPDATE played_mails SET gone_at = ${clock.next()} WHERE id = ${id}`;
}

/** It lies elsewhere then, under another id. */
export function moveMail(service: Service, { id, mail }: LyingMail, folderId: string): string {
  return service.database.transaction(() => {
    removeMail(service, id);
    return layMail(service, folderId, mail);
  });
}

const changeRow = v.object({ id: v.string(), isGone: v.number(), at: v.number() });

/** What has come into a folder and gone from it after one moment and until another. */
export function changesIn(
  { database: { sql } }: Service,
  folderId: string,
  after: number,
  until: number,
): v.InferOutput<typeof changeRow>[] {
  const rows = sql.all`SELECT id, gone_at IS NOT NULL AND gone_at <= ${until} AS isGone, mail ->> 'at' AS at
    FROM played_mails WHERE folder_id = ${folderId}
      AND ((since > ${after} AND since <= ${until} AND (gone_at IS NULL OR gone_at > ${until}))
        OR (since <= ${after} AND gone_at > ${after} AND gone_at <= ${until}))
    ORDER BY since, id`;
  return v.parse(v.array(changeRow), rows);
}

/** As long as those of the real one, and as awkward in an address. */
const newId = () => `AAMk${randomBytes(60).toString('base64').replaceAll('/', '-')}=`;
