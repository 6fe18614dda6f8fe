/*
 * Reads who may open an item and which versions it has, and renames or moves it. Each function
 * makes one call through `readGraph`, which checks the answer against a schema, and then turns it
 * into the form that the page gets, with null for what is absent. Refusals pass through as they
 * are.
 */
import * as v from 'valibot';
import type { permissionSchema, VersionedItem, versionSchema } from '#lib/m365/channels.ts';
import { readGraph, type GraphCall } from './callGraph.ts';
import type { Connector } from './connector.ts';
import { graphItemSchema, personIn, readItem, type WireDriveItem } from './graphItem.ts';
import { itemPath } from './listFiles.ts';
import type { Refused } from './refusals.ts';

type WirePermission = v.InferInput<typeof permissionSchema>;
type WireVersion = v.InferInput<typeof versionSchema>;

interface Ref {
  driveId: string;
  itemId: string;
}

const identity = v.optional(
  v.object({ displayName: v.optional(v.string()), loginName: v.optional(v.string()) }),
);
/**
 * Lenient where the rest can still be shown: unreadable roles become an empty list, and a link
 * without scope or type counts as "other" and "view". An entry that fits none of the known holders
 * is still listed.
 */
const permissionsSchema = v.object({
  value: v.array(
    v.object({
      roles: v.fallback(v.array(v.string()), []),
      grantedToV2: v.optional(
        v.object({ user: identity, siteUser: identity, group: identity, siteGroup: identity }),
      ),
      link: v.optional(
        v.object({ scope: v.optional(v.string(), 'other'), type: v.optional(v.string(), 'view') }),
      ),
      inheritedFrom: v.optional(v.object({})),
    }),
  ),
});
type GraphPermission = v.InferOutput<typeof permissionsSchema>['value'][number];

export async function permissionsOf(
  connector: Connector,
  accountId: string,
  { driveId, itemId }: Ref,
): Promise<{ ok: true; entries: WirePermission[] } | Refused> {
  const path = `${itemPath(driveId, itemId)}/permissions`;
  const answer = await readGraph(connector, accountId, { path }, permissionsSchema);
  if (!answer.ok) return answer;
  return { ok: true, entries: answer.read.value.map(readPermission) };
}

/** Part of the name under which SharePoint knows the whole organisation. */
const EVERYONE = /spo-grid-all-users|c:0\(\.s\|true/;

function readPermission({
  roles,
  grantedToV2,
  link,
  inheritedFrom,
}: GraphPermission): WirePermission {
  // The plain user or group goes before its site counterpart, which fills in when the first is
  // absent.
  const { user, siteUser, group, siteGroup } = grantedToV2 ?? {};
  const person = user ?? siteUser;
  const several = group ?? siteGroup;
  // Only the login name of `siteUser` tells this, so it is tested even when `user` supplies the
  // person.
  const isEveryone = EVERYONE.test(siteUser?.loginName ?? '');
  // The order matters, as several members can be present at once. A link wins over whoever is
  // named beside it, everyone over a group, and a group over a person: with both `user` and
  // `siteGroup` the kind is "group" and the name is the group's.
  return {
    kind: link ? 'link' : isEveryone ? 'everyone' : several ? 'group' : person ? 'person' : 'other',
    // The organisation is named in the person's own language.
    displayName: isEveryone ? null : ((several ?? person)?.displayName ?? null),
    roles,
    link: link ?? null,
    inherited: inheritedFrom !== undefined,
  };
}

const versionsSchema = v.object({
  value: v.array(
    v.object({
      id: v.string(),
      lastModifiedDateTime: v.optional(v.string()),
      lastModifiedBy: graphItemSchema.entries.lastModifiedBy,
      size: v.optional(v.number()),
    }),
  ),
});

export async function versionsOf(
  connector: Connector,
  accountId: string,
  { driveId, itemId }: Ref,
): Promise<{ ok: true; items: WireVersion[] } | Refused> {
  const path = `${itemPath(driveId, itemId)}/versions`;
  const answer = await readGraph(connector, accountId, { path }, versionsSchema);
  if (!answer.ok) return answer;
  const items = answer.read.value.map((version) => ({
    id: version.id,
    at: version.lastModifiedDateTime ?? null,
    by: personIn(version),
    size: version.size ?? null,
  }));
  return { ok: true, items };
}

/** Another name, another folder of the same drive, or both. */
export async function changeItem(
  connector: Connector,
  accountId: string,
  { driveId, itemId, eTag }: VersionedItem,
  { name, folderId }: { name?: string; folderId?: string },
): Promise<{ ok: true; item: WireDriveItem } | Refused> {
  // `If-Match` makes the change depend on the version the caller saw; a 412 comes back as
  // "changed". An undefined `name` vanishes when this is written as JSON, and `parentReference` is
  // added only for a given folder, so a mere move does not touch the name.
  const change: GraphCall = {
    method: 'PATCH',
    path: itemPath(driveId, itemId),
    headers: { 'If-Match': eTag },
    json: { name, ...(folderId !== undefined && { parentReference: { id: folderId } }) },
  };
  const answer = await readGraph(connector, accountId, change, graphItemSchema);
  // The drive that was asked fills in when the answer names none.
  return answer.ok ? { ok: true, item: readItem(answer.read, driveId) } : answer;
}
