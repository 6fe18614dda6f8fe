import { sha256Hex } from '#lib/bridge/api/hex.ts';
import { assetWriteOutcome } from '#lib/bridge/saving/assetWrite.ts';
import type { AssetStore } from '#lib/collab/assetStore.ts';
import type { FileVersion } from '../../saving/fileSaving.svelte.ts';
import { joinTexts, keepAside } from '../saving/besideOthers.ts';

interface Options {
  assets(): Pick<AssetStore, 'readAsset' | 'writeAsset'>;
  file(): string;
  /** The file as it is now; null when it takes no changes. */
  toDocx(): Uint8Array | null;
  /** How many places of it cannot be shown. */
  countUnreadable(): number;
  /** Lets the person write. */
  edit(): void;
}

/** A document that is edited beside a conversation: it is saved when the person says so, at the latest when they leave. */
export class PanelEditing {
  readonly #options: Options;
  mode = $state<'read' | 'edit'>('read');
  bytes = $state.raw<Uint8Array>();
  /** What is written here goes on from one of these: the last that was stored, and later saves that got no answer. */
  versions = $state.raw<readonly FileVersion[]>([]);
  #sent: string[] = [];
  dirty = $state(false);
  status = $state<'saved' | 'conflict' | 'failed' | null>(null);
  saving = $state(false);
  unreadable = 0;
  /** What others have written is being joined with what is written here. */
  isJoining = $state(false);
  /** What the person has to decide first; `go` is where they wanted to. */
  leaving = $state.raw<{ go?: (() => void) | undefined } | null>(null);

  constructor(options: Options) {
    this.#options = options;
  }

  get isUnsaved(): boolean {
    return this.dirty || this.saving;
  }

  /**
   * A version was read. What somebody edits is theirs, also while it is being saved, which may fail; and their own saves are
   * no news: an earlier one can arrive after a later one was made.
   */
  async offer(bytes: Uint8Array): Promise<void> {
    const etag = await sha256Hex(new Uint8Array(bytes));
    if (this.isUnsaved) return;
    const own = this.#sent.indexOf(etag);
    if (own < 0) return this.#show({ etag, bytes });
    if (own === this.#sent.length - 1) this.#sent = [etag];
  }

  #show(version: FileVersion): void {
    this.bytes = version.bytes;
    this.versions = [version];
    this.#sent = [];
  }

  /** Opens what was written elsewhere from such versions: it is still to be saved. */
  goOnWith(bytes: Uint8Array, versions: readonly FileVersion[]): void {
    this.bytes = bytes;
    this.versions = versions;
    this.changed();
    this.#options.edit();
  }

  changed(): void {
    this.dirty = true;
    this.status = null;
  }

  /** Tells whether it was saved. */
  async save(): Promise<boolean> {
    const { assets, file, toDocx, countUnreadable } = this.#options;
    const bytes = toDocx();
    if (!bytes || this.saving) return false;
    const unreadable = countUnreadable();
    this.saving = true;
    this.status = null;
    this.dirty = false;
    try {
      const [last, ...unanswered] = this.versions;
      const orOver = unanswered.map(({ etag }) => etag);
      const sent = { etag: await sha256Hex(new Uint8Array(bytes)), bytes };
      this.#sent.push(sent.etag);
      if (this.versions.every(({ etag }) => etag !== sent.etag)) {
        this.versions = [...this.versions, sent];
      }
      const outcome = assetWriteOutcome(
        await assets().writeAsset(file(), bytes, last?.etag ?? null, false, {
          createOnly: false,
          orOver,
        }),
      );
      if (outcome.kind === 'conflict') this.#goOnFrom(outcome.since);
      if (outcome.kind === 'ok') {
        this.versions = [{ etag: outcome.etag ?? sent.etag, bytes }];
        this.unreadable = unreadable;
        this.status = 'saved';
        return true;
      }
      if (outcome.kind === 'conflict' && (await this.#saveJoined())) return true;
      this.status = outcome.kind === 'conflict' ? 'conflict' : 'failed';
    } catch (error) {
      console.warn('[document] it could not be saved:', error);
      this.status = 'failed';
      this.isJoining = false;
    } finally {
      this.saving = false;
    }
    this.dirty = true;
    return false;
  }

  /** Others have gone on from the last version that was stored, or from an earlier save after all. */
  #goOnFrom(etag: string | undefined): void {
    const stored = this.versions.find((version) => version.etag === etag) ?? this.versions[0];
    this.versions = stored ? [stored] : [];
  }

  /** With what others have saved since. False where somebody has to decide. */
  async #saveJoined(): Promise<boolean> {
    const { assets, file, toDocx } = this.#options;
    const theirs = await assets().readAsset(file());
    this.isJoining = true;
    const own = toDocx();
    const [base] = this.versions;
    const joined = theirs && own && base && (await joinTexts(base.bytes, own, theirs));
    const newest = theirs && (await sha256Hex(theirs));
    const reply = joined && (await assets().writeAsset(file(), joined, newest));
    if (!joined || reply?.status !== 200) {
      this.isJoining = false;
      return false;
    }
    const etag = await sha256Hex(new Uint8Array(joined));
    this.#show({ etag, bytes: joined });
    this.#sent = [etag];
    this.dirty = false;
    this.status = 'saved';
    return true;
  }

  /** Over what others have written since, which stays among the versions. */
  async keepMine(): Promise<void> {
    const bytes = await this.#options.assets().readAsset(this.#options.file());
    this.versions = bytes ? [{ etag: await sha256Hex(bytes), bytes }] : [];
    await this.save();
  }

  /** What was written here goes among the versions. */
  async openNewer(): Promise<void> {
    const { assets, file, toDocx } = this.#options;
    const newest = await assets().readAsset(file());
    if (!newest) throw new Error('The file is gone');
    const etag = await sha256Hex(new Uint8Array(newest));
    const own = toDocx();
    if (own) await keepAside(assets(), file(), { bytes: own, etag });
    this.#show({ etag, bytes: newest });
    // Once nothing waits to be saved, the same version is offered.
    this.#sent = [etag];
    this.dirty = false;
    this.status = null;
  }

  /** Back to reading, or on to another page; with unsaved changes the person is asked. */
  leave(go?: () => void): void {
    if (this.dirty) this.leaving = { go };
    else this.#end(go);
  }

  async choose(choice: 'save' | 'discard'): Promise<void> {
    if (choice === 'save' && !(await this.save())) return;
    if (choice === 'discard') {
      const [saved, ...unanswered] = this.versions;
      // A copy, so that it is opened anew.
      if (saved) this.bytes = saved.bytes.slice();
      if (saved && this.bytes) this.versions = [{ ...saved, bytes: this.bytes }, ...unanswered];
      this.dirty = false;
      this.status = null;
    }
    this.#end(this.leaving?.go);
  }

  #end(go: (() => void) | undefined): void {
    this.mode = 'read';
    this.leaving = null;
    go?.();
  }
}
