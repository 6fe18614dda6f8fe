import type { SubmitFunction } from '$app/forms';
import type { SecretRefusalKey } from '../secretRefusal.ts';
import type { VaultAnswer } from './vaultActions.ts';

/** What becomes of a form of the vault that is sent. */
export class VaultForm {
  busy = $state(false);
  refusal = $state<SecretRefusalKey>();

  readonly send: SubmitFunction<VaultAnswer, VaultAnswer> = ({ cancel }) => {
    if (this.busy) return cancel();
    this.busy = true;
    this.refusal = undefined;
    return async ({ result, update }) => {
      if (result.type === 'failure') this.refusal = result.data?.refusal ?? 'vault.refusal.failed';
      else await update();
      this.busy = false;
    };
  };
}
