import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { failureMessageKey } from '#lib/bridge/failures/failure.ts';
import { settleChannel } from '#lib/bridge/failures/settleChannel.ts';
import { pageReloads } from '#lib/bridge/live/pageReloads.ts';
import { depProgramSession } from '#lib/core/loadKeys.ts';
import { translate } from '#lib/core/translate.svelte.ts';

type Place = 'settings' | 'invite' | 'roster' | 'followers' | 'offer';

/** What a leader does with a session: one thing at a time, after which the page is read anew. */
export class SessionActs {
  busy = $state(false);
  /** Why the last act failed, and in which part of the page it began. */
  failure = $state.raw<{ place: Place; text: string }>();
  readonly #sessionId: () => string;

  constructor(sessionId: () => string) {
    this.#sessionId = sessionId;
  }

  /** Whether it succeeded. */
  async run(place: Place, act: (bridge: Bridge) => Promise<unknown>): Promise<boolean> {
    if (this.busy || !hasBridge()) return false;
    this.busy = true;
    this.failure = undefined;
    try {
      const { failure } = await settleChannel(act(getBridge()));
      if (failure) this.failure = { place, text: translate(failureMessageKey(failure)) };
      else await pageReloads.invalidate(depProgramSession(this.#sessionId()));
      return !failure;
    } finally {
      this.busy = false;
    }
  }

  /** As `run`, for a question that stays open with what went wrong. */
  async confirmed(place: Place, act: (bridge: Bridge) => Promise<unknown>): Promise<void> {
    if (!(await this.run(place, act)))
      throw new Error(`the ${place} of a session stay as they are`);
  }

  failedAt(place: Place): string | undefined {
    return this.failure?.place === place ? this.failure.text : undefined;
  }
}
