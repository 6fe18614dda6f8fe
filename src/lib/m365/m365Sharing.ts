import type { PlainTextKey, Translate } from '#lib/core/texts/dictionary.ts';
import type { DriveItem, M365Permission, M365Version } from './records.ts';

/** What people read of others: who can reach a file, and who has changed it. */

/** Nobody from outside the organisation is named. */
export interface MaskedPerson {
  displayName: string | null;
  external?: true;
}

export type ListedItem = Omit<DriveItem, 'modifiedBy'> & { modifiedBy: MaskedPerson | null };
export type ListedVersion = Omit<M365Version, 'by'> & { by: MaskedPerson | null };
export type Permission = M365Permission & { external: boolean };

export const maskModifiedBy = (item: DriveItem): ListedItem => ({
  ...item,
  modifiedBy: maskPerson(item.modifiedBy),
});

export const maskVersionBy = (version: M365Version): ListedVersion => ({
  ...version,
  by: maskPerson(version.by),
});

function maskPerson(person: DriveItem['modifiedBy']): MaskedPerson | null {
  if (!person) return null;
  const { displayName } = person;
  return isGuestName(displayName) ? { displayName: null, external: true } : { displayName };
}

export function m365PermissionOf(permission: M365Permission): Permission {
  const external = isGuestName(permission.displayName);
  return { ...permission, external, displayName: external ? null : permission.displayName };
}

/** Guests are called by their addresses. */
const isGuestName = (name: string | null) => name !== null && /@|#ext#/i.test(name);

const LINK_LABELS = new Map<string, PlainTextKey>([
  ['anonymous', 'library.m365LinkAnyone'],
  ['organization', 'library.m365LinkOrganization'],
  ['users', 'library.m365LinkUsers'],
  ['existingAccess', 'library.m365LinkExisting'],
]);

/** Who can reach a file in this way. */
export function permissionLabel(permission: Permission, t: Translate): string {
  const { link, external, displayName, kind } = permission;
  if (link) return t(LINK_LABELS.get(link.scope) ?? 'library.m365LinkOther');
  if (external) return t('library.m365External');
  if (displayName) return displayName;
  if (kind === 'everyone') return t('library.m365Everyone');
  return t(kind === 'group' ? 'library.m365Group' : 'library.m365OtherAccess');
}

export function permissionRole(
  { roles, link }: Pick<Permission, 'roles' | 'link'>,
  t: Translate,
): string {
  if (roles.includes('owner')) return t('library.owner');
  const changes = roles.includes('write') || link?.type === 'edit';
  return t(changes ? 'artifacts.tierEditor' : 'artifacts.tierViewer');
}

export function personLabel(person: MaskedPerson | null, t: Translate): string | null {
  return person?.external ? t('library.m365External') : (person?.displayName ?? null);
}
