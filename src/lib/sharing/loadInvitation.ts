import type { LoadEvent } from '@sveltejs/kit';
import type { Failure } from '#lib/bridge/failures/bridgeError.ts';
import { failureKind, failureReason } from '#lib/bridge/failures/failure.ts';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { isWeb } from '#lib/core/platform.ts';
import { previewAccessInvite } from './accessChannels.ts';
import type { AccessInvite } from './channels.ts';

/** Why an invitation cannot be shown or accepted, with what the page says of it. */
export const INVITE_REFUSALS = {
  not_found: 'invite.notFound',
  expired: 'invite.expired',
  email_mismatch: 'invite.emailMismatch',
  email_unverified: 'invite.emailUnverified',
  failed: 'invite.failed',
  reopen: 'invite.reopen',
} as const;
export type InviteRefusal = keyof typeof INVITE_REFUSALS;

export interface InvitationData {
  preview: AccessInvite | null;
  refusal: InviteRefusal | null;
}

const NOTHING: InvitationData = { preview: null, refusal: null };

export async function loadInvitation({
  url,
  fetch,
  data,
}: Pick<
  LoadEvent<Record<string, string>, Partial<InvitationData> | null>,
  'url' | 'fetch' | 'data'
>): Promise<InvitationData> {
  await bridgeReady;
  if (isWeb) return { ...NOTHING, ...data };
  const bridge = loadBridge(fetch);
  if (!bridge) return NOTHING;
  const token = url.searchParams.get('token');
  if (!token) return { ...NOTHING, refusal: 'not_found' };
  const { res, err } = await previewAccessInvite(token, bridge);
  return err ? { ...NOTHING, refusal: refusalOf(err) } : { ...NOTHING, preview: res };
}

export function refusalOf(failure: Failure): InviteRefusal {
  const kind = failureKind(failure);
  const reason = failureReason(failure);
  if (kind === 'not_found') return kind;
  if (kind === 'gone') return 'expired';
  const isAddress = reason === 'email_mismatch' || reason === 'email_unverified';
  return kind === 'forbidden' && isAddress ? reason : 'failed';
}
