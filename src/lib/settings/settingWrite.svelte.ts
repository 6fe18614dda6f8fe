import { hasBridge } from '#lib/bridge/access/getBridge.ts';
import { failureKind } from '#lib/bridge/failures/failure.ts';
import { pageReloads } from '#lib/bridge/live/pageReloads.ts';
import type { LoadKey } from '#lib/core/loadKeys.ts';
import type { SettledLoad } from '#lib/loading/settledLoad.ts';

interface Options<Setting, Value> {
  /** The page's reading of the record. */
  read: () => SettledLoad<Setting> | null;
  /** Writes a value onto the record of this ETag; answers the new record. */
  write: (value: Value, etag: string | null) => Promise<Setting>;
  /** Reads the record again. */
  key: LoadKey;
}

/** Writes a setting at once, unless somebody changed it since it was read. */
export class SettingWrite<Setting extends { etag: string | null }, Value> {
  saving = $state(false);
  refused = $state<'stale' | 'failed' | null>(null);
  /** The answer of the latest write, with the reading that it is newer than. */
  #written = $state.raw<{ record: Setting; since: unknown } | null>(null);
  readonly #options: Options<Setting, Value>;

  constructor(options: Options<Setting, Value>) {
    this.#options = options;
  }

  get current(): Setting | null {
    const read = this.#options.read();
    if (this.#written?.since === read) return this.#written.record;
    return read?.ok ? read.value : null;
  }

  async choose(value: Value): Promise<void> {
    const { read, write, key } = this.#options;
    const { current } = this;
    if (!current || !hasBridge()) return;
    this.saving = true;
    this.refused = null;
    try {
      const record = await write(value, current.etag);
      this.#written = { record, since: read() };
    } catch (failure) {
      this.refused = failureKind(failure) === 'precondition_failed' ? 'stale' : 'failed';
    }
    this.saving = false;
    if (this.refused !== 'stale') return;
    this.#written = null;
    await pageReloads.invalidate(key);
  }
}
