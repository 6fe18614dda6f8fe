import { CrdtPresentation } from '@dovrane/engines/deck/crdtPresentation.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { afterEach, beforeAll, expect, it, vi } from 'vitest';
import { sha256Hex } from '#lib/bridge/api/hex.ts';
import { COMPOSITION_FILE, DECK_FILE } from '#lib/bridge/wire/deckFiles.ts';
import type { AssetStore } from '#lib/collab/assetStore.ts';
import { DeckFiles } from './deckFiles.ts';

beforeAll(startTogether);
afterEach(() => void vi.unstubAllGlobals());

/** An artefact that remembers in which order its files came. */
function artefact() {
  const uploads = new Map<string, Uint8Array<ArrayBuffer>>();
  const files = new Map<string, Uint8Array<ArrayBuffer>>();
  const written: string[] = [];
  const write = (path: string, bytes: Uint8Array<ArrayBuffer>) => {
    files.set(path, bytes);
    written.push(path.replace(/\w{64}/, '#'));
    return { status: 200, etag: 'a', changed: true, reason: null };
  };
  const invoke = vi.fn(async (_: string, { bytes }: { bytes: ArrayBuffer }) => {
    const sha256 = await sha256Hex(bytes);
    uploads.set(sha256, new Uint8Array(bytes));
    return { ok: true, attachment: { sha256 } };
  });
  vi.stubGlobal('window', { dovrane: { invoke } });
  const store: AssetStore = {
    mediaUrl: (path) => `/files/${path}`,
    readAsset: async (path) => files.get(path) ?? null,
    writeAsset: async (path, bytes) => write(path, new Uint8Array(bytes)),
    placeAsset: async (path, sha256) => write(path, uploads.get(sha256) ?? new Uint8Array()),
    syncToken: async () => null,
  };
  return { files: new DeckFiles(store), written, write };
}

it('stores what a deck began with before the deck, once, and opens it again after it was closed', async () => {
  const { files, written } = artefact();
  const deck = CrdtPresentation.blank();
  await files.hold(deck);
  files.begin();
  for (const _ of [1, 2]) await files.writeAsset(DECK_FILE, deck.toDvo());
  expect(written).toEqual(['current/source/#.pptx', DECK_FILE, DECK_FILE]);
  deck.free();
  // The engine lets go of a first file with the last deck that needs it.
  await new Promise((done) => setTimeout(done));

  const stored = await files.read();
  if (!stored) throw new Error('nothing was stored');
  await files.prepare(stored);
  expect(CrdtPresentation.fromDvo(stored).slideCount()).toBe(1);
});

it('keeps pictures and films beside the deck, under their digests', async () => {
  const { files } = artefact();
  const film = new File(['film'], 'Holiday.MP4', { type: 'video/mp4' });
  const kept = await files.uploadMedia(film, 'video');
  const name = `current/media/${await sha256Hex(new TextEncoder().encode('film'))}.mp4`;
  expect(kept).toEqual({ ok: true, name });
  expect(files.resolveMedia(name)).toBe(`/files/${name}`);
  expect(files.resolveMedia('ppt/media/image1.png')).toBeNull();
});

it('makes a deck of slides that were only laid out so far, with their files where they lie', async () => {
  const { files, write } = artefact();
  expect(await files.composed()).toBeUndefined();
  const image = { id: 'bee', type: 'image', props: { image: 'assets/bee.png' } };
  const composition = JSON.stringify({ slides: [{ objects: [image] }] });
  write(COMPOSITION_FILE, new TextEncoder().encode(composition));
  const deck = CrdtPresentation.fromPptx((await files.composed()) ?? new Uint8Array());
  const [{ img }] = JSON.parse(deck.slideJson(0)).shapes;
  deck.free();
  expect(files.resolveMedia(img)).toBe('/files/current/assets/bee.png');
});
