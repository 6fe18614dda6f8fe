/** Empty where the browser itself sizes a text area to its content. */
export interface Autosize {
  /** Measures anew, after the text was changed by other hands. */
  update?: () => void;
  destroy?: () => void;
}

/** Lets a text area grow and shrink with its text, never below the height at which it was drawn. */
export function autosize(area: HTMLTextAreaElement): Autosize {
  const drawn = area.offsetHeight;
  if (drawn > 0) area.style.minHeight = `${drawn}px`;
  if (CSS.supports('field-sizing', 'content')) {
    area.style.setProperty('field-sizing', 'content');
    return {};
  }

  let length = area.value.length;
  let frame = 0;

  function fit() {
    const borders = area.offsetHeight - area.clientHeight;
    area.style.height = `${area.scrollHeight + borders}px`;
  }

  function measure() {
    frame = 0;
    if (area.value.length < length) area.style.height = 'auto';
    length = area.value.length;
    fit();
  }

  function update() {
    frame ||= requestAnimationFrame(measure);
  }

  area.style.height = 'auto';
  fit();
  area.addEventListener('input', update);
  return {
    update,
    destroy() {
      cancelAnimationFrame(frame);
      area.removeEventListener('input', update);
    },
  };
}
