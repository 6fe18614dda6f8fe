import { fileItem } from '../../activity/items.ts';
import type { FiledItem } from '../../area/filedItem.ts';
import type { ActingCall, ToolCall, ToolResult } from '../../area/tool.ts';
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
  call: ActingCall,
  open: Mailboxes,
  { mails, folder, source }: Moving,
): Promise<ToolResult> {
  const moves: Move[] = [];
  const stay: string[] = [];
  try {
    for (const mail of mails) {
      if (call.stopped.aborted) break;
      const moved = await moveOne(call, open, mail, folder);
      if (typeof moved === 'string') stay.push(`${mail.subject}: ${moved}`);
      else moves.push(moved);
    }
  } catch (error) {
    stay.push(`The mailbox cannot be reached: ${String(error)}`);
  }
  fileMoves(call, moves, source);
  if (mails.length === 0) return { ok: false, output: 'There is no such mail.' };
  return { ok: moves.length > 0, output: [`${moves.length} moved.`, ...stay].join('\n') };
}

/** What was done, or why it stays. */
async function moveOne(
  { service, run }: ToolCall,
  open: Mailboxes,
  { messageId, mailboxId, subject, from, folder: known }: KeptMail,
  to: string,
): Promise<Move | string> {
  const isGranted = mailGrantsOfRun(service, run.id).some(
    ({ accountId, folders }) => accountId === mailboxId && folders.includes(to),
  );
  if (messageId === null || !isGranted) return 'not allowed there';
  if (isLegitimate(service, run.accountId, from.address)) return 'the person wants it to stay';
  const found = await searchMail(open, run.accountId, messageId, [mailboxId]);
  if (!found) return 'it is there no more';
  const isThere = found.folder === to;
  if (!isThere) await open.serverOf(run.accountId, mailboxId)?.move(found, to);
  // Where it lay before a restart, the list of mails still knows.
  const before = isThere ? known : found.folder;
  return { mailboxId, messageId, subject, from: before, to, sender: writeCorrespondent(from) };
}

/** Told at once, and not with the end of the call: the run may be stopped meanwhile. */
function fileMoves({ service, run }: ToolCall, moves: readonly Move[], source: Moving['source']) {
  const news = moves.filter((move) => move.from !== move.to && !isTold(service, run.id, move));
  const [first, ...others] = news;
  if (!first) return;
  const { messageId, mailboxId: accountId } = first;
  fileItem(service, run.accountId, {
    kind: 'mail_moved',
    title: first.subject,
    payload: {
      moves: news,
      count: news.length,
      ...(others.length === 0 && { messageId, accountId }),
    },
    ...(source && { source }),
  });
}

/** Whether an item of this run tells of the move already. */
const isTold = ({ database: { sql } }: Service, runId: string, { messageId, to }: Move): boolean =>
  sql.get`SELECT 1 FROM activity_items, json_each(payload, '$.moves') AS move
    WHERE kind = 'mail_moved' AND run_id = ${runId}
      AND move.value ->> 'messageId' = ${messageId} AND move.value ->> 'to' = ${to}` !== undefined;
