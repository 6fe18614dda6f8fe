interface Place {
  scroller: HTMLElement;
  /** What scrolls. */
  content: HTMLElement;
  /** The person reads further up, and does not follow the end. */
  isReading: () => boolean;
}

/**
 * Does what browsers with scroll anchoring do by themselves, in a scroller whose content hangs from its end: the lines in
 * view stay where they are when the text grows further down, and when a growing composer takes room from the frame.
 */
export function holdPlace({ scroller, content, isReading }: Place): () => void {
  let line: Element | undefined;
  let toEnd = 0;
  let height = scroller.clientHeight;
  const measure = () =>
    line ? content.getBoundingClientRect().bottom - line.getBoundingClientRect().top : 0;

  const sizes = new ResizeObserver(() => {
    const taller = scroller.clientHeight - height;
    const longer = line?.isConnected ? measure() - toEnd : 0;
    if (isReading()) scroller.scrollTop += taller - longer;

    const { left, top, width } = scroller.getBoundingClientRect();
    const first = document.elementFromPoint(left + width / 2, top + 1);
    if (first && first !== content && content.contains(first)) line = first;
    toEnd = measure();
    height = scroller.clientHeight;
  });
  sizes.observe(scroller);
  sizes.observe(content);
  return () => sizes.disconnect();
}
