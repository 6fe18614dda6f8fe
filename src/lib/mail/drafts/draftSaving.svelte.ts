import { hasBridge } from '#lib/bridge/access/getBridge.ts';
import { guardWriter } from '#lib/bridge/device/unsavedWork.ts';
import { t } from '#lib/core/translate.svelte.ts';
import { draftChangeOf, type MailDraft } from '../mailDraft.ts';
import type { DraftChange } from '../records.ts';

interface Saved {
  /** What is written at the moment. */
  mail(): MailDraft | undefined;
  store(change: DraftChange): Promise<void>;
  failed(failure: unknown): void;
}

/** Stores a mail as it is written. What could not be stored keeps the browser from leaving without a word. */
export class DraftSaving {
  readonly #of: Saved;
  #stored = $state.raw('');
  #phase = $state.raw<'idle' | 'saving' | 'saved'>('idle');
  #last = Promise.resolve(true);
  #failures = 0;
  #endGuard: (() => void) | undefined;

  constructor(of: Saved) {
    this.#of = of;
  }

  /** Changes with each letter that is not stored yet; empty when there is none. */
  get unsaved(): string {
    const written = this.#written;
    return written === this.#stored ? '' : written;
  }

  get status(): string {
    if (this.#phase === 'saving') return t('compose.draftSaving');
    return this.#phase === 'saved' && !this.unsaved ? t('compose.draftSaved') : '';
  }

  /** Nobody has written anything yet of what stands there. */
  begin(): void {
    this.#stored = this.#written;
    this.#phase = 'idle';
    this.#endGuard ??= guardWriter({
      wouldLose: () => this.unsaved !== '',
      missed: () => this.#failures > 0 && this.unsaved !== '',
      write: () => void this.store(),
      failures: () => this.#failures,
      lost: () => false,
    });
  }

  end(): void {
    this.#endGuard?.();
    this.#endGuard = undefined;
  }

  /** One save after the other, each with what stands there by then. Settles with whether all of it is stored. */
  store({ evenUnchanged = false } = {}): Promise<boolean> {
    this.#last = this.#last.then(() => this.#storeNow(evenUnchanged));
    return this.#last;
  }

  async #storeNow(evenUnchanged: boolean): Promise<boolean> {
    const mail = this.#of.mail();
    const written = this.#written;
    if (!mail || !hasBridge() || (written === this.#stored && !evenUnchanged)) return true;
    this.#phase = 'saving';
    try {
      await this.#of.store(draftChangeOf($state.snapshot(mail)));
      this.#stored = written;
      this.#failures = 0;
      this.#phase = 'saved';
      return true;
    } catch (failure) {
      this.#failures += 1;
      this.#phase = 'idle';
      this.#of.failed(failure);
      return false;
    }
  }

  // No `$derived`: one stands still as soon as the component is gone in which it was made.
  get #written(): string {
    const mail = this.#of.mail();
    return mail ? JSON.stringify(draftChangeOf(mail)) : '';
  }
}
