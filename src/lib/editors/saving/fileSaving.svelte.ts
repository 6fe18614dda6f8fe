import type { StageHost } from '#lib/artifacts/stage.ts';
import { quoteEtag } from '#lib/bridge/api/etag.ts';
import { sha256Hex } from '#lib/bridge/api/hex.ts';
import type {
  PendingWriter,
  PendingWriterOptions,
  WriterStatus,
} from '#lib/bridge/saving/pendingWriter.ts';

interface Options {
  /** Its path within the artefact. */
  file: string;
  transport: Pick<StageHost['transport'], 'mediaUrl' | 'readAsset'>;
  /** What writes the file as it changes. */
  writer(told: Told): PendingWriter;
  canWrite(): boolean;
  /** The file as it is now. */
  getBytes(): Promise<Uint8Array | null>;
  /** The same while the page is being left: nobody waits for anything. */
  getLastBytes(): Uint8Array | null;
  /** Shows what others have written in place of what is there. */
  open(bytes: Uint8Array): void;
}

type Told = Required<
  Pick<PendingWriterOptions, 'getBytes' | 'isEnabled' | 'onStatus' | 'onConflict'>
>;

/** Keeps what somebody writes in the file, beside others who write there too. */
export class FileSaving {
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
    this.#options = options;
    this.#writer = options.writer({
      getBytes: async () => this.#last ?? options.getBytes(),
      // Once the page is left, nobody there can be asked any more.
      isEnabled: () => this.#isLeft || options.canWrite(),
      onStatus: (status) => (this.status = status),
      onConflict: ({ etag }) => (this.conflict = { etag }),
    });
  }

  changed(): void {
    this.#writer.schedule();
  }

  saveNow = () => this.#writer.flush();

  /** After something has stopped the writer that has nothing to do with the file. */
  resume(): void {
    this.#writer.rebase(this.#writer.getEtag());
  }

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
    const { transport, file } = this.#options;
    const isClean = () => this.status === 'saved' && !this.isOpening;
    if (!isClean()) return;
    const answer = await fetch(transport.mediaUrl(file), { method: 'HEAD' }).catch(() => null);
    const etag = this.#writer.getEtag();
    if (!answer?.ok || answer.headers.get('ETag') === quoteEtag(etag ?? '')) return;
    const newest = await this.#newest().catch(() => null);
    // Somebody may have written here meanwhile; the next save then tells of the others.
    if (newest && newest.etag !== this.#writer.getEtag() && isClean()) this.#open(newest);
  }

  async #newest(): Promise<{ bytes: Uint8Array; etag: string } | null> {
    const bytes = await this.#options.transport.readAsset(this.#options.file);
    return bytes && { bytes, etag: await sha256Hex(bytes) };
  }

  #open({ bytes, etag }: { bytes: Uint8Array; etag: string }): void {
    this.#writer.reset();
    this.#writer.rebase(etag);
    this.conflict = null;
    this.isOpening = true;
    this.#options.open(bytes);
  }

  /** Before the document goes with its page. An open conflict is decided so that both texts are kept. */
  close(): void {
    if (this.status !== 'saved') this.#last = this.#options.getLastBytes();
    this.#isLeft = true;
    if (this.conflict) this.#writer.rebase(this.conflict.etag);
    void this.#writer.dispose();
  }
}
