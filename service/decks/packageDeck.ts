import { familyFor, filesOf } from '@dovrane/engines/fonts/catalogue.ts';
import { sceneImageRefs } from '@dovrane/engines/deck/draw/sceneImageRefs.ts';
import { mediaBytes } from '@dovrane/engines/deck/edit/media.ts';
import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { acceptAll } from '@dovrane/engines/deck/edit/review/acceptAll.ts';
import { snapshotNow } from '@dovrane/engines/deck/edit/snapshotNow.ts';
import { mediaTypeOf } from '@dovrane/engines/deck/mediaType.ts';
import type { DeckSnapshot } from '@dovrane/engines/deck/snapshot/deckSnapshot.ts';
import { picturesIn } from '@dovrane/engines/lessons/kinds/pictures.ts';
import { countedBlocks } from '@dovrane/engines/lessons/playing/lesson.ts';
import type { ArtifactExport } from '../area/artifactExport.ts';
import type { ArtifactFile } from '../artifacts/artifacts.ts';
import type { ZippedFile } from '../common/zipFile.ts';
import { fontFile, packPage, type PackageFormat } from '../courses/packPage.ts';
import { openStored } from './openStored.ts';

const isPlayed = (name: string) => /^(video|audio)\//.test(mediaTypeOf(name) ?? '');

const packaged = (format: PackageFormat, ending: string): ArtifactExport => ({
  kind: 'dvp',
  format,
  ending,
  type: 'application/zip',
  async write(files, read, { id, title, locale, client }) {
    // Films go out as they are stored.
    const deck = await openStored(files, (file) => (isPlayed(file.path) ? undefined : read(file)));
    if (!deck) return undefined;
    try {
      // Whoever learns sees neither tracked text nor what the speaker has written down.
      acceptAll(deck);
      const { slides, ...snapshot } = snapshotNow(deck);
      const played = { ...snapshot, slides: slides.map((slide) => ({ ...slide, notes: '' })) };
      const media = mediaOf(deck, played, files);
      const addresses = Object.fromEntries(media.map(({ of, file }) => [of, file.name]));
      const packed = {
        id,
        title,
        language: locale,
        data: { id: 'deck-data', content: { deck: played, files: addresses } },
        isScored: isScored(played),
        player: 'deck' as const,
        scripts: [FONTS],
        files: [await fontsOf(played, client), ...media.map(({ file }) => file)],
      };
      return await packPage(packed, format, client);
    } finally {
      deck.free();
    }
  },
});

/** Decks as they play, with their questions and rules. */
export const deckPackages: readonly ArtifactExport[] = [
  packaged('scorm2004', 'scorm2004.zip'),
  packaged('scorm12', 'scorm12.zip'),
  packaged('cmi5', 'cmi5.zip'),
  packaged('html_standalone', 'zip'),
];

function isScored({ slides, chapters, vars, events }: DeckSnapshot): boolean {
  const asked = slides.map(({ uid, blocks, scene }) => ({ uid, blocks, hidden: !!scene.hidden }));
  return countedBlocks({ slides: asked, chapters, vars, events }).length > 0;
}

/**
 * What slides show and play. From a folder on a disk a page cannot read the bytes of a picture, which it needs to draw it,
 * so each is a script that hands them over; films and sounds play from their files.
 */
function mediaOf(
  deck: OpenDeck,
  { slides }: DeckSnapshot,
  files: readonly ArtifactFile[],
): { of: string; file: ZippedFile }[] {
  const names = new Set(
    slides.flatMap(({ scene, blocks }) => [
      ...sceneImageRefs(scene),
      ...[...scene.shapes, ...(scene.backdrop ?? [])].flatMap(({ media }) => media?.file ?? []),
      ...blocks.flatMap((block) => picturesIn(block.kind, block)),
    ]),
  );
  return [...names].flatMap((of, at): { of: string; file: ZippedFile }[] => {
    const ending = /\.\w+$/.exec(of)?.[0] ?? '';
    const stored = files.find(({ path }) => path === of);
    if (isPlayed(of) && stored) {
      const { sha256, size } = stored;
      return [{ of, file: { name: `media/${at + 1}${ending}`, sha256, size } }];
    }
    const bytes = mediaBytes(deck, of);
    if (bytes.length === 0) return [];
    if (isPlayed(of)) return [{ of, file: { name: `media/${at + 1}${ending}`, bytes } }];
    return [{ of, file: { name: `media/${at + 1}.js`, bytes: handingOver({ [of]: bytes }) } }];
  });
}

/** A script that puts files where players look for what they cannot fetch. */
const handingOver = (files: Readonly<Record<string, Uint8Array>>, more = '') => {
  const packed = Object.entries(files).map(([name, bytes]) => [
    name,
    Buffer.from(bytes).toString('base64'),
  ]);
  const record = JSON.stringify(Object.fromEntries(packed));
  return Buffer.from(
    `globalThis.__DV_PACKAGE_FILES__=Object.assign(globalThis.__DV_PACKAGE_FILES__??{},${record});${more}`,
  );
};

const FONTS = 'player/fonts.js';

/** The font files in whose letters the deck is set, bold and slanted ones only where it has such. */
async function fontsOf({ fonts, slides }: DeckSnapshot, client: string): Promise<ZippedFile> {
  const said = JSON.stringify(slides);
  const isBold = /"b":1|"w":[6-9]00|"chart":/.test(said);
  const isSlanted = /"i":1/.test(said);
  const faces = [true, isBold, isSlanted, isBold && isSlanted];
  const wanted = new Set(
    ['', ...fonts].flatMap((name) => filesOf(familyFor(name)).filter((_, face) => faces[face])),
  );
  const files: Record<string, Uint8Array> = {};
  for (const file of wanted) files[`fonts/${file}`] = await fontFile(client, file);
  const named = `globalThis.__DV_FONT_FILES=${JSON.stringify([...wanted])};`;
  return { name: FONTS, bytes: handingOver(files, named) };
}
