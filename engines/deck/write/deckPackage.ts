import { PACKAGE_MANIFEST } from '../../office/openDvPackage.ts';
import { writeZip } from '../../office/zip.ts';
import { fromPptx } from '../snapshot/deckReader.ts';
import { deckSnapshotOf } from '../snapshot/deckSnapshotOf.ts';
import { listIn } from '../snapshot/readJson.ts';

/** Where the pictures, films and sounds of a package stand. */
const MEDIA = 'assets/';
const ENTRY = 'presentation.json';

/** A `.pptx` as a package that our player opens without reading an office file. */
export function deckPackage(pptx: Uint8Array, title: string): Uint8Array {
  const deck = fromPptx(pptx);
  const entry = { meta: { title }, ...deckSnapshotOf(deck) };
  const json = (value: unknown) => new TextEncoder().encode(JSON.stringify(value));
  const media = listIn(deck.mediaNames()).map(String);
  const files: [name: string, bytes: Uint8Array][] = [
    [PACKAGE_MANIFEST, json({ kind: 'dvp', entry: ENTRY, title })],
    [ENTRY, json(entry)],
    ...media.map((name): [string, Uint8Array] => [`${MEDIA}${name}`, deck.mediaBytes(name)]),
  ];
  return writeZip(files.map(([name, bytes]) => ({ name, content: { bytes } })));
}
