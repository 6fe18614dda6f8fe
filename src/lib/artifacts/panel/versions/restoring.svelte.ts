import { toast } from '@dovrane/ui';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { failureReason, memberOf } from '#lib/bridge/failures/failure.ts';
import { t } from '#lib/core/translate.svelte.ts';
import type { ArtifactRecord } from '../../records.ts';

type Restored = Pick<ArtifactRecord, 'artifactId' | 'headVersion'>;

/** Puts older versions of an artefact back as its newest one, never over what somebody has made since. */
export class Restoring {
  running = $state(false);
  /** Somebody has made another version meanwhile. */
  moved = $state(false);
  readonly #shown: () => Restored;
  readonly #onrestored: () => void;
  /** The newest one, as the last refusal named it. */
  #head: number | undefined;

  constructor(shown: () => Restored, onrestored: () => void) {
    this.#shown = shown;
    this.#onrestored = onrestored;
  }

  async restore(version: number): Promise<void> {
    const { artifactId, headVersion } = this.#shown();
    await this.#put(artifactId, version, Math.max(this.#head ?? 0, headVersion));
  }

  /** The person looks at something else. */
  forget(): void {
    this.moved = false;
    this.#head = undefined;
  }

  async #put(artifactId: string, version: number, expectedHead: number): Promise<void> {
    if (this.running) return;
    this.running = true;
    const isShown = () => this.#shown().artifactId === artifactId;
    try {
      const restore = { artifactId, version, expectedHead };
      const { version: now, fromVersion } = await getBridge().invoke('artifact:restore', restore);
      if (!isShown()) return;
      this.forget();
      this.#onrestored();
      const undo = {
        label: t('artifactPanel.undo'),
        run: () => void this.#put(artifactId, fromVersion, now),
      };
      toast(t('artifactPanel.versionRestored'), 'good', now === fromVersion ? undefined : undo);
    } catch (failure) {
      if (!isShown()) return;
      this.moved = failureReason(failure) === 'head_moved';
      const head = memberOf(memberOf(failure, 'details'), 'headVersion');
      if (typeof head === 'number') this.#head = head;
      if (!this.moved) toast(t('artifactPanel.versionRestoreFailed'), 'bad');
    } finally {
      this.running = false;
    }
  }
}
