import { toast } from '@dovrane/ui';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { coalesce } from '#lib/bridge/access/sharedRuns.ts';
import { deviceAdapter } from '#lib/bridge/device/deviceAdapter.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { appOrigin } from '#lib/bridge/loads/appOrigin.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import type { SharePermission, ShareTarget } from '../channels.ts';
import type { Share } from '../records.ts';
import { linkEnd } from './linkEnd.ts';
import { refreshShared } from './refreshShared.ts';

/** Where anybody finds what a link shows; empty when nobody else could open it. */
export function publicAddress(shareId: string): string {
  const origin = appOrigin();
  return origin && `${origin}/s/${encodeURIComponent(shareId)}`;
}

/** The links to an artefact, and the form of a new one. */
export class ShareLinks {
  all = $state.raw<readonly Share[]>([]);
  loading = $state(true);
  busy = $state(false);
  error = $state('');
  permission = $state<SharePermission>('viewer');
  password = $state('');
  days = $state('');
  downloadAllowed = $state(true);
  readonly #target: ShareTarget;

  constructor(target: ShareTarget) {
    this.#target = target;
  }

  /** One after the other, so that an old answer never comes last. */
  readonly read = coalesce(() => this.#read());

  async #read(): Promise<void> {
    try {
      if (!hasBridge()) return;
      const asked = { ...this.#target, includeRevoked: true };
      this.all = await getBridge().invoke('share:list', asked);
    } catch (failure) {
      this.error = failureText(failure);
    } finally {
      this.loading = false;
    }
  }

  async create(): Promise<void> {
    if (!hasBridge() || this.busy) return;
    this.busy = true;
    this.error = '';
    try {
      await getBridge().invoke('share:create', {
        ...this.#target,
        permission: this.permission,
        password: this.password || null,
        expiresAt: linkEnd(this.days),
        downloadAllowed: this.downloadAllowed,
      });
      this.password = '';
      this.days = '';
      refreshShared(this.#target);
      await this.read();
      say('toasts.linkCreated', 'good', translate('artifacts.linkCreatedBody'));
    } catch (failure) {
      this.error = failureText(failure);
    } finally {
      this.busy = false;
    }
  }

  async publish(shareId: string): Promise<void> {
    if (!hasBridge()) return;
    try {
      const answer = await getBridge().invoke('share:publish', { shareId });
      if (!answer.ok) {
        say('toasts.publishFailed', 'bad', answer.error);
        return;
      }
      say('toasts.linkPublished', 'good', answer.url);
      await this.read();
    } catch (failure) {
      say('toasts.publishFailed', 'bad', failureText(failure));
    }
  }

  async revoke(shareId: string): Promise<void> {
    if (!hasBridge()) return;
    try {
      await getBridge().invoke('share:revoke', { shareId });
      refreshShared(this.#target);
      await this.read();
      say('toasts.linkRevoked', 'good');
    } catch (failure) {
      say('toasts.revokeFailed', 'bad', failureText(failure));
    }
  }
}

export async function copyLink(shareId: string): Promise<void> {
  const address = publicAddress(shareId);
  if (!address) {
    say('toasts.noLinkToCopy', 'bad', translate('artifacts.linkNoCloudBody'));
    return;
  }
  try {
    await deviceAdapter.copyText(address);
    say('toasts.linkCopied', 'info', address);
  } catch {
    // The address stands in the row, and can be selected there.
  }
}

function say(key: ToastText, tone: 'good' | 'bad' | 'info', detail?: string) {
  toast(translate(key), tone, undefined, { detail });
}

type ToastText = `toasts.${
  | 'linkCreated'
  | 'linkPublished'
  | 'linkRevoked'
  | 'linkCopied'
  | 'noLinkToCopy'
  | 'publishFailed'
  | 'revokeFailed'}`;
