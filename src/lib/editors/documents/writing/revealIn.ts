import type { CaretController } from '@dovrane/engines/document/caret/caretController.ts';

/** Between the caret and the edges of what is in sight. */
const ROOM = 24;

/**
 * Where the caret stands: within the element that positions `field`, in its pixels. `reveal` scrolls `host` no further than
 * it must.
 */
export function revealIn(host: HTMLElement, caret: CaretController, field: HTMLElement) {
  const box = caret.caretBox();
  const sheet = box && host.querySelector(`[data-sheet="${box.page}"]`);
  const parent = field.offsetParent;
  if (!box || !sheet || !parent) return undefined;
  const on = sheet.getBoundingClientRect();
  const scale = on.width / caret.view.pageWidthAt(box.page);
  const [x, y, height] = [on.left + box.x * scale, on.top + box.y * scale, box.h * scale];
  const around = parent.getBoundingClientRect();
  const place = {
    left: x - around.left - parent.clientLeft + parent.scrollLeft,
    top: y - around.top - parent.clientTop + parent.scrollTop,
    height,
  };
  return {
    place,
    reveal() {
      const seen = host.getBoundingClientRect();
      const { offsetTop = 0, height: most = Infinity } = window.visualViewport ?? {};
      const bottom = Math.min(seen.bottom, offsetTop + most) - ROOM;
      const top = Math.max(seen.top, offsetTop) + ROOM;
      const down = Math.max(0, y + height - bottom) || Math.min(0, y - top);
      const right = Math.max(0, x + ROOM - seen.right) || Math.min(0, x - ROOM - seen.left);
      const table = host.querySelector(`[data-wide-table="${caret.state.block}"]`);
      if (table) table.scrollBy({ left: right });
      if (down !== 0 || right !== 0) host.scrollBy({ top: down, left: right });
    },
  };
}
