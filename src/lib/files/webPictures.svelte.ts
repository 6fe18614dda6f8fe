import { toast } from '@dovrane/ui';
import { SvelteMap } from 'svelte/reactivity';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { isForeign } from '#lib/core/isForeign.ts';
import { t } from '#lib/core/translate.svelte.ts';

/** Finds a file by the address that its document names. */
type Resolve = (address: string) => {
  value?: string | undefined;
  better?: Promise<string | undefined> | undefined;
};

/** Pictures of the web in slides and lessons. They come once the person asks, since an address can tell its host something. */
export class WebPictures {
  /** Some have not been asked for. */
  waits = $state(false);
  readonly #wanted = new Set<string>();
  readonly #fetched = new SvelteMap<string, string>();
  readonly #own: Resolve;

  /** `own` finds the files of the document itself. */
  constructor(own: Resolve = (value) => ({ value })) {
    this.#own = own;
  }

  readonly resolve: Resolve = (address) => {
    if (!isForeign(address)) return this.#own(address);
    const value = this.#fetched.get(address);
    if (value === undefined && !this.#wanted.has(address)) {
      this.#wanted.add(address);
      // Whoever draws the document asks in the middle of it.
      queueMicrotask(() => (this.waits = true));
    }
    return { value };
  };

  async show(): Promise<void> {
    this.waits = false;
    const asked = [...this.#wanted];
    const shown = await Promise.all(asked.map((address) => this.#fetch(address)));
    if (shown.every(Boolean)) return;
    this.waits = true;
    toast(t('common.loadFailed'), 'bad');
  }

  close(): void {
    this.#fetched.forEach((address) => URL.revokeObjectURL(address));
  }

  async #fetch(address: string): Promise<boolean> {
    try {
      const picture = await getBridge().invoke('picture:fetch', { address });
      this.#wanted.delete(address);
      this.#fetched.set(address, URL.createObjectURL(picture));
      return true;
    } catch {
      // It stays wanted, and the person is told.
      return false;
    }
  }
}
