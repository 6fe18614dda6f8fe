import { stepOf } from '../surface/fieldSteps.ts';
import type { Steps } from '../view/editorKeys.ts';

/**
 * Back and forth in a title are steps of the lesson, as in its text. Browsers know the letters of one field only, and lose them
 * when others write there.
 */
export const lineSteps = (steps: () => Steps | undefined) => (area: HTMLElement) => {
  const onKey = (event: KeyboardEvent) => {
    const step = stepOf(event);
    const { target } = event;
    if (!step || !(target instanceof Element) || !target.matches('[data-words] > textarea')) return;
    event.preventDefault();
    steps()?.[step]();
  };
  area.addEventListener('keydown', onKey);
  return () => area.removeEventListener('keydown', onKey);
};
