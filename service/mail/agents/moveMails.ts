import { fileItem } from '../../activity/items.ts';
import type { FiledItem } from '../../area/filedItem.ts';
import type { ActingCall, ToolResult } from '../../area/tool.ts';
import type { Service } from '../../common/service.ts';
import { mailGrantsOfRun } from '../../tasks/mailGrants.ts';
import { writeCorrespondent } from '../correspondents.ts';
import { isLegitimate, type Move } from '../inbox/moves.ts';
import { searchMail, type Mailboxes } from '../inbox/readMails.ts';
import type { KeptMail } from '../keptMails.ts';

interface Moving {
  mails: readonly KeptMail[];
  folder: string;
  source: FiledItem['source'];
}

/**
 * Moves mails into a folder that the person has granted to the task, and leaves an item that can take them back. It can be done again
 * after a restart: what lies there already is not moved twice, nor told twice.
 */
export async function moveMails(
  { service, run, stopped }: ActingCall,
  open: Mailboxes,
  { mails, folder, source }: Moving,
): Promise<ToolResult> {
  const grants = mailGrantsOfRun(service, run.id);
  const isGranted = ({ mailboxId }: KeptMail) =>
    grants.some(({ accountId, folders }) => accountId === mailboxId && folders.includes(folder));
  const moves: Move[] = [];
  const stay: string[] = [];
  try {
    for (const mail of mails) {
      if (stopped.aborted) break;
      const { messageId, mailboxId, subject, from } = mail;
      const sender = from.address;
      if (messageId === null || !isGranted(mail)) stay.push(`${subject}: not allowed there`);
      else if (isLegitimate(service, run.accountId, sender)) {
        stay.push(`${subject}: the person wants mails of this sender to stay`);
      } else {
        const found = await searchMail(open, run.accountId, messageId, [mailboxId]);
        if (!found) {
          stay.push(`${subject}: it is there no more`);
          continue;
        }
        if (found.folder !== folder) {
          await open.serverOf(run.accountId, mailboxId)?.move(found, folder);
        }
        // Where it was found before a restart, the list of mails still knows.
        const before = found.folder === folder ? mail.folder : found.folder;
        const move = { mailboxId, messageId, subject, from: before, to: folder };
        moves.push({ ...move, sender: writeCorrespondent(from) });
      }
    }
  } catch (error) {
    stay.push(`The mailbox cannot be reached: ${String(error)}`);
  }
  const news = moves.filter(
    ({ from, messageId }) => from !== folder && !isTold(service, run.id, messageId),
  );
  if (news.length > 0) {
    fileItem(service, run.accountId, {
      kind: 'mail_moved',
      title: news[0]?.subject ?? '',
      payload: { moves: news, count: news.length },
      ...(source && { source }),
    });
  }
  const moved = `${moves.length} moved.`;
  if (moves.length === 0 && stay.length === 0)
    return { ok: false, output: 'There is no such mail.' };
  return { ok: moves.length > 0, output: [moved, ...stay].join('\n') };
}

/** Whether an item of this run tells of the move already. */
const isTold = ({ database: { sql } }: Service, runId: string, messageId: string): boolean =>
  sql.get`SELECT 1 FROM activity_items, json_each(payload, '$.moves') AS move
    WHERE kind = 'mail_moved' AND run_id = ${runId}
      AND move.value ->> 'messageId' = ${messageId}` !== undefined;
