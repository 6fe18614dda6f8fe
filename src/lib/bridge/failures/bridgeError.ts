/** A refused or failed call, as every layer of the bridge hands it on. */
export interface Failure {
  kind: string;
  message: string;
  details?: unknown;
  retryAfterSeconds?: number;
}

/** What a channel rejects with when its call is refused or fails. */
export class BridgeError extends Error implements Failure {
  override name = 'BridgeError';
  readonly kind: string;
  declare readonly details?: unknown;
  declare readonly retryAfterSeconds?: number;

  constructor({ kind, message, details, retryAfterSeconds }: Failure) {
    super(message === '' ? kind : `${kind}: ${message}`);
    this.kind = kind;
    if (details !== undefined) this.details = details;
    if (retryAfterSeconds !== undefined) this.retryAfterSeconds = retryAfterSeconds;
  }
}

export function toBridgeError(failure: Failure): BridgeError {
  return new BridgeError(failure);
}
