import { sha256Hex } from '#lib/bridge/api/hex.ts';
import { assetWriteOutcome, type AssetWriteOutcome } from '#lib/bridge/saving/assetWrite.ts';
import {
  createPendingWriter,
  type PendingWriter,
  type PendingWriterOptions,
} from '#lib/bridge/saving/pendingWriter.ts';
import { DECK_FILE } from '#lib/bridge/wire/deckFiles.ts';
import { holdsLanding } from '#lib/collab/agentRuns.ts';
import type { AssetStore } from '#lib/collab/assetStore.ts';
import { announceDeckSaveStale } from '#lib/collab/engineHeader.ts';

type Bytes = Uint8Array | null;

interface Options extends Pick<
  PendingWriterOptions,
  'debounceMs' | 'initialEtag' | 'isEnabled' | 'onStatus' | 'onConflict'
> {
  /** Of the room that the deck is in now, where others have it open too. */
  readonly roomEpoch?: number | undefined;
  /** When others changed the deck last. */
  lastPieceAt?(): number | null;
  /** That room has begun anew. Nothing is written until `rebase`. */
  onRoomMoved?(): void;
  onRefused?(): void;
  /**
   * Takes over what others have stored since this page did, which is nothing when it has not; false when somebody has to
   * decide.
   */
  takeStored?(since: Uint8Array | undefined): Promise<boolean>;
  /** The open deck is another than the stored one, which stays among the versions. */
  isAnother?(): boolean;
}

/** Writes the open deck into its file as it changes. */
export function createDeckAutosave(
  transport: Pick<AssetStore, 'writeAsset'>,
  openDeck: () => { toDvo(): Bytes | Promise<Bytes>; openRunsJson?(): string } | undefined,
  options: Options = {},
): PendingWriter {
  /** What was sent and not answered. Its digest is only asked for when it matters: a page that closes has no time. */
  let unanswered: Uint8Array | undefined;
  let written: Uint8Array | undefined;
  let isLast = false;

  async function put(bytes: Uint8Array, etag: string | null): Promise<AssetWriteOutcome> {
    const before = unanswered;
    unanswered = bytes;
    const keepsBefore = options.isAnother?.() ?? false;
    const { roomEpoch } = options;
    const outcome = assetWriteOutcome(
      // A small deck still arrives when the page is gone.
      await transport.writeAsset(DECK_FILE, bytes, etag, true, {
        createOnly: etag === null,
        ...(roomEpoch !== undefined && { roomEpoch }),
        ...(keepsBefore && { keepsBefore }),
      }),
    );
    if (outcome.kind !== 'error') unanswered = undefined;
    if (outcome.kind === 'ok') written = bytes;
    const isOwn =
      outcome.kind === 'conflict' && before && outcome.etag === (await digestOf(before));
    if (isOwn) return put(bytes, outcome.etag);
    if (outcome.kind !== 'conflict' || roomEpoch || keepsBefore) return outcome;
    const joined = (await options.takeStored?.(written)) && (await getBytes());
    return joined ? put(joined, outcome.etag) : outcome;
  }

  async function getBytes(): Promise<Uint8Array | null> {
    const bytes = await openDeck()?.toDvo();
    return bytes?.length ? bytes : null;
  }

  /** An agent is in the middle of its work. */
  function isLanding(): boolean {
    const runs = openDeck()?.openRunsJson?.() ?? '[]';
    const lastPieceAt = options.lastPieceAt?.() ?? null;
    return !isLast && holdsLanding(runs, { lastPieceAt, now: Date.now() });
  }

  const writer = createPendingWriter({
    ...options,
    get initialEtag() {
      return options.initialEtag ?? null;
    },
    getBytes,
    put,
    isEnabled: () => options.isEnabled?.() !== false && !isLanding(),
    // What the others have stored came here through the room.
    conflict: () => (options.roomEpoch ? 'rewrite' : 'resource'),
    onStatus(status) {
      if (status === 'refused') options.onRefused?.();
      options.onStatus?.(status);
    },
    onConflict(conflict) {
      announceDeckSaveStale();
      options.onConflict?.(conflict);
    },
    onMoved: () => options.onRoomMoved?.(),
  });
  return {
    ...writer,
    reset() {
      written = undefined;
      writer.reset();
    },
    dispose() {
      isLast = true;
      return writer.dispose();
    },
  };
}

const digestOf = (bytes: Uint8Array) => sha256Hex(new Uint8Array(bytes));
