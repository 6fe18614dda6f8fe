import type { Changes } from '../../../changes/changes.ts';
import { copyElement, copyTag } from '../../../office/copyElement.ts';
import { XmlElement } from '../../../office/xmlNodes.ts';
import type { SlideContext, Watch } from '../../read/context.ts';
import type { DeckFile, SlideOfDeck } from '../../read/deckFile.ts';
import { numberOf, partOf } from '../../read/names.ts';
import { sceneOf } from '../../read/readSlide.ts';
import { slideContext } from '../../read/slideContext.ts';
import type { SceneShape, SlideScene } from '../../scene.ts';
import { notesIn, notesOf, ROOT, stepsOf, type HeldDeck, type Now } from '../held/heldDeck.ts';
import { cellName, shapesIn, treeOf } from '../held/slideTrees.ts';
import { changeLooks } from '../looks/changeLooks.ts';
import { SLIDE_LOOKS } from '../looks/slideLooks.ts';
import { stepsIn, writeTimeline } from '../looks/timeline.ts';
import { blockTexts, blockTextSize, sayInShape } from './blockTexts.ts';
import { ensureLayout } from './layouts.ts';
import { runPlaces, type Letters, type RunPlace } from './runPlaces.ts';
import { readFragment } from './fragments.ts';
import { MADE, shapesNow } from './shapesNow.ts';
import { stepsNow } from './stepsNow.ts';

/** The property with the part of a slide's layout. */
export const LAYOUT = 'layout';

/** A slide as it is drawn, with the places of all that it shows. */
export interface SlideNow {
  scene: SlideScene;
  /** The node of each shape; the cells of a table have their own. */
  shapes: (string | undefined)[];
  runs: (RunPlace | undefined)[];
}

export type DeckNow = ReturnType<typeof deckNow>;

