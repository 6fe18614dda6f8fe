const BATCH = 16;
/** Whole lines of tiles, whether one, two or up to six stand side by side. */
const TILE_BATCH = 60;
/** So many rows are drawn in any case. */
export const SHORT = 48;
/** In pixels, for rows that have not been laid out yet. */
const ROW_HEIGHT = 56;

/**
 * Attaches to the element around rows, of which there may be thousands. The browser leaves out what is out of view, and
 * asks that anew of every part whenever the page scrolls; so the parts are batches of rows. They stand in a shadow tree:
 * for the page, and for whoever draws the rows, these stay siblings.
 */
export const batchRows = (rows: HTMLElement) => batch(rows, BATCH);

/** As `batchRows`, for tiles in the columns of a CSS grid. */
export const batchTiles = (tiles: HTMLElement) => batch(tiles, TILE_BATCH);

function batch(rows: HTMLElement, size: number): () => void {
  // What has just come is drawn here, until it gets its place before anything is painted.
  const arrivals = document.createElement('slot');
  const batches: HTMLElement[] = [];
  /** Of the batches, those that are drawn. */
  const drawn = new Set<HTMLElement>();

  function part() {
    const total = rows.childElementCount;
    const count = Math.ceil(total / size);
    for (const batch of batches.splice(count)) {
      batch.remove();
      drawn.delete(batch);
    }
    while (batches.length < count) {
      const batch = drawBatch(String(batches.length), watch);
      batches.push(batch);
      arrivals.before(batch);
    }
    for (const [index, { style }] of batches.entries()) {
      const held = Math.min(size, total - index * size);
      style.contentVisibility = total > SHORT ? 'auto' : '';
      style.containIntrinsicHeight = `auto ${held * ROW_HEIGHT}px`;
    }
    for (const [index, row] of [...rows.children].entries()) {
      const batch = String(Math.floor(index / size));
      if (row.slot !== batch) row.slot = batch;
    }
    for (const batch of total > SHORT ? drawn : batches) number(batch);
  }

  function watch(batch: HTMLElement, isDrawn: boolean) {
    if (isDrawn) drawn.add(batch);
    else drawn.delete(batch);
    if (isDrawn) number(batch);
  }

  /** Screen readers do not see the rows that are left out, and could not count them. */
  function number(batch: HTMLElement) {
    const total = String(rows.childElementCount);
    const start = batches.indexOf(batch) * size;
    for (let index = start; index < start + size; index += 1) {
      const row = rows.children[index];
      if (!row) return;
      row.ariaPosInSet = String(index + 1);
      row.ariaSetSize = total;
    }
  }

  const shadow = rows.shadowRoot ?? rows.attachShadow({ mode: 'open' });
  shadow.replaceChildren(arrivals);
  part();
  const changes = new MutationObserver(part);
  changes.observe(rows, { childList: true });
  return () => changes.disconnect();
}

function drawBatch(
  name: string,
  watch: (batch: HTMLElement, isDrawn: boolean) => void,
): HTMLElement {
  const batch = document.createElement('div');
  const slot = document.createElement('slot');
  slot.name = name;
  batch.append(slot);
  // The rows stand in a batch as the element around them says.
  batch.style.cssText =
    'display: inherit; flex-direction: inherit; gap: inherit; grid-column: 1 / -1; grid-template-columns: inherit';
  // The focus ring of a tile stands around it.
  batch.style.setProperty('overflow-clip-margin', '0.25rem');
  // The rows are told what the browser tells the batch; what they hear comes by here too.
  batch.addEventListener('contentvisibilityautostatechange', (event) => {
    const { type, target } = event;
    if (target !== batch || !(event instanceof ContentVisibilityAutoStateChangeEvent)) return;
    watch(batch, !event.skipped);
    const { skipped } = event;
    for (const row of slot.assignedElements()) {
      row.dispatchEvent(
        new ContentVisibilityAutoStateChangeEvent(type, { skipped, bubbles: true }),
      );
    }
  });
  return batch;
}
