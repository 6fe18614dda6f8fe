import type { Decoration } from '@dovrane/engines/document/canvas/paintDecorations.ts';
import type { Box } from '@dovrane/engines/document/pages/frames.ts';
import { LONG_PRESS_MS, LONG_PRESS_SLOP_PX } from '@dovrane/ui/lists/longPress.ts';
import { safeAddress } from '@dovrane/ui/links/safeAddress.ts';
import { isShortcutKey } from '#lib/core/keyboard.ts';
import type { WritingSurface } from './writingSurface.svelte.ts';

/** Presses that follow each other so soon choose more: a word, then the whole paragraph. */
const AGAIN_MS = 500;

interface Point {
  page: number;
  x: number;
  y: number;
}

/**
 * What a pointer does on a page. A mouse sets the caret and draws a selection. A finger scrolls: it sets the caret by a tap,
 * and held long it chooses a word, from which it goes on.
 */
export const pointing =
  (surface: WritingSurface, page: number, editable: boolean) =>
  (canvas: HTMLElement): (() => void) => {
    const { caret } = surface;
    const events = new AbortController();
    const { signal } = events;
    let presses = 0;
    let last = { time: -Infinity, x: 0, y: 0 };
    /** A finger that is held. */
    let hold: ReturnType<typeof setTimeout> | undefined;
    let wasHeld = false;

    const isNear = ({ clientX, clientY }: MouseEvent) =>
      Math.hypot(clientX - last.x, clientY - last.y) <= LONG_PRESS_SLOP_PX;

    function press(event: PointerEvent) {
      const { pointerType, timeStamp: time, clientX: x, clientY: y } = event;
      surface.writes = false;
      surface.isPressed = true;
      surface.held = undefined;
      if (pointerType !== 'mouse') {
        last = { time, x, y };
        wasHeld = false;
        hold = setTimeout(() => begin(event), LONG_PRESS_MS);
        return;
      }
      if (event.button === 2) return menu(event);
      if (event.button !== 0) return;
      // The focus stays in the field, or goes there.
      event.preventDefault();
      presses = time - last.time < AGAIN_MS && isNear(event) ? presses + 1 : 1;
      last = { time, x, y };
      const at = pointOf(surface, canvas, page, event);
      if (isShortcutKey(eventKeys(event)) && follow(surface, at)) return;
      if (put(at, event.shiftKey, presses)) draw(event);
      surface.focus();
    }

    /** What is chosen stays so when the press is on it. */
    function menu(event: PointerEvent) {
      const { page: on, x, y } = pointOf(surface, canvas, page, event);
      if (!isOn(caret.zones(on), x, y)) caret.pointAt(on, x, y);
      surface.offerMenu(event);
    }

    function put({ page: on, x, y }: Point, extend: boolean, times: number): boolean {
      if (editable && surface.zones.openAt(on, x, y)) return false;
      surface.zones.close();
      const note = editable ? caret.view.footnoteAt(on, x, y) : undefined;
      if (note !== undefined) {
        caret.openNote(note);
        return false;
      }
      if (caret.state.note) caret.closeNote();
      if (times === 1) return caret.pointAt(on, x, y, extend);
      return times === 2 ? caret.selectWordAt(on, x, y) : caret.selectTextAt(on, x, y);
    }

    function draw({ pointerId }: PointerEvent) {
      surface.isDrawing = true;
      canvas.setPointerCapture(pointerId);
    }

    function begin(event: PointerEvent) {
      stop();
      wasHeld = true;
      const { page: on, x, y } = pointOf(surface, canvas, page, event);
      if (caret.selectWordAt(on, x, y)) draw(event);
      surface.held = caret.state;
      surface.focus();
    }

    function stop() {
      clearTimeout(hold);
      hold = undefined;
    }

    function move(event: PointerEvent) {
      surface.writes = false;
      if (!isNear(event)) stop();
      if (!surface.isDrawing) return;
      surface.isPressed = false;
      const { page: on, x, y } = pointOf(surface, canvas, page, event);
      caret.dragTo(on, x, y);
    }

    function end() {
      stop();
      surface.isDrawing = false;
    }

    function tap(event: MouseEvent) {
      const isTouch = event instanceof PointerEvent && event.pointerType !== 'mouse';
      if (!isTouch || wasHeld) return;
      put(pointOf(surface, canvas, page, event), false, 1);
      // Brings up the keyboard, which only the tap itself may do.
      if (!caret.state.note) surface.focus();
    }

    canvas.addEventListener('pointerdown', press, { signal });
    canvas.addEventListener('pointermove', move, { signal });
    canvas.addEventListener('pointerup', end, { signal });
    canvas.addEventListener('pointercancel', end, { signal });
    canvas.addEventListener('click', tap, { signal });
    canvas.addEventListener(
      'contextmenu',
      (event) => {
        if (hold !== undefined || wasHeld) event.preventDefault();
      },
      { signal },
    );
    // Once a word is held, the finger no longer scrolls.
    canvas.addEventListener('touchmove', (event) => surface.isDrawing && event.preventDefault(), {
      signal,
      passive: false,
    });
    return () => {
      stop();
      events.abort();
    };
  };

