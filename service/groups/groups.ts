import { randomUUID } from 'node:crypto';
import * as v from 'valibot';
import { GROUP_ROLES, type GroupPerson, type GroupRole } from '#lib/groups/channels.ts';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { nameOf } from '../settings/profile.ts';

const groupRow = v.object({
  id: v.string(),
  name: v.string(),
  members: v.number(),
  role: v.picklist(GROUP_ROLES),
});
export type GroupOfPerson = v.InferOutput<typeof groupRow>;

/** With what the person is in them. */
export function groupsOf({ database: { sql } }: Service, accountId: string): GroupOfPerson[] {
  const rows = sql.all`SELECT g.id, g.name, m.role,
      (SELECT count(*) FROM group_members WHERE group_id = g.id) AS members
    FROM group_members AS m JOIN people_groups AS g ON g.id = m.group_id
    WHERE m.account_id = ${accountId}`;
  return v.parse(v.array(groupRow), rows);
}

/** Undefined for a group that the person is not in: nobody learns that it exists. */
export const findGroup = (service: Service, accountId: string, groupId: string) =>
  groupsOf(service, accountId).find(({ id }) => id === groupId);

const memberRow = v.object({ id: v.string(), role: v.picklist(GROUP_ROLES) });

export const membersOf = ({ database: { sql } }: Service, groupId: string) =>
  v.parse(
    v.array(memberRow),
    sql.all`SELECT account_id AS id, role FROM group_members WHERE group_id = ${groupId}`,
  );

export function makeGroup(service: Service, accountId: string, name: string): { id: string } {
  const { database, clock } = service;
  const id = randomUUID();
  database.transaction(() => {
    const { sql } = database;
    sql.run`INSERT INTO people_groups VALUES (${id}, ${name}, ${clock.now()})`;
    sql.run`INSERT INTO group_members VALUES (${id}, ${accountId}, 'admin')`;
    tell(service, id);
  });
  return { id };
}

/** For whoever manages it. */
function managed(service: Service, accountId: string, groupId: string): Refusal | undefined {
  const group = findGroup(service, accountId, groupId);
  if (!group) return notFound('group');
  return group.role === 'admin'
    ? undefined
    : refuse(403, 'Only who manages the group may do that.');
}

export function renameGroup(
  service: Service,
  accountId: string,
  groupId: string,
  name: string,
): Refusal | undefined {
  const refusal = managed(service, accountId, groupId);
  if (refusal) return refusal;
  service.database.transaction(() => {
    service.database.sql.run`UPDATE people_groups SET name = ${name} WHERE id = ${groupId}`;
    tell(service, groupId);
  });
  return undefined;
}

export function removeGroup(
  service: Service,
  accountId: string,
  groupId: string,
): Refusal | undefined {
  const refusal = managed(service, accountId, groupId);
  if (refusal) return refusal;
  if (service.handedIn.some(({ usesGroup }) => usesGroup?.(service, groupId))) {
    return refuse(409, 'Something else still needs the group.', { reason: 'in_use' });
  }
  service.database.transaction(() => {
    tell(service, groupId);
    service.database.sql.run`DELETE FROM people_groups WHERE id = ${groupId}`;
  });
  return undefined;
}

const LAST_ADMIN = refuse(409, 'A group keeps somebody who manages it.', { reason: 'last_admin' });

const isLastAdmin = (service: Service, groupId: string, userId: string) =>
  membersOf(service, groupId).every(({ id, role }) => id === userId || role !== 'admin');

export function putMember(
  service: Service,
  accountId: string,
  groupId: string,
  { userId, role }: { userId: string; role: GroupRole },
): Refusal | undefined {
  const refusal = managed(service, accountId, groupId);
  if (refusal) return refusal;
  if (!service.accounts.find(userId)) return notFound('person');
  if (role === 'member' && isLastAdmin(service, groupId, userId)) return LAST_ADMIN;
  service.database.transaction(() => {
    service.database.sql.run`INSERT OR REPLACE INTO group_members
      VALUES (${groupId}, ${userId}, ${role})`;
    if (role === 'admin') tellLeft(service, groupId, userId);
    tell(service, groupId);
  });
  return undefined;
}

/** People also leave by themselves. */
export function removeMember(
  service: Service,
  accountId: string,
  groupId: string,
  userId: string,
): Refusal | undefined {
  const refusal =
    userId === accountId && findGroup(service, accountId, groupId)
      ? undefined
      : managed(service, accountId, groupId);
  if (refusal) return refusal;
  if (isLastAdmin(service, groupId, userId)) return LAST_ADMIN;
  service.database.transaction(() => {
    tell(service, groupId);
    service.database.sql.run`DELETE FROM group_members
      WHERE group_id = ${groupId} AND account_id = ${userId}`;
    tellLeft(service, groupId, userId);
  });
  return undefined;
}

function tellLeft(service: Service, groupId: string, userId: string): void {
  for (const { leavesGroup } of service.handedIn) leavesGroup?.(service, groupId, userId);
}

function tell(service: Service, groupId: string): void {
  for (const { id } of membersOf(service, groupId)) service.events.note(id, 'groups.changed');
}

export function personOf(service: Service, accountId: string): GroupPerson {
  const email = service.accounts.find(accountId)?.email ?? '';
  // Those whom the service plays have no address.
  const address = email.endsWith('@') ? '' : email;
  return { id: accountId, name: nameOf(service, accountId)?.name ?? email, email: address };
}

/** Everybody else with an account here. */
export const candidatesFor = (service: Service, accountId: string): GroupPerson[] =>
  service.accounts.all().flatMap(({ id }) => (id === accountId ? [] : [personOf(service, id)]));

/** Who shares a group with the person. */
export function colleaguesOf(service: Service, accountId: string): GroupPerson[] {
  const rows = service.database.sql.all`SELECT DISTINCT other.account_id AS id
    FROM group_members AS mine JOIN group_members AS other ON other.group_id = mine.group_id
    WHERE mine.account_id = ${accountId} AND other.account_id <> ${accountId}`;
  // Those whom the service plays can be asked for nothing.
  return rows.map(({ id }) => personOf(service, String(id))).filter(({ email }) => email !== '');
}

/** Those that a typed text may mean, by name. */
export function peopleLike(people: readonly GroupPerson[], query = '', limit = 20): GroupPerson[] {
  const asked = query.trim().toLowerCase();
  return people
    .filter(({ name, email }) => `${name} ${email}`.toLowerCase().includes(asked))
    .toSorted((one, other) => one.name.localeCompare(other.name))
    .slice(0, limit);
}
