import { CrdtPresentation } from '@dovrane/engines/deck/crdtPresentation.ts';
import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { openInRoom } from '@dovrane/engines/deck/edit/save/storeDeck.ts';
import { outsideNames } from '@dovrane/engines/deck/edit/shapes/outsideNames.ts';
import { openDvPackage } from '@dovrane/engines/office/openDvPackage.ts';
import { UnreadableFile } from '@dovrane/engines/office/unreadableFile.ts';

/** What a deck can be opened from. */
export type DeckSource =
  | { kind: 'blank' }
  | { kind: 'pptx' | 'dvo' | 'snapshot'; bytes: Uint8Array }
  /** A package of ours, which holds a deck. */
  | { kind: 'dvp'; bytes: Uint8Array }
  /** The copy that a room gives, and the file that its deck began with. */
  | { kind: 'room'; bytes: Uint8Array; copy: Uint8Array };

export interface OpenedDeck {
  pres: OpenDeck;
  /** Only packages and new decks have one. */
  title?: string;
}

/** Rejects with `UnreadableFile`. Needs the library of shared documents. */
export async function openDeckSource(source: DeckSource): Promise<OpenedDeck> {
  switch (source.kind) {
    case 'blank':
      return { pres: CrdtPresentation.blank(), title: 'Présentation' };
    case 'pptx':
      return { pres: CrdtPresentation.fromPptx(source.bytes) };
    case 'dvo':
      return { pres: CrdtPresentation.fromDvo(source.bytes) };
    case 'room':
      return { pres: openInRoom(source.bytes, source.copy) };
    case 'snapshot':
      return { pres: CrdtPresentation.fromSnapshot(source.bytes) };
    default:
      return openPackage(source.bytes);
  }
}

async function openPackage(bytes: Uint8Array): Promise<OpenedDeck> {
  const { manifest, entry, assetPaths, readAsset } = openDvPackage(bytes);
  const { title } = manifest;
  const pres = manifest.entry.endsWith('.dvo')
    ? CrdtPresentation.fromDvo(entry)
    : CrdtPresentation.fromPptx(await placed(entry, readAsset));
  for (const name of outsideNames(pres)) {
    const own = name.replace('current/', '');
    const path =
      assetPaths.find((one) => one === own) ?? assetPaths.find((one) => one.endsWith(name));
    const file = path && readAsset(path);
    if (file) pres.outside.set(name, file);
  }
  return { pres, title };
}

/** Slides that were laid out as objects. Those of our own exports are pictures of slides, and cannot be edited. */
async function placed(
  entry: Uint8Array,
  readAsset: (path: string) => Uint8Array | undefined,
): Promise<Uint8Array> {
  const { placedFile } = await import('@dovrane/engines/deck/composition/placing/placer.ts');
  const images = (path: string) => {
    const bytes = readAsset(path.replace(/^\.\//, ''));
    return bytes && { bytes, ext: path.slice(path.lastIndexOf('.') + 1) };
  };
  return (await placedFile(jsonIn(entry), { images })).pptx;
}

function jsonIn(entry: Uint8Array): unknown {
  try {
    return JSON.parse(new TextDecoder().decode(entry));
  } catch {
    throw new UnreadableFile('incomplete', 'no deck to edit');
  }
}
