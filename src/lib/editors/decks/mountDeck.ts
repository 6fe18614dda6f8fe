import type { mountSlidesCollab } from './editing/host/mountSlidesCollab.ts';

type Options = Parameters<typeof mountSlidesCollab>[1];

/** Brings the editor of a deck into an element, as an effect does; it may be left before it is there. */
export function mountDeck(
  area: HTMLElement,
  options: Options,
  onFailure: (message: string) => void,
): () => void {
  let close: (() => void) | undefined;
  let isLeft = false;
  const open = async () => {
    const { mountSlidesCollab } = await import('./editing/host/mountSlidesCollab.ts');
    if (isLeft) return;
    const mounted = await mountSlidesCollab(area, options);
    if (isLeft) mounted();
    else close = mounted;
  };
  open().catch((error: unknown) => {
    console.warn('[slides]', error);
    onFailure(error instanceof Error ? error.message : String(error));
  });
  return () => {
    isLeft = true;
    close?.();
  };
}
