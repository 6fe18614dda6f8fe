import type { CaretController } from '@dovrane/engines/document/caret/caretController.ts';
import { CodePoints } from '@dovrane/engines/text/codePoints.ts';
import type { FindPlace } from '@dovrane/engines/document/find/collectFindHits.ts';
import { tick } from 'svelte';
import type { WritingSurface } from './writingSurface.svelte.ts';

/** Brings what was found into sight, also where the caret of the text does not go. `bar` keeps the focus. */
export async function revealHit({ caret, zones }: WritingSurface, bar: HTMLElement) {
  const { found, current } = caret.findState;
  const hit = found[current];
  const focused = document.activeElement;
  if (hit?.place.kind === 'zone') {
    const points = new CodePoints(hit.text);
    zones.open(hit.place.page, hit.place.isFooter);
    zones.move(points.toUnits(hit.from), points.toUnits(hit.to));
  } else if (hit) zones.close();
  // What was chosen there has been replaced.
  else if (zones.edit) zones.move(zones.edit.caret);
  await tick();
  if (focused instanceof HTMLElement && bar.contains(focused)) {
    focused.focus({ preventScroll: true });
  }
  if (!hit || hit.place.kind === 'body' || hit.place.kind === 'cell') return;
  bar.parentElement
    ?.querySelector(`[data-sheet="${caret.state.page}"]`)
    ?.scrollIntoView({ block: isInUpperHalf(caret, hit.place) ? 'start' : 'end' });
}

/** Notes stand at the end of a page. */
function isInUpperHalf({ view }: CaretController, place: FindPlace): boolean {
  if (place.kind === 'zone') return !place.isFooter;
  const origin = place.kind === 'shape' ? view.blockOrigin(place.block) : undefined;
  return origin !== undefined && origin.y < view.pageHeightAt(origin.page) / 2;
}
