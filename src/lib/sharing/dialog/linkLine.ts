import { pageZone } from '#lib/bridge/loads/zone.ts';
import { zonedDay } from '#lib/core/dates/dateTexts.ts';
import { currentLocale, t } from '#lib/core/translate.svelte.ts';
import type { Share } from '../records.ts';
import { permissionLabel } from './accessRows.ts';

/** It was taken back, or its time has come. */
export const isOver = ({ revokedAt, expiresAt }: Share, now = Date.now()): boolean =>
  revokedAt !== null || (expiresAt !== null && Date.parse(expiresAt) <= now);

/** Whom a link lets in, how far, and until when. */
export function linkLine(share: Share): string {
  const { expiresAt, revokedAt, publishedAt, permission, hasPassword, downloadAllowed } = share;
  if (revokedAt !== null) return t('artifacts.linkRevoked');
  const day = expiresAt && zonedDay(Date.parse(expiresAt), currentLocale(), pageZone());
  if (day && isOver(share)) return t('artifacts.linkEnded', { day });
  const isPublic = publishedAt !== null;
  return [
    isPublic && t('artifacts.linkAnybody'),
    // Without an account people can only look.
    (!isPublic || permission !== 'viewer') &&
      t('artifacts.linkWithAccount', { right: t(permissionLabel(permission)) }),
    hasPassword && t('artifacts.linkHasPassword'),
    !downloadAllowed && t('artifacts.linkNoDownload'),
    day && t('artifacts.linkUntil', { day }),
  ]
    .filter(Boolean)
    .join(' · ');
}
