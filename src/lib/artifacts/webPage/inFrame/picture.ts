import { toCanvas } from 'html-to-image';
import type { FrameMessage } from '#lib/bridge/wire/pageFrame.ts';
import { PAGE_FRAME_MESSAGES } from '#lib/bridge/wire/pageFrameKinds.ts';

/** Fetched into a web page when somebody asks for a picture of it, and answers that one question. */

/** A browser draws no picture that is much longer. */
const LONGEST = 10_000;
/** Photographs take less as JPEG. */
const LARGEST_PNG = 4_000_000;
const PATIENCE_MS = 3000;

const { id = '', path = '/' } = document.currentScript?.dataset ?? {};
document.currentScript?.remove();

void answer();

async function answer(): Promise<void> {
  const picture = await takePicture().catch((failure: unknown) => {
    console.warn('No picture could be taken of the page:', failure);
    return undefined;
  });
  const message: FrameMessage = {
    kind: PAGE_FRAME_MESSAGES.picture,
    id,
    path,
    ...(picture !== undefined && { picture }),
  };
  parent.postMessage(message, '*');
}

async function takePicture(): Promise<string> {
  if (document.readyState !== 'complete') {
    const isWhole = new Promise((resolve) => addEventListener('load', resolve, { once: true }));
    await Promise.race([isWhole, pause(PATIENCE_MS)]);
  }
  const page = document.documentElement;
  // Its bar would take some of the page's width.
  page.style.scrollbarWidth = 'none';
  await readableStyles();
  await readToItsEnd();
  asPicture();
  const canvas = await toCanvas(page, {
    width: innerWidth,
    height: Math.max(lengthOfPage(), innerHeight),
    pixelRatio: 1,
  });
  const png = canvas.toDataURL('image/png');
  return png.length > LARGEST_PNG ? canvas.toDataURL('image/jpeg', 0.9) : png;
}

/** Without an origin, a page can only read the fonts that a style sheet names when it was asked for in that way. */
async function readableStyles(): Promise<void> {
  const links = document.querySelectorAll<HTMLLinkElement>(
    'link[rel~="stylesheet" i]:not([crossorigin])',
  );
  await Promise.all(
    [...links].map(async (link) => {
      const readable = link.cloneNode();
      if (!(readable instanceof HTMLLinkElement)) return;
      readable.crossOrigin = 'anonymous';
      const isLoaded = loaded(readable);
      link.after(readable);
      // Where a host lets nobody read them, the page keeps what it has.
      if (await isLoaded) link.remove();
      else readable.remove();
    }),
  );
}

/**
 * In the picture the page is an element as others are, without what browsers do for the first one: it holds the margins of
 * what stands in it, fills the window, and has the background of the body.
 */
function asPicture(): void {
  const { documentElement: page, body } = document;
  const look = getComputedStyle(page);
  const isClear = () => look.backgroundColor === 'rgba(0, 0, 0, 0)';
  if (isClear() && look.backgroundImage === 'none') {
    page.style.background = getComputedStyle(body).background;
    body.style.background = 'none';
  }
  if (isClear()) page.style.backgroundColor = 'white';
  if (look.display === 'block') page.style.display = 'flow-root';
  page.style.minHeight = `${innerHeight}px`;
}

/** What comes as somebody scrolls to it stands in the picture too. */
async function readToItsEnd(): Promise<void> {
  for (const image of document.images) image.loading = 'eager';
  for (let y = 0; y < lengthOfPage(); y += innerHeight) {
    scrollTo({ top: y, behavior: 'instant' });
    await Promise.race([painted(), pause(200)]);
  }
  scrollTo({ top: 0, behavior: 'instant' });
  const images = [...document.images].filter(({ complete }) => !complete);
  await Promise.race([
    Promise.all([document.fonts.ready, ...images.map(loaded)]),
    pause(PATIENCE_MS),
  ]);
  holdStill();
}

/** What moves would begin anew in the picture, often out of sight: it stands where it comes to rest, or is by now. */
function holdStill(): void {
  for (const animation of document.getAnimations()) {
    const { effect, playbackRate } = animation;
    const ends = playbackRate !== 0 && effect?.getComputedTiming().endTime !== Infinity;
    if (ends) animation.finish();
    // Nobody can write into what stands before or after an element, or is not shown.
    const isElement = effect instanceof KeyframeEffect && !effect.pseudoElement;
    if (isElement && effect.target?.checkVisibility()) animation.commitStyles();
  }
  const style = document.createElement('style');
  style.textContent =
    '*, ::before, ::after { animation: none !important; transition: none !important }';
  document.head.append(style);
}

function lengthOfPage(): number {
  const { scrollHeight } = document.scrollingElement ?? document.documentElement;
  return Math.min(scrollHeight, LONGEST);
}

/** By then the page has learnt what can be seen of it. */
async function painted(): Promise<void> {
  for (let frame = 0; frame < 3; frame += 1) await new Promise(requestAnimationFrame);
}

function pause(ms: number): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, ms));
}

function loaded(element: HTMLElement): Promise<boolean> {
  return new Promise((resolve) => {
    element.addEventListener('load', () => resolve(true), { once: true });
    element.addEventListener('error', () => resolve(false), { once: true });
    setTimeout(() => resolve(false), PATIENCE_MS);
  });
}
