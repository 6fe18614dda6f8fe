import type { AssetWriteOutcome } from '#lib/bridge/saving/assetWrite.ts';
import {
  createPendingWriter,
  type PendingWriter,
  type WriterStatus,
} from '#lib/bridge/saving/pendingWriter.ts';
import type { PageRoom } from './openPageRoom.ts';
import { putPage, type PageRefusal } from './putPage.ts';
import { readPageManifest, type PageManifest } from './readPageManifest.ts';

interface SavingOptions {
  artifactId: string;
  room: PageRoom;
  /** As the page was read. */
  manifest: PageManifest;
  onStatus(status: WriterStatus): void;
}

/** Without an answer, or when somebody has to sign in first, the writer tries again. */
const STATUS = {
  moved: 412,
  room_moved: 412,
  unreachable: 0,
  signed_out: 401,
  refused: 400,
} as const satisfies Record<PageRefusal, number>;

/** Stores a page that no room stores. What others have stored meanwhile is merged into it, and never written over. */
export function savePageAlone({
  artifactId,
  room,
  manifest,
  onStatus,
}: SavingOptions): PendingWriter {
  let stored = textsIn(manifest);

  const writer = createPendingWriter({
    initialEtag: String(manifest.head),
    // The page is written as a whole, by `putPage`.
    getBytes: () => Promise.resolve(room.held ? new Uint8Array() : null),
    async put(_, version): Promise<AssetWriteOutcome> {
      const own = room.held;
      if (!own) return { kind: 'ok', etag: version, changed: false };
      const sent = new Map(own.textPaths().map((path) => [path, own.text(path) ?? '']));
      const answer = await room.storeAlone(() => putPage(artifactId, own, Number(version)));
      if (answer.ok) {
        stored = sent;
        return { kind: 'ok', etag: String(answer.version), changed: answer.changed };
      }
      if (answer.reason === 'moved') return { kind: 'conflict', etag: null };
      return { kind: 'error', status: STATUS[answer.reason] };
    },
    onStatus,
    onConflict: () => void mergeStored(),
  });

  async function mergeStored(): Promise<void> {
    const [newer, own] = [await readPageManifest(artifactId), room.held];
    if (room.stores) return;
    // Asked again at the next try.
    if (!newer || !own) return writer.rebase(writer.getEtag());
    for (const file of newer.files) {
      if ('asset' in file) {
        own.setAsset(file.path, file.asset, OTHERS);
        continue;
      }
      own.noteCopy(file.path, stored.get(file.path) ?? '');
      const merged = own.mergeFromCopy(file.path, file.text, OTHERS);
      if (merged === null) own.setText(file.path, file.text, OTHERS);
    }
    stored = textsIn(newer);
    return writer.rebase(String(newer.head));
  }

  return writer;
}

/** Under this name nobody's history takes it back. */
const OTHERS = 'stored';

const textsIn = ({ files }: PageManifest): ReadonlyMap<string, string> =>
  new Map(files.flatMap((file) => ('text' in file ? [[file.path, file.text]] : [])));