const eventKeys = ({ ctrlKey, metaKey }: MouseEvent) => ({ key: '', ctrlKey, metaKey });

const isWithin = (box: Box, x: number, y: number) =>
  x >= box.x && x < box.x + box.w && y >= box.y && y < box.y + box.h;

const isOn = (marks: readonly Decoration[], x: number, y: number) =>
  marks.some(({ token, box }) => token === '--dv-surligne' && isWithin(box, x, y));

interface OnScreen {
  x: number;
  y: number;
}

/** The word under a point of the screen, as by a finger that is held there. */
export function chooseAt(surface: WritingSurface, host: HTMLElement, at: OnScreen): void {
  const point = pointIn(surface, host, at);
  if (!point) return;
  surface.caret.selectWordAt(point.page, point.x, point.y);
  surface.held = surface.caret.state;
  surface.focus();
}

/** The caret at a point of the screen, as by a mouse that is pressed there. */
export function pointAt(surface: WritingSurface, host: HTMLElement, at: OnScreen): void {
  const point = pointIn(surface, host, at);
  if (point) surface.caret.pointAt(point.page, point.x, point.y);
}

function pointIn(surface: WritingSurface, host: HTMLElement, { x, y }: OnScreen) {
  const sheet = host.querySelector('[data-sheet]');
  return sheet && pointOf(surface, sheet, 0, { clientX: x, clientY: y });
}

/** On the sheet under the pointer, also when it was pressed on another one. */
export function pointOf(
  { caret: { view } }: WritingSurface,
  canvas: Element,
  page: number,
  { clientX, clientY }: Pick<MouseEvent, 'clientX' | 'clientY'>,
): Point {
  const own = canvas.closest('[data-sheet]');
  const others = Array.from(own?.parentElement?.querySelectorAll('[data-sheet]') ?? []);
  const isUnder = (sheet: Element) => {
    const { top, bottom } = sheet.getBoundingClientRect();
    return clientY >= top && clientY < bottom;
  };
  const sheet = own && !isUnder(own) ? (others.find(isUnder) ?? own) : own;
  const on = sheet ? Number(sheet.getAttribute('data-sheet')) : page;
  const { left, top, width } = (sheet ?? canvas).getBoundingClientRect();
  const scale = view.pageWidthAt(on) / width;
  return { page: on, x: (clientX - left) * scale, y: (clientY - top) * scale };
}

/** Where a link leads, as in a text that one only reads. */
function follow({ caret }: WritingSurface, { page, x, y }: Point): boolean {
  const link = caret.view
    .linksOnPage(page)
    .find(({ boxes }) => boxes.some((box) => isWithin(box, x, y)));
  if (!link) return false;
  if (link.href.startsWith('#')) {
    const place = caret.crdt.bookmarkJson(link.href.slice(1));
    if (place) caret.select(JSON.parse(place).block, 0, 0);
    return true;
  }
  const address = safeAddress(link.href);
  if (address) window.open(address, '_blank', 'noreferrer');
  return true;
}
