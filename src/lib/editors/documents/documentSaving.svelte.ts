import type { StageHost } from '#lib/artifacts/stage.ts';
import { quoteEtag } from '#lib/bridge/api/etag.ts';
import { sha256Hex } from '#lib/bridge/api/hex.ts';
import type { PendingWriter, WriterStatus } from '#lib/bridge/saving/pendingWriter.ts';
import { createDocumentAutosave } from './documentAutosave.ts';
import type { DocumentSession } from './documentSession.svelte.ts';

interface Options {
  session: DocumentSession;
  transport: Pick<StageHost['transport'], 'mediaUrl' | 'readAsset' | 'writeAsset'>;
  canWrite(): boolean;
  /** The file as it is now. */
  getBytes(): Promise<Uint8Array | null>;
  /** The same while the page is being left: nobody waits for anything. */
  getLastBytes(): Uint8Array | null;
}

/** Keeps what somebody writes in the file, beside others who write there too. */
export class DocumentSaving {
  status = $state<WriterStatus>('saved');
  /** Others have written the file; what was written here is on this page alone. */
  conflict = $state.raw<{ etag: string | null } | null>(null);
  /** The newer file is being opened: what is typed now would go with the older one. */
  isOpening = $state(false);
  readonly #options: Options;
  readonly #writer: PendingWriter;
  #last: Uint8Array | null = null;
  #isLeft = false;

  constructor(options: Options) {
    const { session, transport, canWrite } = options;
    this.#options = options;
    this.#writer = createDocumentAutosave({
      getBytes: async () => this.#last ?? options.getBytes(),
      transport,
      file: session.file,
      etag: session.etag,
      // Once the page is left, nobody there can be asked any more.
      isEnabled: () => this.#isLeft || canWrite(),
      onStatus: (status) => (this.status = status),
      onConflict: ({ etag }) => (this.conflict = { etag }),
    });
  }

  changed(): void {
    this.#writer.schedule();
  }

  saveNow = () => this.#writer.flush();

  /** Over what the others wrote, which stays among the versions. */
  async keepMine(): Promise<void> {
    const { conflict } = this;
    if (!conflict) return;
    this.#writer.rebase(conflict.etag ?? (await this.#newest())?.etag ?? null);
    this.conflict = null;
    await this.#writer.flush();
  }

  /** What was written here since goes. Rejects when the other text cannot be read. */
  async openNewer(): Promise<void> {
    const newest = await this.#newest();
    if (!newest) throw new Error('The file is gone');
    this.#open(newest);
  }

  /** Others may have written: where nothing waits to be saved, their text is shown. */
  async follow(): Promise<void> {
    const { transport, session } = this.#options;
    const isClean = () => this.status === 'saved' && !this.isOpening;
    if (!isClean()) return;
    const answer = await fetch(transport.mediaUrl(session.file), { method: 'HEAD' }).catch(
      () => null,
    );
    const etag = this.#writer.getEtag();
    if (!answer?.ok || answer.headers.get('ETag') === quoteEtag(etag ?? '')) return;
    const newest = await this.#newest().catch(() => null);
    // Somebody may have written here meanwhile; the next save then tells of the others.
    if (newest && newest.etag !== this.#writer.getEtag() && isClean()) this.#open(newest);
  }

  async #newest(): Promise<{ bytes: Uint8Array; etag: string } | null> {
    const { transport, session } = this.#options;
    const bytes = await transport.readAsset(session.file);
    return bytes && { bytes, etag: await sha256Hex(bytes) };
  }

  #open({ bytes, etag }: { bytes: Uint8Array; etag: string }): void {
    this.#writer.reset();
    this.#writer.rebase(etag);
    this.conflict = null;
    this.isOpening = true;
    this.#options.session.bytes = bytes;
  }

  /** Before the document goes with its page. An open conflict is decided so that both texts are kept. */
  close(): void {
    if (this.status !== 'saved') this.#last = this.#options.getLastBytes();
    this.#isLeft = true;
    if (this.conflict) this.#writer.rebase(this.conflict.etag);
    void this.#writer.dispose();
  }
}
