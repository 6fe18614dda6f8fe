import type { Drawn } from '@dovrane/engines/graphics/draw/drawn.ts';
import type { DvgShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import { putDrawn } from './putDrawn.ts';

interface Shown {
  shape: DvgShape;
  /** Whatever else the look of this shape depends on. */
  besides: unknown;
  drawn: Drawn;
  element: Element;
}

/** The shapes of a drawing in the page, in their order. Shapes that did not change cost nothing. */
export class SceneLayer {
  #shown = new Map<string, Shown>();

  show(
    group: Element,
    shapes: readonly DvgShape[],
    draw: (shape: DvgShape) => Drawn,
    besides: (shape: DvgShape) => unknown = () => undefined,
  ): void {
    // First what is gone, so that whatever stays need not move.
    const ids = new Set(shapes.map(({ id }) => id));
    for (const [id, { element }] of this.#shown) if (!ids.has(id)) element.remove();
    const shown = new Map<string, Shown>();
    let next = group.firstChild;
    for (const shape of shapes) {
      const before = this.#shown.get(shape.id);
      const also = besides(shape);
      let now = before;
      if (before?.shape !== shape || before.besides !== also) {
        const drawn = draw(shape);
        now = { shape, besides: also, drawn, element: putDrawn(drawn, before) };
        if (before && before.element !== now.element) {
          if (next === before.element) next = before.element.nextSibling;
          before.element.remove();
        }
      }
      if (!now) continue;
      shown.set(shape.id, now);
      if (now.element === next) next = next.nextSibling;
      else group.insertBefore(now.element, next);
    }
    this.#shown = shown;
  }
}
