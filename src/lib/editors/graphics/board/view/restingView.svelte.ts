import type { BoardState } from '../state/boardState.svelte.ts';

/** How much of the drawing beyond the view is drawn as well, in widths and heights of the view. */
const SPARE = 0.25;
/** How long the view has to stand still, in milliseconds. */
const REST = 120;

/**
 * A drawing of thousands of shapes is set anew only when the view has come to rest. Until then its picture moves and
 * grows with the view.
 */
export class RestingView {
  readonly #board: () => BoardState;
  /** The view that the drawing was set for. */
  #set = $state.raw({ pan: { x: 0, y: 0 }, zoom: 1 });

  constructor(board: () => BoardState) {
    this.#board = board;
    $effect(() => {
      const { pan, zoom } = board();
      const timer = setTimeout(() => (this.#set = { pan, zoom }), REST);
      return () => clearTimeout(timer);
    });
  }

  get #margin() {
    const { size } = this.#board();
    return { x: Math.round(size.w * SPARE), y: Math.round(size.h * SPARE) };
  }

  get layerStyle(): string {
    const { pan, zoom, size } = this.#board();
    const { x, y } = this.#margin;
    const grown = zoom / this.#set.zoom;
    const left = pan.x - (this.#set.pan.x + x) * grown;
    const top = pan.y - (this.#set.pan.y + y) * grown;
    return [
      `width: ${size.w + 2 * x}px`,
      `height: ${size.h + 2 * y}px`,
      `transform: translate(${left}px, ${top}px) scale(${grown})`,
    ].join('; ');
  }

  get worldTransform(): string {
    const { pan, zoom } = this.#set;
    const { x, y } = this.#margin;
    return `translate(${pan.x + x} ${pan.y + y}) scale(${zoom})`;
  }
}
