import { sceneImageRefs } from '@dovrane/engines/deck/draw/sceneImageRefs.ts';
import {
  pasteShapesOf,
  pasteSlideOf,
  shapesAsDeck,
  slideAsDeck,
} from '@dovrane/engines/deck/edit/across/betweenDecks.ts';
import { openOther } from '@dovrane/engines/deck/edit/importSlides.ts';
import { mediaBytes } from '@dovrane/engines/deck/edit/media.ts';
import { blocksNow } from '@dovrane/engines/deck/edit/now/learningNow.ts';
import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { slideKeys } from '@dovrane/engines/deck/edit/reading.ts';
import { forAudience } from '@dovrane/engines/deck/edit/save/storeDeck.ts';
import { isOutside } from '@dovrane/engines/deck/read/references.ts';
import { mediaTypeOf } from '@dovrane/engines/deck/mediaType.ts';
import { picturesIn } from '@dovrane/engines/lessons/kinds/pictures.ts';
import { fetchMedia } from '../canvas/fetchMedia.ts';
import type { MediaKind } from '../editorOptions.ts';
import type { PresentationEditor } from '../presentationEditor.ts';
import { select } from './shapes.ts';

const MEGABYTE = 1024 * 1024;
/** More would hold up whoever copies, and every program that looks at the clipboard. */
const MOST = 20 * MEGABYTE;

/** Something that was copied, as another deck can take it. */
export interface Carried {
  marker: string;
  /** The artefact that it comes from: films are fetched from there. */
  home: string;
  isSlide: boolean;
  /** A deck of one slide. */
  deck: Uint8Array;
}

/** What was copied last, for other decks. Nothing when it is too large, which the person is told. */
export function carry(editor: PresentationEditor): Omit<Carried, 'marker'> | undefined {
  const { core, clipboard, slides, options, pictures } = editor;
  const slide = slides.keys.indexOf(clipboard.slide);
  const scene = slides.of(slide);
  const shapes = clipboard.isSlide ? [...scene.shapes.keys()] : clipboard.shapesIn(editor);
  const copied = shapes.flatMap((shape) => scene.shapes[shape] ?? []);
  const beside = (name: string) => {
    const bytes = mediaBytes(core, name);
    return bytes.length > 0 ? bytes : (pictures.fileOf(name) ?? standIn(name));
  };
  const names = [
    ...sceneImageRefs(clipboard.isSlide ? scene : { shapes: copied }),
    ...copied.flatMap(({ media }) => media?.file ?? []),
    ...blocksNow(core)
      .filter(({ link }) => copied.some(({ id }) => link === `${clipboard.slide}/${id}`))
      .flatMap((block) => picturesIn(block['kind'], block)),
  ];
  const size = names.reduce((sum, name) => sum + beside(name).length, 0);
  const deck = size > MOST ? undefined : deckOf(editor, shapes, beside);
  if (deck && deck.length <= MOST) {
    return { home: options.home ?? '', isSlide: clipboard.isSlide, deck };
  }
  options.onWordsOnly?.(MOST);
  return undefined;
}

/** As others see it, who know no tracked text. */
function deckOf(
  { core, clipboard, tracked }: PresentationEditor,
  shapes: readonly number[],
  beside: (name: string) => Uint8Array,
): Uint8Array {
  const { isSlide, slide: key } = clipboard;
  const nodes = core.lastRead(key)?.shapes;
  const accepted = tracked.isEmpty ? undefined : forAudience(core);
  try {
    // A slide that is to go as a whole is still there for whoever copies it.
    const seen = accepted && slideKeys(accepted).includes(key) ? accepted : core;
    if (isSlide) return slideAsDeck(seen, key, beside);
    const left = seen.refresh(key)?.shapes ?? [];
    const chosen = shapes.map((shape) => left.indexOf(nodes?.[shape])).filter((at) => at >= 0);
    return shapesAsDeck(seen, slideKeys(seen).indexOf(key), chosen, beside);
  } finally {
    accepted?.free();
  }
}

/** A film is not at hand when it is copied. Its name lies in its place until it is pasted. */
const standIn = (name: string) => new TextEncoder().encode(name);

const LONGEST_NAME = 200;
function nameIn(file: Uint8Array): string | undefined {
  const name = file.length > LONGEST_NAME ? '' : new TextDecoder().decode(file);
  return isOutside(name) && /^[\w/-]+\.\w+$/.test(name) ? name : undefined;
}

/** Puts it onto the slide in sight, or behind it, in one step. */
export async function pasteCarried(editor: PresentationEditor, carried: Carried): Promise<void> {
  const { options, clipboard } = editor;
  const key = editor.slideUid();
  const from = openOther(carried.deck);
  if (!from) return options.onPasteFailed?.();
  try {
    const files = await placeFiles(editor, from, carried.home);
    if (editor.isDestroyed) return;
    if (!files) return options.onPasteFailed?.();
    if (carried.isSlide) {
      const made = editor.edit((core) => pasteSlideOf(from, core, key, files));
      if (made) editor.goto(editor.slideIndexOfUid(made));
      if (made) clipboard.copySlide(made, carried.marker);
      return;
    }
    const shapes = editor.edit((core) => pasteShapesOf(from, core, key, files));
    // Whoever has gone on to another slide stays there.
    if (shapes.length > 0 && editor.slideUid() === key) {
      select(editor, shapes);
      // From now on they are copied as any others of this deck.
      clipboard.take(editor, shapes, carried.marker);
    }
  } finally {
    from.free();
  }
}

/** Where pictures and films lie beside this deck from now on, by their parts; nothing when one could not be had. */
async function placeFiles(
  editor: PresentationEditor,
  { deck }: OpenDeck,
  home: string,
): Promise<Map<string, string> | undefined> {
  const { options, pictures } = editor;
  const files = new Map<string, string>();
  const [slide] = deck.slides;
  for (const { type, target, external } of deck.package.relationships(slide?.part)) {
    const kind = KINDS[type];
    const held = kind && !external && !files.has(target) ? deck.package.bytes(target) : undefined;
    if (!held || !kind) continue;
    const away = nameIn(held);
    const bytes = away ? await fetchMedia(away, (name) => options.mediaOf?.(home, name)) : held;
    if (!bytes) return undefined;
    const mime = mediaTypeOf(target) ?? '';
    const isFilm = kind !== 'image';
    const file = new File([new Uint8Array(bytes)], target.split('/').at(-1) ?? '', { type: mime });
    const kept = await options.uploadMedia?.(
      file,
      isFilm && mime.startsWith('audio') ? 'audio' : kind,
    );
    if (kept?.ok) {
      files.set(target, kept.name);
      if (!isFilm) pictures.know(kept.name, bytes);
    } else if (away) deck.package.put(target, bytes);
  }
  return files;
}

/** Of the files that a slide names. */
const KINDS: Readonly<Record<string, 'image' | MediaKind>> = {
  image: 'image',
  video: 'video',
  audio: 'audio',
  media: 'video',
};
