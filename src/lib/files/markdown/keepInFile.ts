import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { sha256Hex } from '#lib/bridge/api/hex.ts';
import { failureKind, failureReason, failureStatus } from '#lib/bridge/failures/failure.ts';
import type { ReadText } from '#lib/bridge/files/readText.ts';
import { assetWriteOutcome, type AssetWriteOutcome } from '#lib/bridge/saving/assetWrite.ts';
import { createPendingWriter, type WriterStatus } from '#lib/bridge/saving/pendingWriter.ts';
import type { EditedText } from './editedText.ts';
import { keepText } from './keptText.ts';
import { onFileChange, type FilePlace } from './onFileChange.ts';

/** What a text can be written back into: its bytes are known to the last one. */
export type WholeText = ReadText & { etag: string };

export const isWhole = (read: ReadText): read is WholeText =>
  !read.truncated && read.encoding === 'utf-8' && read.etag !== undefined;

export interface Told {
  onStatus(status: WriterStatus, failure: unknown): void;
  /** The file holds something new, whoever wrote it. */
  onStored(): void;
  /** Both sides changed so many blocks: those of the person stay, and this is what the others wrote. */
  onConflicts(blocks: number, theirs: string): void;
  /** The file is gone, or has become something that nobody can write here. */
  onLost(): void;
}

export interface KeptInFile {
  /** The person wrote something. */
  changed(): void;
  /** Nobody looks any more. What is left is written, also when that takes a while. */
  leave(): void;
}

/** Writes a text into its file as it changes, and takes over what others write there meanwhile. */
export function keepInFile(
  place: FilePlace,
  text: EditedText,
  initialEtag: string,
  { onStatus, onStored, onConflicts, onLost }: Told,
): KeptInFile {
  let failure: unknown;
  let isLeaving = false;
  let isSaved = true;
  const onDevice = keepText(place, text);

  const writer = createPendingWriter({
    debounceMs: PAUSE_MS,
    initialEtag,
    getBytes: async () => new TextEncoder().encode(text.write()),
    hashBytes: (bytes) => sha256Hex(new Uint8Array(bytes)),
    put,
    onStatus(status) {
      isSaved = status === 'saved';
      if (isSaved) onDevice.stored();
      if (isLeaving && isSaved) stop();
      onStatus(status, failure);
    },
    onConflict: () => followSafely(),
  });
  const stopFollowing = onFileChange(place, followSafely);
  const stop = () => {
    stopFollowing();
    onDevice.leave();
  };
  // Nobody listened here while the text was read.
  followSafely();
  void bringBack();

  /** What a tab that is gone had written. */
  async function bringBack() {
    const conflicts = await onDevice.bringBack();
    if (conflicts === undefined) return;
    if (conflicts > 0) onConflicts(conflicts, text.stored);
    const { tellWordsBack } = await import('#lib/loading/tellWordsBack.ts');
    tellWordsBack();
  }

  function followSafely(digest?: string | null) {
    follow(digest).catch((problem: unknown) => console.warn('[markdown-viewer] follow', problem));
  }

  async function put(bytes: Uint8Array, ifMatch: string | null): Promise<AssetWriteOutcome> {
    const content = new TextDecoder('utf-8', { ignoreBOM: true }).decode(bytes);
    const written = { ...place, content, label: LABEL, ...(ifMatch !== null && { ifMatch }) };
    try {
      const { etag } = await getBridge().invoke('file:writeContent', written);
      text.keep();
      // What was written meanwhile goes on from here.
      onDevice.changed();
      onStored();
      return { kind: 'ok', etag, changed: true };
    } catch (refusal) {
      failure = refusal;
      const status = failureKind(refusal) === 'network' ? 0 : failureStatus(refusal);
      const reason = failureReason(refusal) ?? null;
      return assetWriteOutcome({ status, reason, etag: null, changed: false });
    }
  }

  /** What was read is older than a write that has ended since, so both wait for each other. */
  async function follow(digest?: string | null): Promise<void> {
    await writer.settle();
    const etag = writer.getEtag();
    if (digest === etag) return;
    const read = await getBridge().invoke('file:read', place);
    await writer.settle();
    if (writer.getEtag() !== etag) return follow();
    if (read.ok && isWhole(read)) {
      const isNews = read.etag !== etag;
      const conflicts = isNews ? text.take(read.content) : 0;
      writer.rebase(read.etag);
      if (isNews) onStored();
      if (conflicts > 0) onConflicts(conflicts, read.content);
    } else if (read.ok || !read.retryable) {
      // What the person wrote is worth more than the place that was taken from it.
      if (isSaved || read.ok) onLost();
      else writer.rebase(null);
    }
  }

  return {
    changed() {
      writer.schedule();
      onDevice.changed();
    },
    leave() {
      isLeaving = true;
      void writer.dispose();
      if (isSaved) stop();
    },
  };
}

const LABEL = 'viewer_edit';
const PAUSE_MS = 1000;
