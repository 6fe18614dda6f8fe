export type ScreenEdge = 'bottom' | 'left' | 'right';

interface Options {
  /** Where the panel goes; undefined while it cannot be dragged. */
  edge: () => ScreenEdge | undefined;
  /** Asks the owner to close. */
  close: () => void;
}

/** Marks what a panel at the bottom is dragged by; one at a side follows a finger anywhere on it. */
export const HANDLE = 'data-drawer-handle';

/** In pixels: less is a tap. */
const SLOP = 6;
/** The share of the panel after which it goes on by itself. */
const FAR = 0.35;
/** In pixels a millisecond: a flick. */
const FAST = 0.5;

const GONE = { bottom: '0 100%', left: '-100% 0', right: '100% 0' };

interface Drag {
  edge: ScreenEdge;
  x: number;
  y: number;
  /** How far towards the edge, how fast, and when that was. */
  distance: number;
  speed: number;
  at: number;
  moves: boolean;
}

/** Attaches to a panel at an edge of the screen: a finger pushes it off, or lets it spring back. */
export function dragAway({ edge: edgeNow, close }: Options) {
  return (panel: HTMLElement): (() => void) => {
    let drag: Drag | undefined;

    function begin(event: PointerEvent) {
      const edge = edgeNow();
      if (!edge || !event.isPrimary || event.button !== 0 || !canDrag(event, edge)) return;
      const { clientX: x, clientY: y, timeStamp: at } = event;
      drag = { edge, x, y, distance: 0, speed: 0, at, moves: false };
    }

    function move(event: PointerEvent) {
      if (!drag || !event.isPrimary) return;
      const { along, across } = offset(drag, event);
      if (!drag.moves && Math.max(Math.abs(along), across) < SLOP) return;
      if (!drag.moves && across > along) {
        drag = undefined;
        return;
      }
      if (!drag.moves) panel.setPointerCapture(event.pointerId);
      const distance = Math.max(0, along);
      const speed = (distance - drag.distance) / Math.max(1, event.timeStamp - drag.at);
      drag = { ...drag, distance, speed, at: event.timeStamp, moves: true };
      panel.style.transition = 'none';
      panel.style.translate = translation(drag.edge, distance);
    }

    function end(event: PointerEvent) {
      if (!drag || !event.isPrimary) return;
      const { edge, distance, speed, moves } = drag;
      drag = undefined;
      if (!moves) return;
      const length = edge === 'bottom' ? panel.offsetHeight : panel.offsetWidth;
      const leaves = event.type === 'pointerup' && (distance > length * FAR || speed > FAST);
      panel.style.transition = '';
      if (leaves) void goAway(edge);
      else panel.style.translate = '';
    }

    async function goAway(edge: ScreenEdge) {
      panel.style.translate = GONE[edge];
      await Promise.allSettled(panel.getAnimations().map(({ finished }) => finished));
      close();
      // Kept open by its owner, the panel comes back.
      panel.style.translate = '';
    }

    const events = new AbortController();
    const listen = { signal: events.signal };
    panel.addEventListener('pointerdown', begin, listen);
    panel.addEventListener('pointermove', move, listen);
    panel.addEventListener('pointerup', end, listen);
    panel.addEventListener('pointercancel', end, listen);
    return () => events.abort();
  };
}

function canDrag({ target, pointerType }: PointerEvent, edge: ScreenEdge): boolean {
  if (!(target instanceof Element)) return false;
  if (edge === 'bottom') return target.closest(`[${HANDLE}]`) !== null;
  return pointerType === 'touch' && !target.closest('input, textarea, [contenteditable]');
}

function offset({ edge, x, y }: Drag, { clientX, clientY }: PointerEvent) {
  const right = clientX - x;
  const down = clientY - y;
  if (edge === 'bottom') return { along: down, across: Math.abs(right) };
  return { along: edge === 'left' ? -right : right, across: Math.abs(down) };
}

function translation(edge: ScreenEdge, distance: number): string {
  if (edge === 'bottom') return `0 ${distance}px`;
  return `${edge === 'left' ? -distance : distance}px 0`;
}
