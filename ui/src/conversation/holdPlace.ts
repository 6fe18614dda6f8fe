interface Place {
  scroller: HTMLElement;
  /** What scrolls. */
  content: HTMLElement;
  /** The person reads further up, and does not follow the end. */
  isReading: () => boolean;
  /** The attribute that names lines: one that is drawn anew under its name is the same line. */
  lineName: string | undefined;
}

interface Line {
  element: Element;
  name: string | null;
  top: number;
}

/** So many places of the view are looked at for lines to hold on to. */
const LOOKS = 8;

/**
 * Keeps the lines in view where they are, whatever grows, shrinks or is drawn anew around them, and when a growing
 * composer takes room from the frame. Scroll anchoring does the most of it, in browsers that have it; it loses the
 * place when its own line is drawn anew, as steps are that fold into one block.
 */
export function holdPlace({ scroller, content, isReading, lineName }: Place): () => void {
  let lines: readonly Line[] = [];
  let offset = scroller.scrollTop;
  let length = content.offsetHeight;

  function look() {
    offset = scroller.scrollTop;
    length = content.offsetHeight;
    lines = offset === 0 ? [] : linesInView();
  }

  function linesInView(): Line[] {
    const { left, top, width, height } = scroller.getBoundingClientRect();
    const seen = new Set<Element>();
    for (let index = 0; index < LOOKS; index += 1) {
      const hit = document.elementFromPoint(left + width / 2, top + 1 + (height * index) / LOOKS);
      const element = (lineName && hit?.closest(`[${lineName}]`)) || hit;
      if (element && element !== content && content.contains(element)) seen.add(element);
    }
    return [...seen].flatMap((element) => {
      const line = {
        element,
        name: lineName ? element.getAttribute(lineName) : null,
        top: element.getBoundingClientRect().top,
      };
      // What begins further up and only holds other lines says nothing about those in view.
      return line.top >= top || hasWords(element) ? line : [];
    });
  }

  function drawnNow({ element, name }: Line): Element | null {
    if (element.isConnected || !name) return element.isConnected ? element : null;
    return content.querySelector(`[${lineName}="${CSS.escape(name)}"]`);
  }

  function hold() {
    if (isReading() && scroller.scrollTop !== 0) {
      for (const line of lines) {
        const now = drawnNow(line)?.getBoundingClientRect();
        if (!now || now.height === 0) continue;
        const moved = now.top - line.top;
        // Any change of the offset breaks off a scrolling under way.
        if (Math.abs(moved) >= 1) scroller.scrollTop += moved;
        break;
      }
    }
    look();
  }

  /** The event also comes when the place was held, here or by the browser, which may have held on to a wrong line. */
  function scrolled() {
    const isRedrawn = lines.some(({ element }) => !element.isConnected);
    const isHeldSoon = isRedrawn && content.offsetHeight !== length;
    if (scroller.scrollTop !== offset && !isHeldSoon) look();
  }

  const sizes = new ResizeObserver(hold);
  sizes.observe(scroller);
  sizes.observe(content);
  scroller.addEventListener('scroll', scrolled, { passive: true });
  return () => {
    sizes.disconnect();
    scroller.removeEventListener('scroll', scrolled);
  };
}

function hasWords({ childNodes }: Element): boolean {
  return [...childNodes].some((node) => node.nodeType === Node.TEXT_NODE && node.nodeValue?.trim());
}
