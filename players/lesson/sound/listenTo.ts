import { audioOfPage } from './audioOfPage.ts';

/** Who listens to what. An element gives its sound to one place only, for as long as it lives. */
const listening = new WeakMap<HTMLMediaElement, AnalyserNode>();

/** How many parts of a sound can be told apart, twice. */
const FINENESS = 128;

/** Tells how loud each part of a playing sound is. Nothing where it can be heard, but not looked into. */
export async function listenTo(element: HTMLMediaElement): Promise<AnalyserNode | undefined> {
  const context = audioOfPage();
  if (!context || !isOwnSound(element.currentSrc)) return listening.get(element);
  // It may sleep, and what is led through it then can't be heard.
  await context.resume();
  const known = listening.get(element);
  if (known) return known;
  try {
    const analyser = new AnalyserNode(context, { fftSize: FINENESS });
    context.createMediaElementSource(element).connect(analyser).connect(context.destination);
    listening.set(element, analyser);
    return analyser;
  } catch {
    // Somebody else listens to it; it goes on as it is.
    return undefined;
  }
}

/** Browsers silence sounds of others as soon as a page listens. In a page from a folder, each file beside it is one of these. */
export function isOwnSound(address: string, page = window.origin): boolean {
  const url = URL.parse(address);
  if (url?.protocol === 'blob:' || url?.protocol === 'data:') return true;
  return url !== null && /^https?:$/.test(url.protocol) && url.origin === page;
}
