import { coalesce } from '#lib/bridge/access/sharedRuns.ts';
import type { Failure } from '#lib/bridge/failures/bridgeError.ts';
import { failureKind, failureReason } from '#lib/bridge/failures/failure.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { mailRefusalKey } from '#lib/core/labels.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import {
  grantAccess,
  listAccessGrants,
  listAccessInvites,
  listAccessMembers,
  revokeAccess,
  sendAccessInvite,
} from '../accessChannels.ts';
import type {
  AccessGrant,
  AccessMember,
  PendingInvite,
  SharePermission,
  ShareTarget,
} from '../channels.ts';
import { refreshShared } from './refreshShared.ts';

const REFUSALS = {
  domain_is_public_mailbox: 'artifacts.shareDomainPublicMailbox',
  domain_outside_workspace: 'artifacts.shareDomainOutsideWorkspace',
  own_address: 'artifacts.shareOwnAddress',
} as const;

const isRefusal = (reason = ''): reason is keyof typeof REFUSALS => Object.hasOwn(REFUSALS, reason);

function refusalText(failure: Failure): string {
  const reason = failureReason(failure);
  if (isRefusal(reason)) return translate(REFUSALS[reason]);
  // Nothing else of what is sent can be wrong.
  return failureKind(failure) === 'validation'
    ? translate('fieldMessages.email')
    : failureText(failure);
}

/** Who can reach a thing, and what its owner changes about that. */
export class ItemAccess {
  members = $state.raw<readonly AccessMember[]>([]);
  grants = $state.raw<readonly AccessGrant[]>([]);
  invites = $state.raw<readonly PendingInvite[]>([]);
  loading = $state(true);
  error = $state('');
  /** What is being given: to whom, as typed, and with which right. */
  address = $state('');
  permission = $state<SharePermission>('viewer');
  busy = $state(false);
  readonly #target: ShareTarget;
  readonly #title: string;

  constructor({ title, targetType, targetId }: ShareTarget & { title: string }) {
    this.#target = { targetType, targetId };
    this.#title = title;
  }

  /** One after the other, so that an old answer never comes last. */
  readonly read = coalesce(() => this.#read());

  async #read(): Promise<void> {
    const [members, grants, invites] = await Promise.all([
      listAccessMembers(this.#target),
      listAccessGrants(this.#target),
      listAccessInvites(this.#target),
    ]);
    this.loading = false;
    if (members.err) {
      this.error = failureText(members.err);
      return;
    }
    this.members = members.res;
    this.grants = grants.res?.grants ?? [];
    this.invites = invites.res ?? [];
    this.error = '';
  }

  async give(): Promise<void> {
    const address = this.address.trim();
    if (address === '' || this.busy) return;
    this.busy = true;
    const { err, res } = await this.#giveTo(address);
    this.busy = false;
    if (err) {
      this.error = refusalText(err);
      return;
    }
    const undelivered = 'delivery' in res && res.delivery ? mailRefusalKey(res.delivery) : null;
    // Who is next may be in the field by now.
    if (!undelivered && this.address.trim() === address) this.address = '';
    refreshShared(this.#target);
    await this.read();
    // Last, since the reading takes back what was said before.
    if (undelivered) this.error = translate(undelivered);
  }

  #giveTo(address: string) {
    const given = { ...this.#target, permission: this.permission };
    return address.startsWith('@')
      ? grantAccess({ ...given, grantee: { type: 'domain', domain: address } })
      : sendAccessInvite({ ...given, email: address, docTitle: this.#title });
  }

  async withdraw(id: string): Promise<void> {
    if (this.busy) return;
    this.busy = true;
    const { err } = await revokeAccess(id);
    this.busy = false;
    if (err) {
      this.error = failureText(err);
      return;
    }
    refreshShared(this.#target);
    await this.read();
  }
}
