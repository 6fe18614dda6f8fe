import { tick } from 'svelte';
import { allDrawn } from '../context/lateDrawing.ts';

declare global {
  /** Says that a picture can be taken. */
  var __FLOW_PREVIEW_READY: boolean | undefined;
}

const FONTS_MS = 5000;
const PICTURE_MS = 4000;
const LATE_MS = 10_000;

/** Answers once all that is in there can be seen. What never comes is not waited for, and holds up nobody for long. */
export async function whenPainted(root: HTMLElement): Promise<void> {
  await nextFrame();
  await nextFrame();
  try {
    hurryPictures(root);
    await within(FONTS_MS, root.ownerDocument.fonts.ready);
    await picturesIn(root);
  } catch (error) {
    console.warn('[preview]', error);
  }
  await within(LATE_MS, allDrawn());
  await tick();
  // Pictures are among what comes late.
  hurryPictures(root);
  await picturesIn(root);
  await nextFrame();
}

const nextFrame = () => new Promise(requestAnimationFrame);

const within = (milliseconds: number, work: Promise<unknown>) =>
  Promise.race([work, new Promise((resolve) => setTimeout(resolve, milliseconds))]);

function hurryPictures(root: HTMLElement): void {
  for (const image of root.querySelectorAll<HTMLImageElement>('img[loading="lazy"]'))
    image.loading = 'eager';
}

async function picturesIn(root: HTMLElement): Promise<void> {
  const drawn = [...root.querySelectorAll('img')].filter(
    ({ complete, naturalWidth }) => !complete || naturalWidth === 0,
  );
  const behind = [root, ...root.querySelectorAll('*')].flatMap(grounds);
  await Promise.all(
    [...drawn, ...behind].map((image) =>
      within(
        PICTURE_MS,
        // One that is broken is ready too.
        image.decode().catch(() => {}),
      ),
    ),
  );
}

/** The pictures behind covers and banners. */
const grounds = (element: Element): HTMLImageElement[] =>
  [...getComputedStyle(element).backgroundImage.matchAll(/url\("(.+?)"\)/g)].map(([, address]) =>
    Object.assign(new Image(), { src: address }),
  );
