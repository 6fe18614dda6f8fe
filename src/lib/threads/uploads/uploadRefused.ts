/** Why a file could not be uploaded, in words for the person; `kind` is that of the failure. */
export class UploadRefused extends Error {
  readonly kind: string;

  constructor(message: string, kind = 'validation') {
    super(message);
    this.kind = kind;
  }
}
