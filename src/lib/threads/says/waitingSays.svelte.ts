import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { mergePendingSays, type PendingSay } from './pendingSays.ts';

/** What was said into the runs of a thread and waits beside the composer until the agent reads it. */
export class WaitingSays {
  #says = $state.raw<readonly PendingSay[]>([]);

  /** The oldest first. */
  get all(): readonly PendingSay[] {
    return this.#says;
  }

  add(say: PendingSay): void {
    this.#says = [...this.#says, say];
  }

  change(messageId: string, change: Partial<PendingSay>): void {
    this.#says = this.#says.map((say) =>
      say.messageId === messageId ? { ...say, ...change } : say,
    );
  }

  remove(messageId: string): void {
    this.#says = this.#says.filter((say) => say.messageId !== messageId);
  }

  /**
   * Joins them with what is stored. `before` is what waited when the reading began: what is not stored
   * any more was taken back elsewhere. `isRead` tells of words that the agent has read meanwhile.
   */
  join(
    messages: readonly ThreadMessage[],
    before: readonly PendingSay[],
    isRead: (messageId: string) => boolean,
  ): void {
    const own = this.#says.filter((say) => say.sending || !before.includes(say));
    this.#says = mergePendingSays(messages, own).filter(({ messageId }) => !isRead(messageId));
  }
}
