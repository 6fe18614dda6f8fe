import { tick } from 'svelte';
import type { StoredForm } from './storedForm.svelte.ts';

/** Saves a form, and knows whether the person has to hear of a failure. */
export class SavingForm {
  saving = $state(false);
  failed = $state(false);

  /** What another device changed meanwhile is no failure: the form says so beside the field. */
  async save<Values extends Record<string, string | number>>(
    form: StoredForm<Values>,
    store: (changes: Partial<Values>) => Promise<void>,
  ): Promise<void> {
    if (this.saving || !form.dirty) return;
    this.saving = true;
    this.failed = false;
    try {
      await store(form.changes());
    } catch (failure) {
      console.warn('[settings]', failure);
      await tick();
      this.failed = Object.keys(form.elsewhere).length === 0;
    }
    this.saving = false;
  }
}
