/**
 * Attaches to tools that stand in lines, in groups with a rule before each: only the first line can be reached, unless
 * the tools are `data-open`. Tells whether there are more. Rules stand between tools only, never at the end of a line.
 */
export function firstLine(onfold: (isFolded: boolean) => void) {
  return (tools: HTMLElement): (() => void) => {
    const items = () => [...tools.querySelectorAll<HTMLElement>(':scope > * > *')];

    function settle() {
      const all = items();
      for (const rule of all) if (isRule(rule)) rule.dataset['toolbarRule'] = '';
      const lines = linesOf(all);
      for (const [index, rule] of all.entries()) {
        if (!isRule(rule)) continue;
        const [before, after] = [lines[index - 1], lines[index + 1]];
        if (before !== after)
          rule.dataset['toolbarRule'] = lines[index] === before ? 'end' : 'start';
      }
      const isOpen = tools.hasAttribute('data-open');
      let end = 0;
      for (const [index, item] of all.entries()) {
        item.inert = !isOpen && lines[index] !== 0;
        if (lines[index] === 0) end = Math.max(end, item.offsetTop + item.offsetHeight);
      }
      const { paddingBottom } = getComputedStyle(tools);
      tools.style.maxHeight = isOpen ? '' : `${end + parseFloat(paddingBottom)}px`;
      onfold(lines.at(-1) !== 0);
    }

    const sizes = new ResizeObserver(settle);
    function watch() {
      sizes.disconnect();
      for (const element of [tools, ...items()]) sizes.observe(element);
    }
    const changes = new MutationObserver(() => {
      settle();
      watch();
    });
    changes.observe(tools, { subtree: true, childList: true, attributeFilter: ['data-open'] });
    settle();
    watch();

    return () => {
      sizes.disconnect();
      changes.disconnect();
    };
  };
}

const isRule = (item: HTMLElement) => item.dataset['toolbarRule'] !== undefined;

/** The line of each item, from 0. What stands in one line may be of different heights, around one middle. */
function linesOf(items: readonly HTMLElement[]): number[] {
  let line = 0;
  let bottom = 0;
  return items.map((item) => {
    const { offsetTop: top, offsetHeight: height } = item;
    if (bottom > 0 && top >= bottom) {
      line += 1;
      bottom = 0;
    }
    bottom = Math.max(bottom, top + height);
    return line;
  });
}
