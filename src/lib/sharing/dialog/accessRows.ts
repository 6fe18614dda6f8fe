import type { IconSource } from '@dovrane/ui/glyphs/icon.ts';
import { domain, person, team } from '@dovrane/ui/icons/roles.ts';
import type { PlainTextKey, Translate } from '#lib/core/texts/dictionary.ts';
import { SHARE_PERMISSIONS, type SharePermission } from '#lib/artifacts/records.ts';
import type { AccessGrant, AccessMember } from '../channels.ts';

const PERMISSION_LABELS = {
  viewer: 'artifacts.permViewer',
  commenter: 'artifacts.permComment',
  suggester: 'artifacts.permSuggest',
  editor: 'artifacts.permEditor',
} as const satisfies Record<SharePermission, PlainTextKey>;

/** One that this build does not know is at least the right to look. */
export function permissionLabel(permission: string): PlainTextKey {
  const known = SHARE_PERMISSIONS.find((one) => one === permission);
  return PERMISSION_LABELS[known ?? 'viewer'];
}

interface AccessRow {
  id: string;
  label: string;
  icon: IconSource;
  permission: SharePermission;
}

/** Whom a thing was given to, by their names as far as these are known. */
export function accessRows(
  grants: readonly AccessGrant[],
  members: readonly AccessMember[],
  t: Translate,
): AccessRow[] {
  const nameOf = ({ granteeUserId, granteeMembershipId }: AccessGrant) =>
    members.find(({ id }) => id === (granteeUserId ?? granteeMembershipId))?.name;
  return grants.map((grant) => {
    const { id, permission } = grant;
    switch (grant.granteeType) {
      case 'domain':
        return {
          id,
          permission,
          icon: domain,
          label: grant.granteeDomain || t('artifacts.shareDomainLabel'),
        };
      case 'team':
        return {
          id,
          permission,
          icon: team,
          label: grant.granteeTeamName || t('artifacts.shareTeamLabel'),
        };
      default:
        return {
          id,
          permission,
          icon: person,
          label: nameOf(grant) || t('artifacts.sharePersonLabel'),
        };
    }
  });
}
