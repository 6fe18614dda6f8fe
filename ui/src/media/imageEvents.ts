interface Handlers {
  load?: (image: HTMLImageElement) => void;
  error?: (image: HTMLImageElement) => void;
}

/** Tells how the loading of a picture ends, also when it ended before anybody listened. */
export function imageEvents({ load, error }: Handlers): (image: HTMLImageElement) => () => void {
  return (image) => {
    const listening = new AbortController();
    const { signal } = listening;
    image.addEventListener('load', () => load?.(image), { signal });
    image.addEventListener('error', () => error?.(image), { signal });
    if (image.complete) {
      queueMicrotask(() => {
        if (signal.aborted || !image.complete) return;
        (image.naturalWidth > 0 ? load : error)?.(image);
      });
    }
    return () => listening.abort();
  };
}
