import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import { joinProgramHref } from '#lib/core/routes/programs.ts';
import { words } from '../area/words.ts';
import { notFound, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { colleaguesOf, findGroup, membersOf } from '../groups/groups.ts';
import { notify } from '../notifications/notices.ts';
import { nameOf } from '../settings/profile.ts';
import { invite } from './enrolments.ts';
import { refuseJoining } from './sessions.ts';
import { readEnrolments, type StoredSession } from './stored.ts';

const INVITED = words(
  '{{by}} vous invite : « {{name}} »',
  '{{by}} invites you: “{{name}}”',
  '{{by}} lädt Sie ein: «{{name}}»',
  '{{by}} ti invita: «{{name}}»',
  '{{by}} te invita: «{{name}}»',
  'Convite de {{by}}: «{{name}}»',
);

/** Sends the link to colleagues and to all of some groups, but to nobody who takes part already. Answers to how many. */
export function sendInvitations(
  service: Service,
  session: StoredSession,
  { userIds, groupIds }: { userIds: readonly string[]; groupIds: readonly string[] },
): { invited: number } | Refusal {
  const { id, leaderId, linkToken, programTitle, title } = session;
  const refusal = refuseJoining(service, session);
  if (refusal) return refusal;
  const colleagues = new Set(colleaguesOf(service, leaderId).map((one) => one.id));
  if (!userIds.every((userId) => colleagues.has(userId))) return notFound('colleague');
  if (!groupIds.every((groupId) => findGroup(service, leaderId, groupId))) return notFound('group');
  const members = groupIds.flatMap((groupId) => membersOf(service, groupId).map((one) => one.id));
  const joined = readEnrolments(service, { sessionId: id })
    .filter(({ status }) => status === 'active')
    .map(({ accountId }) => accountId);
  const asked = new Set([...userIds, ...members]).difference(new Set([leaderId, ...joined]));
  const by = nameOf(service, leaderId)?.name ?? '';
  service.database.transaction(() => {
    for (const accountId of asked) {
      const account = service.accounts.find(accountId);
      // Those whom the service plays open every link that they get.
      if (account?.email.endsWith('@')) {
        invite(service, session, accountId);
        continue;
      }
      const said = INVITED[resolveLocale(account?.locale)]
        .replace('{{by}}', () => by)
        .replace('{{name}}', () => programTitle);
      const url = joinProgramHref(linkToken);
      notify(service, accountId, {
        topic: 'program.invited',
        title: said,
        url,
        item: { kind: 'program', title: said, summary: title, payload: { href: url } },
      });
    }
  });
  return { invited: asked.size };
}
