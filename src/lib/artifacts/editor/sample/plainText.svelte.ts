import { sha256Hex } from '#lib/bridge/api/hex.ts';
import { onLive } from '#lib/bridge/live/hub.ts';
import { assetWriteOutcome } from '#lib/bridge/saving/assetWrite.ts';
import { createPendingWriter, type WriterStatus } from '#lib/bridge/saving/pendingWriter.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import type { ManifestFile } from '../../records.ts';
import type { PendingRevision, ReviewModel, StageHost } from '../../stage.ts';

const PAUSE_MS = 800;

/** A text with everything that the frame of an editor can show: it is saved, undone, and its changes can be judged. */
export class PlainText {
  text = $state('');
  status = $state<WriterStatus>('saved');
  past = $state.raw<readonly string[]>([]);
  future = $state.raw<readonly string[]>([]);
  readonly review: ReviewModel;
  readonly #write: () => void;
  readonly #stops: (() => void)[];
  /** Line by line as it was when somebody began to judge; null while nobody does. */
  #judged = $state.raw<readonly string[] | null>(null);
  readonly #listeners = new Set<() => void>();

  static async open(host: StageHost, files: readonly ManifestFile[]): Promise<PlainText> {
    const path = files.find(({ relPath }) => /\.(md|markdown|txt)$/i.test(relPath))?.relPath ?? '';
    const bytes = (path && (await host.transport.readAsset(path))) || new Uint8Array();
    return new PlainText(host, path, bytes, await sha256Hex(bytes));
  }

  private constructor(host: StageHost, path: string, bytes: Uint8Array, etag: string) {
    this.text = new TextDecoder().decode(bytes);
    const writer = createPendingWriter({
      debounceMs: PAUSE_MS,
      initialEtag: etag,
      getBytes: async () => new TextEncoder().encode(this.text),
      hashBytes: (bytes) => sha256Hex(new Uint8Array(bytes)),
      put: async (bytes, ifMatch) =>
        assetWriteOutcome(await host.transport.writeAsset(path, bytes, ifMatch)),
      onStatus: (status) => (this.status = status),
      // What others wrote meanwhile stays among the versions.
      conflict: () => 'rewrite',
    });
    /** Whoever has written something here keeps it. */
    const follow = async () => {
      if (this.status !== 'saved') return;
      const read = await host.transport.readAsset(path);
      if (!read || this.status !== 'saved') return;
      this.text = new TextDecoder().decode(read);
      writer.rebase(await sha256Hex(read));
    };
    this.#write = () => writer.schedule();
    this.#stops = [
      () => void writer.dispose(),
      onLive('artifact.changed', (event) => {
        if (event.artifactId === bareArtifactId(host.artifactId)) void follow();
      }),
    ];
    this.review = this.#reviewModel();
  }

  change(text: string): void {
    this.past = [...this.past.slice(-99), this.text];
    this.future = [];
    this.#set(text);
  }

  undo(): void {
    const before = this.past.at(-1);
    if (before === undefined) return;
    [this.past, this.future] = [this.past.slice(0, -1), [this.text, ...this.future]];
    this.#set(before);
  }

  redo(): void {
    const [next, ...rest] = this.future;
    if (next === undefined) return;
    [this.past, this.future] = [[...this.past, this.text], rest];
    this.#set(next);
  }

  close(): void {
    for (const stop of this.#stops) stop();
  }

  #set(text: string): void {
    this.text = text;
    this.#write();
    this.#tell();
  }

  #tell(): void {
    for (const listener of this.#listeners) listener();
  }

  #reviewModel(): ReviewModel {
    const lines = () => this.text.split('\n');
    const judged = () => this.#judged ?? [];
    const revisions = (): PendingRevision[] =>
      this.#judged === null
        ? []
        : lines().flatMap((line, at) =>
            line === judged()[at]
              ? []
              : { id: String(at), tone: 'insert', kindLabel: '', author: { name: '' }, text: line },
          );
    const resolve = (ids: readonly string[], accept: boolean) => {
      const judge = (kept: readonly string[], taken: readonly string[]) =>
        kept.map((line, at) => (ids.includes(String(at)) ? (taken[at] ?? '') : line));
      const now = lines();
      if (accept)
        this.#judged = judge(
          now.map((line, at) => judged()[at] ?? line),
          now,
        );
      else this.change(judge(now, judged()).join('\n'));
      this.#tell();
    };
    const isOn = () => this.#judged !== null;
    return {
      get tracking() {
        return isOn();
      },
      setTracking: (on) => {
        this.#judged = on ? lines() : null;
        this.#tell();
      },
      revisions,
      resolve: (id, accept) => resolve([id], accept),
      resolveAll: (accept) =>
        resolve(
          revisions().map(({ id }) => id),
          accept,
        ),
      goto() {},
      subscribe: (listener) => {
        this.#listeners.add(listener);
        return () => this.#listeners.delete(listener);
      },
    };
  }
}

/** What the frame hands back is what was opened. */
export function plainTextIn(session: unknown): PlainText {
  if (!(session instanceof PlainText)) throw new TypeError('This is no open text.');
  return session;
}
