import { mediaBytes } from '@dovrane/engines/deck/edit/media.ts';
import { mediaTypeOf } from '@dovrane/engines/deck/mediaType.ts';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import type { EditedDeck } from '../../editedDeck.ts';

type Deck = Pick<EditedDeck, 'core' | 'pictures' | 'options'>;

const known = new WeakMap<Deck['core'], Map<string, Promise<string | undefined>>>();

/** Where a page finds a picture that a block names: within the deck, beside it, or on the web, from where the service fetches it. */
export function pictureAddress(deck: Deck, source: string): Promise<string | undefined> {
  if (source.startsWith('data:image/')) return Promise.resolve(source);
  const addresses = known.get(deck.core) ?? new Map<string, Promise<string | undefined>>();
  known.set(deck.core, addresses);
  const address = addresses.get(source) ?? find(deck, source);
  addresses.set(source, address);
  // Whoever asks again tries again.
  void address.then((found) => found ?? addresses.delete(source));
  return address;
}

async function find({ core, pictures, options }: Deck, source: string) {
  if (/^https?:/i.test(source)) return fetchAsDataUrl(source);
  const bytes = pictures.fileOf(source) ?? mediaBytes(core, source);
  if (bytes.length === 0) return (await options.resolveMedia?.(source)) ?? undefined;
  return asDataUrl(new Blob([new Uint8Array(bytes)], { type: mediaTypeOf(source) ?? '' }));
}

/** Has the service fetch a picture of the web; nothing when there is none. */
export const fetchAsDataUrl = (address: string): Promise<string | undefined> =>
  getBridge()
    .invoke('picture:fetch', { address })
    .then(asDataUrl)
    .catch(() => undefined);

export const asDataUrl = (file: Blob): Promise<string> =>
  new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.addEventListener('load', () => resolve(`${reader.result}`));
    reader.addEventListener('error', () => reject(reader.error ?? new Error('unreadable')));
    reader.readAsDataURL(file);
  });
