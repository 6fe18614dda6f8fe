import { openDvPackage } from '@dovrane/engines/office/openDvPackage.ts';
import type { PlayerDeckSource } from '@dovrane/players/deck/playerDeckSource.ts';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { fileUrlOf } from '#lib/bridge/files/fileOperations.ts';
import { libraryAssetUrl, splitArtifactLocator } from '#lib/bridge/wire/artifactAddresses.ts';
import type { ViewedFile } from '#lib/loading/viewers/viewers.svelte.ts';
import { checkPresentationDeck, DeckRefused } from './checkPresentationDeck.ts';
import { viewerDeckSource } from './viewerDeckSource.ts';

/** Reads a package of a conversation or of the library. Rejects when it cannot be had, or is no presentation. */
export async function openPresentation({ path, threadId }: ViewedFile): Promise<PlayerDeckSource> {
  const artifact = splitArtifactLocator(path);
  if (artifact?.relPath === null) return artifactSource(path, artifact.artifactId);
  const bytes = await bytesAt(fileUrlOf(path, threadId));
  if (!bytes) throw new Error(`${path} cannot be had`);
  return packageSource(bytes);
}

export function packageSource(bytes: Uint8Array): PlayerDeckSource {
  const { manifest, entry, readAsset } = openDvPackage(bytes);
  if (manifest.kind !== 'dvp') throw new Error(`This package holds no deck but "${manifest.kind}"`);
  const document: unknown = JSON.parse(new TextDecoder().decode(entry));
  return viewerDeckSource(checkPresentationDeck(document), readAsset);
}

async function artifactSource(path: string, artifactId: string): Promise<PlayerDeckSource> {
  const opened = await getBridge().invoke('dvp:open', { path });
  if (!opened.ok) throw new DeckRefused(opened.error);
  return viewerDeckSource(checkPresentationDeck(opened.entry), (name) =>
    bytesAt(libraryAssetUrl(artifactId, name)),
  );
}

async function bytesAt(address: string): Promise<Uint8Array | undefined> {
  const answer = await fetch(address);
  return answer.ok ? new Uint8Array(await answer.arrayBuffer()) : undefined;
}
