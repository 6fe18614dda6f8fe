import { COMPOSITION_FILE, DECK_FILE } from '#lib/bridge/wire/deckFiles.ts';
import type { ActingCall } from '../../area/tool.ts';
import {
  changeArtifact,
  findArtifact,
  findArtifactFile,
  writeArtifactFiles,
  type Artifact,
} from '../../artifacts/artifacts.ts';
import { authorOf } from '../../artifacts/writtenByRun.ts';
import type { Service } from '../../common/service.ts';
import { placeSlides } from '../deckFiles.ts';

/** Whether its slides were only laid out as objects so far. */
export const isLaidOut = (service: Service, { id }: Artifact): boolean =>
  !findArtifactFile(service, id, DECK_FILE) &&
  findArtifactFile(service, id, COMPOSITION_FILE) !== undefined;

/** Makes a deck of slides that nobody lays out any more, for an agent that is to change it. */
export async function placeLeft(call: ActingCall, artifact: Artifact): Promise<void> {
  const { service, run, stopped, keep } = call;
  const { folder } = service;
  const file = findArtifactFile(service, artifact.id, COMPOSITION_FILE);
  const placed = file && (await placeSlides(stopped, { folder, sha256: file.sha256 }));
  const deck = placed?.ok ? placed.answer : undefined;
  if (!deck) return;
  keep(() => {
    // An editor may have been quicker.
    if (!isLaidOut(service, artifact)) return [];
    writeArtifactFiles(service, artifact.id, deck.files, authorOf(run));
    becomeDeck(service, artifact.id);
    return [];
  });
}

/** From now on, the deck counts. Its slides as objects stay as they were. */
export function becomeDeck(service: Service, id: string): void {
  const artifact = findArtifact(service, id);
  if (!artifact) return;
  const metadata = { ...artifact.metadata, primaryFile: DECK_FILE };
  changeArtifact(service, { ...artifact, metadata });
}