/** A deck as it is now. What nobody has touched is still told by the file. */
export function deckNow(
  deck: DeckFile,
  held: HeldDeck,
  changes: Changes<Now>,
  size: [number, number],
  nameOf: (kind: string) => string | undefined,
) {
  const { shape, firstOf } = shapesNow(changes, held);
  const asked = blockTexts({ changes, deck, held }, () => {
    const [isTrue, isFalse] = [nameOf('true'), nameOf('false')];
    return isTrue && isFalse ? [isTrue, isFalse] : undefined;
  });
  const first = numberOf(deck.presentation.get('firstSlideNum')) ?? 1;
  const files = new Map(deck.slides.map((slide) => [slide.key, slide]));
  const roots = new WeakMap<Now, XmlElement>();
  let order: readonly SlideOfDeck[] | undefined;
  changes.onChange((changed) => {
    if (changed.has(ROOT)) order = undefined;
  });

  /** In their order, without those that were taken away. */
  function slides(): readonly SlideOfDeck[] {
    if (order) return order;
    const kids = changes.kids(ROOT) ?? [...files.keys()].map((id) => ({ id, gone: false }));
    order = kids.flatMap(({ id, gone }) =>
      gone ? [] : [files.get(id) ?? { key: id, part: newPart(id) }],
    );
    // Links ask there which slide they lead to.
    deck.slides = [...order];
    return order;
  }

  /** Asked of every slide of a deck: their trees would take long. */
  const hiddenInFile = new Map<string, boolean>();
  function isHiddenInFile(key: string): boolean {
    const known = hiddenInFile.get(key);
    if (known !== undefined) return known;
    const bytes = deck.package.bytes(files.get(key)?.part ?? '');
    const [tag = ''] = /<[\w:]*sld\s[^>]*>/.exec(new TextDecoder().decode(bytes)) ?? [];
    const hidden = /\sshow=["'](0|false)["']/.test(tag);
    hiddenInFile.set(key, hidden);
    return hidden;
  }

  const setOf = (key: string) => changes.made(key)?.set ?? {};

  function layoutOf(key: string): string | undefined {
    const own = setOf(key)[LAYOUT];
    return typeof own === 'string' ? own : deck.related('slideLayout', files.get(key)?.part);
  }

  /** The nodes of a slide's own shapes. */
  function shapesOf(key: string): string[] {
    const now = changes.made(key);
    if (!now) return [...(held.tree(key)?.kids.get(key) ?? [])];
    return now.kids.flatMap(({ id, gone }) => (gone ? [] : [id]));
  }

  function fileRoot(key: string): XmlElement | undefined {
    const made = setOf(key)[MADE];
    return typeof made === 'string' ? readFragment(made) : held.tree(key)?.root;
  }

  /** The tree of a slide, for readers and for saving. */
  function root(key: string): XmlElement | undefined {
    const file = fileRoot(key);
    const now = changes.made(key);
    const listed = changes.made(stepsOf(key));
    const hasSteps = listed && (listed.kids.length > 0 || (file && stepsIn(file).length > 0));
    const steps = hasSteps ? listed : undefined;
    if (!file || (!now && !steps)) return file;
    const known = now && !steps ? roots.get(now) : undefined;
    if (known) return known;
    const slide = withShapes(
      file,
      shapesOf(key).flatMap((node) => shape(node)?.element ?? []),
    );
    changeLooks(slide, now?.set ?? {}, SLIDE_LOOKS);
    if (steps) writeTimeline(slide, stepsNow(slide, file, steps));
    if (now && !steps) roots.set(now, slide);
    return slide;
  }

  function contextOf(key: string, watch?: Watch): SlideContext | undefined {
    const slide = root(key);
    const at = slides().findIndex((one) => one.key === key);
    const part = slides()[at]?.part;
    if (!slide || part === undefined) return undefined;
    const layout = layoutOf(key);
    ensureLayout(deck, layout);
    return slideContext(deck, { part, root: slide, number: first + at, layout, watch });
  }

  function read(key: string): SlideNow | undefined {
    const slide = root(key);
    if (!slide) return undefined;
    const all = shapesOf(key).flatMap((node) => shape(node) ?? []);
    const nodes = joined(all.map((one) => one.nodes));
    const bodies = joined(all.map((one) => one.emptyBodies));
    const letters: Letters[] = [];
    const owners = new Map<SceneShape, string>();
    const context = contextOf(key, {
      letters: (run, piece, count) => void letters.push([run, piece, count]),
      emptyBody: (element) => bodies.get(element),
      shapes(element, drawn) {
        const own = nodes.get(element);
        for (const one of own ? drawn : []) {
          if (!own || owners.has(one)) continue;
          const row = own.table?.rows[one.cell?.row ?? -1];
          const column = own.table?.columns[one.cell?.column ?? -1];
          owners.set(one, row && column ? cellName(own.node, row, column) : own.node);
        }
      },
    });
    if (!context) return undefined;
    const scene = sceneOf(slide, context, size);
    const texts = asked.on(key);
    for (const one of texts.size > 0 ? scene.shapes : []) {
      const lines = texts.get(`${one.id}`);
      if (lines) sayInShape(one, lines, blockTextSize(size));
    }
    return {
      scene,
      shapes: scene.shapes.map((one) => owners.get(one)),
      runs: runPlaces(scene, letters, joined(all.map((one) => one.pieces))),
    };
  }

  return {
    slides,
    blockTexts: asked,
    indexOf: (key: string) => slides().findIndex((one) => one.key === key),
    isOfFile: (key: string) => files.has(key),
    /** Whether the slide differs from that of the file; its notes are told apart. */
    isChanged: (key: string) =>
      changes.made(key) !== undefined || changes.made(stepsOf(key)) !== undefined,
    isHidden(key: string): boolean {
      const own = setOf(key)['hidden'];
      return own === undefined ? isHiddenInFile(key) : own === true || own === '1';
    },
    layoutOf,
    setOf,
    shapesOf,
    shape,
    firstOf,
    contextOf,
    fileRoot,
    root,
    read,
    notes(key: string): string {
      const now = changes.made(notesOf(key));
      if (now) return now.text.map(({ insert }) => insert).join('');
      const part = files.get(key)?.part;
      return part === undefined ? '' : notesIn(deck, part);
    },
  };
}

/** The part that a slide gets that was made since. */
export const newPart = (key: string) => `ppt/slides/slide-${key.replace('~', '')}.xml`;

const joined = <Key, Found>(maps: readonly ReadonlyMap<Key, Found>[]): Map<Key, Found> =>
  new Map(maps.flatMap((one) => [...one]));

/** A copy of the slide with these shapes in the place of its own, which stay elements of theirs. */
function withShapes(file: XmlElement, shapes: readonly XmlElement[]): XmlElement {
  const tree = treeOf(file);
  const listed = new Set(shapesIn(tree));
  const copy = (element: XmlElement): XmlElement => {
    const now = copyTag(element);
    let isPlaced = element !== tree;
    const place = () => {
      if (!isPlaced) shapes.forEach((one) => now.adopt(one));
      isPlaced = true;
    };
    for (const child of element.children) {
      if (!(child instanceof XmlElement)) {
        now.adopt(child);
        continue;
      }
      // Room for further data stands behind the shapes.
      if (listed.has(child) || child.local === 'extLst') place();
      if (listed.has(child)) continue;
      const isAbove = child === tree || partOf(child, 'spTree') === tree;
      now.adopt(isAbove ? copy(child) : copyElement(child));
    }
    place();
    return now;
  };
  return copy(file);
}
