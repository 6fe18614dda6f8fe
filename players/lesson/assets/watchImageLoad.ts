import type { Attachment } from 'svelte/attachments';

type Told = (image: HTMLImageElement) => void;

/** Says whether a picture came, also when it had come before anybody listened. */
export const watchImageLoad =
  ({ load, error }: { load: Told; error: Told }): Attachment<HTMLImageElement> =>
  (image) => {
    const hasLoaded = () => load(image);
    const hasFailed = () => error(image);
    let isGone = false;
    image.addEventListener('load', hasLoaded);
    image.addEventListener('error', hasFailed);
    queueMicrotask(() => {
      if (isGone || !image.complete || !image.currentSrc) return;
      (image.naturalWidth > 0 ? load : error)(image);
    });
    return () => {
      isGone = true;
      image.removeEventListener('load', hasLoaded);
      image.removeEventListener('error', hasFailed);
    };
  };
