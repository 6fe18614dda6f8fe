/** What is known of a document for as long as its page is open. */
export class DocumentSession {
  /** The path of its main file; empty when there is none. */
  readonly file: string;
  /** Null when that is not there. */
  readonly bytes: Uint8Array | null;

  constructor(file: string, bytes: Uint8Array | null) {
    this.file = file;
    this.bytes = bytes;
  }
}
