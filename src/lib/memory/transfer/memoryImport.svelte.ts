import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { failureKind } from '#lib/bridge/failures/failure.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import type { ImportPlan } from '../channels.ts';
import { usualSelection } from './importPlan.ts';

/** Memories have changed since the plan was made, or the service has put the file away. */
const OUTDATED = ['precondition_failed', 'conflict', 'not_found', 'gone'];

/** Brings memories back from a file: first what would happen, then what the person has chosen of it. */
export class MemoryImport {
  step = $state<'plan' | 'apply' | null>(null);
  plan = $state.raw<ImportPlan | null>(null);
  /** How it went; the plan is then that of what was done. */
  applied = $state.raw<{ created: number; updated: number } | null>(null);
  /** The plan was made anew, since the one before no longer held. */
  renewed = $state(false);
  refusal = $state.raw<{ step: 'plan' | 'apply'; error: string } | null>(null);

  /** Belongs to the plan for which it was made. */
  #choice = $state.raw<{ etag: string; keys: ReadonlySet<string> } | null>(null);

  get selected(): ReadonlySet<string> {
    if (!this.plan) return new Set();
    return this.#choice?.etag === this.plan.etag ? this.#choice.keys : usualSelection(this.plan);
  }

  select(keys: ReadonlySet<string>): void {
    if (this.plan) this.#choice = { etag: this.plan.etag, keys };
  }

  /** Another file was chosen, or none. */
  forget(): void {
    this.plan = null;
    this.applied = null;
    this.refusal = null;
    this.renewed = false;
  }

  async read(file: File): Promise<void> {
    await this.#take('plan', async () => {
      this.forget();
      await this.#planOf(file);
    });
  }

  async apply(file: File): Promise<void> {
    const { plan } = this;
    if (!plan) return;
    const keys = [...this.selected];
    await this.#take('apply', async () => {
      this.renewed = false;
      try {
        this.applied = await getBridge().invoke('memory:applyImport', { etag: plan.etag, keys });
      } catch (failure) {
        if (!OUTDATED.includes(failureKind(failure))) throw failure;
        await this.#planOf(file);
        this.renewed = true;
      }
    });
  }

  async #planOf(file: File): Promise<void> {
    const bytes = new Uint8Array(await file.arrayBuffer());
    this.plan = await getBridge().invoke('memory:planImport', { bytes });
  }

  async #take(step: 'plan' | 'apply', work: () => Promise<void>): Promise<void> {
    if (this.step) return;
    this.step = step;
    this.refusal = null;
    try {
      await work();
    } catch (failure) {
      this.refusal = { step, error: failureText(failure) };
    } finally {
      this.step = null;
    }
  }
}
