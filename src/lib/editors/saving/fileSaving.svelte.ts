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
  /** For files in which two can write at once. */
  together?: Together;
}

export interface Together {
  /** What is opened first, with its ETag. */
  first: { bytes: Uint8Array; etag: string } | null;
  /** Both texts in one, each of which began as `base`; null where somebody has to decide. */
  join(base: Uint8Array, ours: Uint8Array, theirs: Uint8Array): Promise<Uint8Array | null>;
  /** Whether the newer text differs from `base` in nothing that is shown as the text. Rejects for broken files. */
  isNoNews(base: Uint8Array, theirs: Uint8Array): Promise<boolean>;
  /** Puts a text among the versions, while the one with that ETag stays. Rejects when it cannot. */
  keepAside(bytes: Uint8Array, etag: string): Promise<void>;
  /** Somebody is in the middle of something that another file would end. */
  isBusy(): boolean;
}

/** The file as it is, or was, at the service. */
export interface FileVersion {
  etag: string;
  bytes: Uint8Array;
}

type Told = Required<
  Pick<PendingWriterOptions, 'getBytes' | 'isEnabled' | 'onStatus' | 'onConflict'>
>;

/** Keeps what somebody writes in the file, beside others who write there too. */
export class FileSaving {
  status = $state<WriterStatus>('saved');
  /** Others have written the file; what was written here is on this page alone. */
  conflict = $state.raw<{ etag: string | null } | null>(null);
  /** A newer file is being opened: what is typed now would go with the older one. */
  isOpening = $state(false);
  readonly #options: Options;
  readonly #writer: PendingWriter;
  #last: Uint8Array | null = null;
  #isLeft = false;
  /** What others may have gone on from, by its ETag. */
  readonly #known = new Map<string | null, Uint8Array>();
  /** A save was refused, and nothing is decided yet. */
  #refused: { etag: string | null } | null = null;
  /** Others have written while somebody was busy here. */
  #isBehind = false;

