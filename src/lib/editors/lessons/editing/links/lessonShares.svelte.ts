import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { coalesce } from '#lib/bridge/access/sharedRuns.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { onLive } from '#lib/bridge/live/hub.ts';
import { appOrigin } from '#lib/bridge/loads/appOrigin.ts';
import { sharedLinkHref } from '#lib/core/routes/library.ts';
import type { SharePermission } from '#lib/sharing/channels.ts';
import type { Share } from '#lib/sharing/records.ts';

/** A link to a lesson, for people outside. */
export interface LessonShare {
  id: string;
  /** Only "active" ones are handed out. */
  status: string;
  permission: string;
  url: string;
}

/** The links to a lesson, as they are everywhere where somebody makes or ends one. */
export class LessonShares {
  all = $state.raw<readonly LessonShare[]>([]);
  state = $state<'idle' | 'loading' | 'error'>('loading');
  /** Why the last act failed. */
  failure = $state('');
  readonly #target: { targetType: 'artifact'; targetId: string };

  constructor(artifactId: string) {
    this.#target = { targetType: 'artifact', targetId: artifactId };
  }

  /** Reads them, and again whenever they change; answers how to stop. */
  follow(): () => void {
    void this.#read();
    return onLive(['library.changed', 'resync'], () => void this.#read());
  }

  /** Makes a link that opens for everybody. */
  create = (permission: SharePermission): Promise<void> =>
    this.#act(async () => {
      const { shareId } = await getBridge().invoke('share:create', {
        ...this.#target,
        permission,
        password: null,
        expiresAt: null,
        downloadAllowed: true,
      });
      const published = await getBridge().invoke('share:publish', { shareId });
      if (!published.ok) throw new Error(published.error);
    });

  revoke = (shareId: string): Promise<void> =>
    this.#act(async () => void (await getBridge().invoke('share:revoke', { shareId })));

  async #act(act: () => Promise<void>): Promise<void> {
    this.failure = '';
    try {
      await act();
    } catch (error) {
      this.failure = failureText(error);
    }
    await this.#read();
  }

  /** One after the other, so that an old answer never comes last. */
  readonly #read = coalesce(async () => {
    try {
      const asked = { ...this.#target, includeRevoked: false };
      this.all = (await getBridge().invoke('share:list', asked)).map(shown);
      this.state = 'idle';
    } catch (error) {
      console.warn('[lessons] the links cannot be read:', error);
      this.state = 'error';
    }
  });
}

/** One that only opens for people with an account is no public link. */
const shown = ({ shareId, shareCode, status, permission }: Share): LessonShare => ({
  id: shareId,
  status: status === 'published' ? 'active' : status,
  permission,
  url: appOrigin() + sharedLinkHref(shareCode),
});
