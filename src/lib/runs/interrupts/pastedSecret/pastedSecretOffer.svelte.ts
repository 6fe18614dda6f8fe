import { getBridge } from '#lib/bridge/access/getBridge.ts';
import type { InterruptPayloadOf } from '#lib/bridge/interrupts/payloads.ts';
import { secretNameFault } from '#lib/bridge/wire/secrets.ts';
import { secretRefusalKey, type SecretRefusalKey } from '#lib/settings/secretRefusal.ts';
import { personSecretStore, siteSecretStore } from '#lib/settings/secretStores.ts';
import { findSecretShapes, type SecretShapeId } from './findSecretShapes.ts';

/** Whose secret it becomes. */
export type VaultScope = InterruptPayloadOf<'secret_request'>['target'];

interface Offer {
  shape: SecretShapeId;
  /** The name under which the secret is kept, as last proposed. */
  name: string;
  refusal: SecretRefusalKey | null;
  saving: boolean;
}

/** How a message names a secret: agents have it in their environment. */
export const secretReference = (name: string) => `$${name}`;

/**
 * The offer to keep a pasted secret out of the conversation. A composer asks `consider` about each
 * paste, shows `PastedSecretForm` while there is an `offer`, and inserts what `keep` or `decline`
 * gives in place of the paste.
 */
export class PastedSecretOffer {
  offer = $state.raw<Offer | null>(null);
  #paste: { before: string; value: string; after: string } | null = null;

  /** True when the paste became an offer: it is then not to be inserted yet. */
  consider(text: string): boolean {
    const [match, ...others] = findSecretShapes(text);
    if (!match || others.length > 0) return false;
    const { start, end, shape } = match;
    this.#paste = {
      before: text.slice(0, start),
      value: text.slice(start, end),
      after: text.slice(end),
    };
    this.offer = { shape: shape.id, name: shape.name, refusal: null, saving: false };
    return true;
  }

  /** Keeps the secret and gives the text to insert; null when it was refused, or is no longer asked. */
  async keep(
    scope: VaultScope,
    name: string,
    referenceTo: (name: string) => string = secretReference,
  ): Promise<string | null> {
    const { offer } = this;
    const paste = this.#paste;
    if (!paste || !offer || offer.saving) return null;
    const fault = secretNameFault(name);
    if (fault) {
      this.offer = { ...offer, name, refusal: `vault.refusal.${fault}` };
      return null;
    }
    this.offer = { ...offer, name, refusal: null, saving: true };
    const stored =
      scope.kind === 'site'
        ? await siteSecretStore(getBridge()).put(scope.siteId, name, paste.value)
        : await personSecretStore(getBridge()).create(name, paste.value);
    if (this.#paste !== paste) return null;
    if (!stored.ok) {
      // The name may be taken: then the person chooses another, and no other secret is lost.
      const reason = stored.status === 412 ? 'secret_exists' : stored.reason;
      this.offer = { ...offer, name, refusal: secretRefusalKey(reason), saving: false };
      return null;
    }
    this.forget();
    return paste.before + referenceTo(name) + paste.after;
  }

  /** Gives the paste as it was. */
  decline(): string {
    const { before, value, after } = this.#paste ?? { before: '', value: '', after: '' };
    this.forget();
    return before + value + after;
  }

  forget(): void {
    this.#paste = null;
    this.offer = null;
  }
}
