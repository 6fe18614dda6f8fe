import { loadUsedFonts } from '@dovrane/engines/deck/draw/slideCanvasRenderer.ts';
import type { SlideScene } from '@dovrane/engines/deck/scene.ts';
import { otherFamiliesIn } from '@dovrane/engines/fonts/catalogue.ts';
import type { LayoutEngine } from '@dovrane/engines/text/layoutEngine.ts';

/** How many files each family brings; 0 once they are there. The first family always is. */
type Coming = Map<string, Promise<number> | 0>;

const coming = new WeakMap<LayoutEngine, Coming>();

/** Waits for letters that a slide needs and that were not there yet; tells how many files have come. */
export async function loadLetters(
  { shapes, backdrop = [] }: SlideScene,
  layout: LayoutEngine,
): Promise<number> {
  const known: Coming = coming.get(layout) ?? new Map([['', 0]]);
  coming.set(layout, known);
  const runs = [...backdrop, ...shapes].flatMap(({ paras = [] }) => paras.flat());
  const families = new Set(runs.flatMap(({ t, f = '' }) => [f, ...otherFamiliesIn(t)]));
  const counts = [...families].map((family) => known.get(family) ?? ask(family, layout, known));
  return (await Promise.all(counts)).reduce((sum, count) => sum + count, 0);
}

function ask(family: string, layout: LayoutEngine, known: Coming): Promise<number> {
  const files = loadUsedFonts({ usedFonts: () => JSON.stringify([family]) }, layout);
  known.set(family, files);
  return files.finally(() => known.set(family, 0));
}