  constructor(options: Options) {
    this.#options = options;
    const { first } = options.together ?? {};
    if (first) this.#known.set(first.etag, first.bytes);
    this.#writer = options.writer({
      getBytes: async () => {
        const bytes = this.#last ?? (await options.getBytes());
        if (bytes) await this.#remember(bytes);
        return bytes;
      },
      // Nothing is decided for somebody who is being asked; once the page is left, nobody there can be.
      isEnabled: () => this.#isLeft || (!this.conflict && !this.isOpening && options.canWrite()),
      onStatus: (status) => (this.status = status),
      onConflict: ({ etag }) => void this.#meet({ etag }),
    });
  }

  get isUnsaved(): boolean {
    return this.status !== 'saved';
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
    this.#rebase(conflict.etag ?? (await this.#newest())?.etag ?? null);
    await this.#writer.flush();
  }

  /** Rejects when the other text cannot be read, or the one that was written here cannot be kept where it can be. */
  async openNewer(): Promise<void> {
    const { together, getBytes } = this.#options;
    const newest = await this.#newest();
    if (!newest) throw new Error('The file is gone');
    const own = together && this.status !== 'saved' ? await getBytes() : null;
    if (own) await together?.keepAside(own, newest.etag);
    this.#open(newest);
  }

  /** Others may have written: their text is shown, with what waits here to be saved where the two can be joined. */
  async follow(): Promise<void> {
    const { transport, file, together } = this.#options;
    const isFree = () =>
      !this.isOpening && !this.#refused && !this.#isLeft && (together || this.status === 'saved');
    this.#isBehind = this.isOpening;
    if (!isFree()) return;
    // One's own saves are no news.
    await this.#writer.settle();
    // A save without an answer may be what they went on from: the service tells with the next one.
    if (this.status === 'retrying' || this.status === 'error') return this.#writer.flush();
    const etag = this.#writer.getEtag();
    const answer = await fetch(transport.mediaUrl(file), { method: 'HEAD' }).catch(() => null);
    if (!answer?.ok || answer.headers.get('ETag') === quoteEtag(etag ?? '')) return;
    const newest = await this.#newest().catch(() => null);
    const isNews = newest && (await this.#isNews(newest));
    await this.#writer.settle();
    // Somebody may have written here meanwhile; the next save then tells of the others.
    if (!newest || newest.etag === etag || this.#writer.getEtag() !== etag || !isFree()) return;
    if (!isNews) return this.#goOnFrom(newest);
    this.#isBehind = together?.isBusy() ?? false;
    if (this.#isBehind) return;
    if (this.status === 'saved') this.#open(newest);
    else await this.#join(newest);
  }

  /** Looks again at what others have written, where that had to wait. */
  catchUp(): void {
    if (!this.#isBehind) return;
    this.#isBehind = false;
    if (this.#refused) void this.#meet(this.#refused);
    else void this.follow();
  }

  /** What is written here goes on from one of these: the last that was stored, and later ones that got no answer. */
  get versions(): readonly FileVersion[] {
    const last = this.#writer.getEtag();
    return [...this.#known]
      .flatMap(([etag, bytes]) => (etag === null ? [] : { etag, bytes }))
      .filter(({ etag }) => etag === last || this.#writer.isUnanswered(etag))
      .toSorted((one, other) => Number(other.etag === last) - Number(one.etag === last));
  }

  /** Opens what was written elsewhere from such versions, and saves it as if it had been written here. */
  goOnWith(bytes: Uint8Array, versions: readonly FileVersion[]): void {
    const [last, ...sent] = versions;
    if (!last) return;
    for (const version of versions) this.#known.set(version.etag, version.bytes);
    this.#writer.rebase(
      last.etag,
      sent.map(({ etag }) => etag),
    );
    this.#last = bytes;
    this.isOpening = true;
    this.#writer.schedule();
    this.#options.open(bytes);
  }

  async #newest(): Promise<{ bytes: Uint8Array; etag: string } | null> {
    const bytes = await this.#options.transport.readAsset(this.#options.file);
    return bytes && { bytes, etag: await sha256Hex(bytes) };
  }

  async #remember(bytes: Uint8Array): Promise<void> {
    if (!this.#options.together) return;
    const etag = await sha256Hex(new Uint8Array(bytes));
    const last = this.#writer.getEtag();
    for (const known of this.#known.keys()) {
      if (known !== last && !this.#writer.isUnanswered(known)) this.#known.delete(known);
    }
    this.#known.set(etag, bytes);
  }

  #rebase(etag: string | null): void {
    this.#refused = null;
    this.conflict = null;
    this.#writer.rebase(etag);
  }

  async #isNews({ bytes }: { bytes: Uint8Array }): Promise<boolean> {
    const { together } = this.#options;
    const base = this.#known.get(this.#writer.getEtag());
    return !together || !base || !(await together.isNoNews(base, bytes).catch(() => false));
  }

  /** What stands here goes on from a newer version. */
  #goOnFrom({ bytes, etag }: { bytes: Uint8Array; etag: string }): void {
    this.#rebase(etag);
    if (this.#options.together) this.#known.set(etag, bytes);
  }

  #open({ bytes, etag }: { bytes: Uint8Array; etag: string }): void {
    this.#writer.reset();
    this.#goOnFrom({ bytes, etag });
    this.#last = null;
    this.isOpening = true;
    this.#options.open(bytes);
  }

  /** A save was refused. Only where the texts cannot be joined, somebody has to decide. */
  async #meet(refused: { etag: string | null }): Promise<void> {
    const { together } = this.#options;
    const wasLeft = this.#isLeft;
    this.#refused = refused;
    this.#isBehind = !wasLeft && (together?.isBusy() ?? false);
    if (this.#isBehind) return;
    const newest = together && (await this.#newest().catch(() => 'unread' as const));
    // It is saved again, refused again and read again, for as long as it takes: nobody has to decide anything for that.
    if (newest === 'unread') return this.#rebase(this.#writer.getEtag());
    const isNews = !newest || (await this.#isNews(newest));
    // Whoever has left meanwhile has decided it.
    if (this.#isLeft !== wasLeft) return;
    if (newest && !isNews) this.#goOnFrom(newest);
    else if (!newest || !(await this.#join(newest))) {
      if (!this.#isLeft) this.conflict = refused;
      if (!wasLeft || !together) return;
      this.#rebase(refused.etag);
    }
    if (wasLeft) await this.#writer.flush();
  }

  async #join(newest: { bytes: Uint8Array; etag: string }): Promise<boolean> {
    const { together, getBytes, open } = this.#options;
    const base = this.#known.get(this.#writer.getEtag());
    if (!together || !base) return false;
    const wasLeft = this.#isLeft;
    this.isOpening = !wasLeft;
    const own = this.#last ?? (await getBytes().catch(() => null));
    const joined = own && (await together.join(base, own, newest.bytes));
    if (!joined || this.#isLeft !== wasLeft) {
      this.isOpening = false;
      return false;
    }
    this.#goOnFrom(newest);
    this.#last = joined;
    if (!wasLeft) open(joined);
    return true;
  }

  /** What was opened is there, and one goes on in it. */
  opened(): void {
    this.isOpening = false;
    this.#last = null;
    this.catchUp();
  }

  /** Before the document goes with its page. An open conflict is decided so that both texts are kept. */
  close(): void {
    if (this.status !== 'saved') this.#last ??= this.#options.getLastBytes();
    this.#isLeft = true;
    const refused = this.conflict ?? this.#refused;
    if (refused) this.#writer.rebase(refused.etag);
    void this.#writer.dispose();
  }
}
