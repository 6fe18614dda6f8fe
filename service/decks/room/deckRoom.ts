import { DECK } from '@dovrane/engines/deck/edit/held/heldDeck.ts';
import { joinWithRoom, roomCopyOf, sourceIn } from '@dovrane/engines/deck/edit/save/dvo.ts';
import { readStoredChanges } from '@dovrane/engines/changes/stored.ts';
import { COVER_FILE, DECK_FILE, sourceFile } from '#lib/bridge/wire/deckFiles.ts';
import type { RoomFormat } from '../../area/roomFormat.ts';
import { findArtifactFile, writeArtifactFiles, type Artifact } from '../../artifacts/artifacts.ts';
import { keepContent, readContent } from '../../common/contents.ts';
import type { Service } from '../../common/service.ts';

const bytesOf = (service: Service, { id }: Artifact, path: string): Uint8Array | undefined => {
  const file = findArtifactFile(service, id, path);
  return file && readContent(service, file.sha256);
};

/** Decks that several people edit together: what they share is what was changed in the file. */
export const deckRoom: RoomFormat = {
  form: DECK,
  seed(service, artifact) {
    const stored = bytesOf(service, artifact, DECK_FILE);
    const copy = stored && roomCopyOf(stored);
    if (!copy) throw new Error(`The deck ${artifact.id} cannot be read`);
    return copy;
  },
  keep(service, artifact, room) {
    const stored = bytesOf(service, artifact, DECK_FILE);
    const joined = stored && joinWithRoom(stored, room.copy());
    if (!joined) return 'another';
    if (joined.piece) room.add(joined.piece);
    if (!joined.stored) return undefined;
    const { stored: bytes } = joined;
    const file = { path: DECK_FILE, sha256: keepContent(service, bytes), size: bytes.length };
    // No editor has stored this, and so none the picture of its first slide.
    const gone = { path: COVER_FILE, sha256: null };
    writeArtifactFiles(service, artifact.id, [file, gone], room.author);
    return undefined;
  },
};

/** The file that a stored deck began with. */
export function sourceOf(service: Service, artifact: Artifact): Uint8Array | undefined {
  const stored = bytesOf(service, artifact, DECK_FILE);
  if (!stored) return undefined;
  const digest = sourceIn(stored);
  return digest === ''
    ? readStoredChanges(DECK, stored)?.source
    : bytesOf(service, artifact, sourceFile(digest));
}
