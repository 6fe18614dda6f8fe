import { rasterizeSvg } from '../pictures/rasterizeSvg.ts';
import type { PresentationEditor } from '../presentationEditor.ts';
import { iconFile } from './iconDrawing.ts';
import { loadIconSet, matchingIcons, type Icon, type IconSetId } from './iconSets.ts';

interface IconPaneState {
  query: string;
  /** "#" and six digits. */
  colour: string;
  lib: IconSetId;
  busy: boolean;
  /** Those of each set that the query finds; nothing while the set is on its way. */
  readonly filled: readonly Icon[] | undefined;
  readonly strokes: readonly Icon[] | undefined;
  /** The set could not be had. */
  failed: boolean;
}

const SIDE_IN_PIXELS = 256;
const INCH = 914_400;

/** The pane that offers icons; call it while a component begins. */
export function createIconPane({
  editor,
  open,
}: {
  editor(): PresentationEditor;
  open(): boolean;
}) {
  let sets = $state.raw<Partial<Record<IconSetId, readonly Icon[]>>>({});
  const found = (id: IconSetId) => sets[id] && matchingIcons(sets[id], pane.query);
  const filled = $derived.by(() => found('fa'));
  const strokes = $derived.by(() => found('lucide'));

  const pane: IconPaneState = $state({
    query: '',
    colour: '#111318',
    lib: 'fa',
    busy: false,
    get filled() {
      return filled;
    },
    get strokes() {
      return strokes;
    },
    failed: false,
  });

  async function load(id: IconSetId): Promise<void> {
    pane.failed = false;
    try {
      const icons = await loadIconSet(id);
      sets = { ...sets, [id]: icons };
    } catch (error) {
      console.warn('[icons]', error);
      pane.failed = true;
    }
  }

  // Each set is fetched when somebody first looks at it.
  $effect(() => {
    if (open()) void load(pane.lib);
  });

  async function insert(icon: Icon): Promise<void> {
    if (pane.busy) return;
    pane.busy = true;
    try {
      const drawn = await rasterizeSvg(iconFile(icon, pane.colour, SIDE_IN_PIXELS), SIDE_IN_PIXELS);
      if (!drawn) return;
      const file = new File([drawn.bytes], `icone-${icon.name}.png`, { type: 'image/png' });
      await editor().addImageFile(file, INCH, INCH);
    } finally {
      pane.busy = false;
    }
  }

  return Object.assign(pane, { insert });
}
