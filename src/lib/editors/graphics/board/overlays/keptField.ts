interface Field {
  keep(): void;
  giveUp(): void;
  /** The key that ends writing and keeps what was written. */
  keepsOn(event: KeyboardEvent): boolean;
}

/**
 * A field that is there only while one writes in it. It takes the keyboard at once. What stands in it is kept when it
 * loses that, and given up by Escape; the field then goes, and loses it once more, which keeps nothing.
 */
export function keptField({ keep, giveUp, keepsOn }: Field) {
  return (element: HTMLInputElement | HTMLTextAreaElement) => {
    let isOver = false;
    const end = (how: () => void) => {
      if (isOver) return;
      isOver = true;
      how();
    };
    const blur = () => end(keep);
    const key = (event: KeyboardEvent) => {
      event.stopPropagation();
      if (event.isComposing) return;
      const isKept = keepsOn(event);
      if (!isKept && event.key !== 'Escape') return;
      event.preventDefault();
      // Whoever writes on a drawing goes on there.
      const home = element.closest<HTMLElement>('[tabindex]');
      end(isKept ? keep : giveUp);
      home?.focus({ preventScroll: true });
    };
    element.focus({ preventScroll: true });
    element.select();
    element.addEventListener('blur', blur);
    element.addEventListener('keydown', key as EventListener);
    return () => {
      isOver = true;
      element.removeEventListener('blur', blur);
      element.removeEventListener('keydown', key as EventListener);
    };
  };
}
