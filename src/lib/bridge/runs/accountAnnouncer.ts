export const ACCOUNT_WINDOW_MS = 1_000;

/**
 * Tells that the account's threads moved: at once, and then at most once a window, so that a burst
 * of changes reads the lists twice and not twenty times.
 */
export class AccountAnnouncer {
  readonly #announce: () => void;
  #announcedAt = -Infinity;
  #trailing: ReturnType<typeof setTimeout> | undefined;

  constructor(announce: () => void) {
    this.#announce = announce;
  }

  threadsMoved(): void {
    const elapsed = Date.now() - this.#announcedAt;
    if (elapsed >= ACCOUNT_WINDOW_MS) this.#tell();
    else this.#trailing ??= setTimeout(() => this.#tell(), ACCOUNT_WINDOW_MS - elapsed);
  }

  dispose(): void {
    clearTimeout(this.#trailing);
    this.#trailing = undefined;
  }

  #tell(): void {
    this.dispose();
    this.#announcedAt = Date.now();
    this.#announce();
  }
}
