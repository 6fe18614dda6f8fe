import { PACKAGE_MANIFEST } from '../../office/openDvPackage.ts';
import { writeZip } from '../../office/zip.ts';
import { readDeck } from '../read/readDeck.ts';

/** Where the pictures, films and sounds of a package stand. */
const MEDIA = 'assets/';
const ENTRY = 'presentation.json';

/** A `.pptx` as a package that our player opens without reading an office file. */
export function deckPackage(pptx: Uint8Array, title: string): Uint8Array {
  const { size, slides, media, fonts } = readDeck(pptx);
  const [cx, cy] = size;
  const entry = {
    meta: { title },
    cx,
    cy,
    aspect: cy / cx,
    slides: slides.map(({ key, notes, scene }) => {
      return { scene, uid: key, notes, anims: scene.anims ?? [], blocks: [] };
    }),
    fonts,
    chapters: [],
    vars: [],
    events: [],
    design: null,
  };
  const json = (value: unknown) => new TextEncoder().encode(JSON.stringify(value));
  const files: [name: string, bytes: Uint8Array][] = [
    [PACKAGE_MANIFEST, json({ kind: 'dvp', entry: ENTRY, title })],
    [ENTRY, json(entry)],
    ...[...media].map(([name, bytes]): [string, Uint8Array] => [`${MEDIA}${name}`, bytes]),
  ];
  return writeZip(files.map(([name, bytes]) => ({ name, content: { bytes } })));
}
