import { CrdtPresentation } from '@dovrane/engines/deck/crdtPresentation.ts';
import { UnreadableFile } from '@dovrane/engines/office/unreadableFile.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { DECK_FILE, sourceFile } from '#lib/bridge/wire/deckFiles.ts';
import type { ArtifactExport, ReadFile } from '../area/artifactExport.ts';
import type { ArtifactFile } from '../artifacts/artifacts.ts';

/** Opens a stored deck; undefined when it cannot be read. Close it by `free`. */
async function openStored(
  files: readonly ArtifactFile[],
  read: ReadFile,
): Promise<CrdtPresentation | undefined> {
  startTogether();
  const bytesOf = (path: string) => {
    const file = files.find((one) => one.path === path);
    return file && read(file);
  };
  const stored = bytesOf(DECK_FILE);
  if (!stored) return undefined;
  const source = CrdtPresentation.sourceNamedIn(stored);
  const first = source === '' ? undefined : bytesOf(sourceFile(source));
  if (first) await CrdtPresentation.addSource(first);
  try {
    const deck = CrdtPresentation.fromDvo(stored);
    for (const name of deck.outsideNames()) {
      const bytes = bytesOf(name);
      if (bytes) deck.addOutside(name, bytes);
    }
    return deck;
  } catch (error) {
    if (error instanceof UnreadableFile) return undefined;
    throw error;
  }
}

const exported = (
  format: string,
  type: string,
  write: (deck: CrdtPresentation) => Uint8Array | Promise<Uint8Array>,
): ArtifactExport => ({
  kind: 'dvp',
  format,
  type,
  async write(files, read) {
    const deck = await openStored(files, read);
    if (!deck) return undefined;
    try {
      return await write(deck);
    } finally {
      deck.free();
    }
  },
});

/** A deck leaves the service as a file for office programs, or whole, as our own. */
export const deckExports: readonly ArtifactExport[] = [
  {
    ...exported(
      'pptx',
      'application/vnd.openxmlformats-officedocument.presentationml.presentation',
      (deck) => {
        // Office programs know no tracked text.
        deck.acceptAll();
        return deck.toPptx('en');
      },
    ),
    isUsual: true,
  },
  exported('dvo', 'application/octet-stream', (deck) => deck.toWholeDvo()),
];

/** The files of a deck before anybody has written in it. */
export async function beginDeck(): Promise<ReadonlyMap<string, Uint8Array>> {
  startTogether();
  using deck = CrdtPresentation.blank();
  const { sha256, bytes } = await deck.source();
  return new Map([
    [DECK_FILE, deck.toDvo()],
    [sourceFile(sha256), bytes],
  ]);
}
