import * as v from 'valibot';
import type { PlayerDeckSource } from './playerDeckSource.ts';

/** What the page of a packaged deck holds: its snapshot, and where its pictures, films and sounds lie. */
const packedSchema = v.object({ deck: v.unknown(), files: v.record(v.string(), v.string()) });

/**
 * The deck that the page brings along. Pages on a disk may fetch nothing: a picture is a script that hands over its bytes, and
 * is run when its slide comes near.
 */
export function packedDeck(page = document): PlayerDeckSource {
  const held = page.getElementById('deck-data')?.textContent ?? '';
  const { deck, files } = v.parse(packedSchema, JSON.parse(held));
  const fileOf = (name: string) => (Object.hasOwn(files, name) ? files[name] : undefined);
  return {
    deckJson: async () => JSON.stringify(deck),
    async assetBytes(name) {
      const file = fileOf(name);
      return file?.endsWith('.js') ? handedOver(page, file, name) : null;
    },
    mediaAddress(name) {
      const file = fileOf(name);
      return file?.endsWith('.js') ? undefined : file;
    },
    readsLate: true,
  };
}

async function handedOver(page: Document, file: string, name: string): Promise<Uint8Array | null> {
  const script = page.createElement('script');
  const { promise, resolve } = Promise.withResolvers<unknown>();
  script.addEventListener('load', resolve);
  script.addEventListener('error', resolve);
  script.src = file;
  page.head.append(script);
  await promise;
  script.remove();
  const files = globalThis.__DV_PACKAGE_FILES__ ?? {};
  const packed = files[name];
  // Long decks hold more pictures than a page can.
  Reflect.deleteProperty(files, name);
  if (typeof packed !== 'string') return null;
  return Uint8Array.from(atob(packed), (letter) => letter.charCodeAt(0));
}
