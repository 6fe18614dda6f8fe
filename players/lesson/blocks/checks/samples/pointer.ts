import { cdp } from 'vitest/browser';

interface Point {
  x: number;
  y: number;
}

export const middleOf = (element: Element): Point => {
  const { left, top, width, height } = element.getBoundingClientRect();
  return { x: left + width / 2, y: top + height / 2 };
};

/** A mouse or a finger, as the browser itself meets them. */
export function pointer(kind: 'mouse' | 'finger') {
  const frame = window.frameElement?.getBoundingClientRect() ?? { left: 0, top: 0 };
  let last = { x: 0, y: 0 };
  const at = ({ x, y }: Point) => ({ x: frame.left + x, y: frame.top + y });

  async function tell(what: 'press' | 'move' | 'release', point: Point) {
    last = point;
    if (kind === 'finger') {
      const type = ({ press: 'touchStart', move: 'touchMove', release: 'touchEnd' } as const)[what];
      const touchPoints = what === 'release' ? [] : [at(point)];
      await cdp().send('Input.dispatchTouchEvent', { type, touchPoints });
    } else {
      const type = (
        { press: 'mousePressed', move: 'mouseMoved', release: 'mouseReleased' } as const
      )[what];
      const held = { button: 'left', buttons: 1, clickCount: 1 } as const;
      await cdp().send('Input.dispatchMouseEvent', { type, ...at(point), ...held });
    }
    await new Promise(requestAnimationFrame);
  }

  const hand = {
    press: (point: Point) => tell('press', point),
    move: (point: Point) => tell('move', point),
    release: () => tell('release', last),
    async drag(from: Element, to: Element) {
      const [start, end] = [middleOf(from), middleOf(to)];
      await hand.press(start);
      for (const share of [0.3, 0.7, 1])
        await hand.move({
          x: start.x + (end.x - start.x) * share,
          y: start.y + (end.y - start.y) * share,
        });
      await hand.release();
    },
    async tap(element: Element) {
      await hand.press(middleOf(element));
      await hand.release();
    },
  };
  return hand;
}
