import { rootedPage } from '@dovrane/engines/pages/rootAddresses.ts';
import type { FrameMessage, PageFilesChanged, StageMessage } from '#lib/bridge/wire/pageFrame.ts';
import { PAGE_FRAME_MESSAGES } from '#lib/bridge/wire/pageFrameKinds.ts';
import { elementAt, elementsIn, reportOf, reportTyped, scrollAt } from './elements.ts';
import { followSource, type FollowedSource } from './followSource.ts';
import { followLinks } from './links.ts';
import { loadAnew, standAsBefore } from './loadAnew.ts';
import { markedElements } from './marks.ts';
import { keepInMemory } from './memoryStore.ts';
import type { News, PageLeft } from './news.ts';
import { renewStyles } from './renewStyles.ts';
import { tellOutside } from './outside.ts';
import { openTyping } from './typing.ts';
import { readOwnFiles } from './ownFiles.ts';
import { goWithoutCalls } from './withoutCalls.ts';

/** Stands first in each web page that a frame shows, and speaks for it. */

const { root = '/', path = '/', file = '' } = document.currentScript?.dataset ?? {};
document.currentScript?.remove();
const tell = (message: FrameMessage) => parent.postMessage(message, '*');
goWithoutCalls();
keepInMemory();
standAsBefore();
followLinks(root, tell);
tellOutside(tell);
readOwnFiles(root);

// The page may say that its addresses begin elsewhere.
const address = location.origin + location.pathname;
const source = `${location.origin}/${file}`;

let followed: FollowedSource | undefined;
/** The text that this page was made of, when the first news say so. */
let known: string | undefined;
let hasNews = false;
const waiting: Record<string, string> = {};
const typed = new Set<Element>();

const typing = openTyping({
  path,
  tell,
  report: (element) => reportTyped(element, { source, root }),
  onLeft(element, isTyped) {
    if (isTyped) typed.add(element);
    void follow();
  },
});

addEventListener('message', ({ source: sender, data }: MessageEvent<Told>) => {
  // Only the outer page may speak to it, which passes on what ours say.
  if (sender !== parent || typeof data !== 'object' || data === null) return;
  switch (data.kind) {
    case PAGE_FRAME_MESSAGES.ask: {
      const { id, ask } = data;
      if (ask.kind === PAGE_FRAME_MESSAGES.element) {
        const element = elementAt(ask.x, ask.y);
        const report = element && reportOf(element, source);
        return tell({ kind: ask.kind, id, path, ...(report && { element: report }) });
      }
      const elements = elementsIn(ask.rect).map((element) => reportOf(element, source));
      return tell({ kind: ask.kind, id, path, elements });
    }
    case PAGE_FRAME_MESSAGES.locate: {
      const marked = markedElements();
      const elements = data.locators.flatMap((locator) => {
        const element = marked.get(locator);
        return element ? [[locator, reportOf(element, source)]] : [];
      });
      return tell({ kind: data.kind, id: data.id, path, elements: Object.fromEntries(elements) });
    }
    case PAGE_FRAME_MESSAGES.reveal: {
      const isCalm = matchMedia('(prefers-reduced-motion: reduce)').matches;
      const behavior = isCalm ? 'instant' : 'smooth';
      return markedElements().get(data.locator)?.scrollIntoView({ block: 'center', behavior });
    }
    case PAGE_FRAME_MESSAGES.picture: {
      const script = Object.assign(document.createElement('script'), {
        src: '/page-frame/picture.js',
      });
      Object.assign(script.dataset, { id: data.id, path });
      return document.documentElement.append(script);
    }
    case PAGE_FRAME_MESSAGES.scroll:
      return scrollAt(data.x, data.y, data.dx, data.dy);
    case PAGE_FRAME_MESSAGES.textEdit:
      return typing.set(data.on);
    case PAGE_FRAME_MESSAGES.textRefuse:
      return typing.refuse(data.locator);
    case PAGE_FRAME_MESSAGES.textFormat:
      return typing.format(data.command, data.address);
    case PAGE_FRAME_MESSAGES.filesChanged:
      if (!hasNews) known = data.known[file];
      hasNews = true;
      Object.assign(waiting, data.texts);
      return followSoon();
  }
});

let isDue = false;
/** What comes while a large page still follows is taken together. */
function followSoon(): void {
  if (isDue) return;
  isDue = true;
  setTimeout(() => {
    isDue = false;
    void follow();
  });
}

/** What has changed waits until the caret leaves the text. */
async function follow(): Promise<void> {
  if (Object.keys(waiting).length === 0) return;
  if (typing.isOpen()) return tell({ kind: PAGE_FRAME_MESSAGES.updateHeld });
  const news = { ...waiting };
  for (const name of Object.keys(news)) delete waiting[name];
  const { [file]: text, ...others } = news;
  const styles = Object.keys(others).filter((name) => /\.css$/i.test(name));
  const rest = Object.keys(others).filter((name) => !/\.(css|html?)$/i.test(name));
  if (rest.length > 0 || !renewStyles(root, styles)) return loadAnew();
  if (text !== undefined) {
    followed ??= await readSource();
    // Without a connection: the next news bring it again.
    if (!followed) return void (waiting[file] ??= text);
    for (const element of typed) followed.restore(element);
    typed.clear();
    if (!followed.take(rootedPage(text, root))) return loadAnew();
  }
  tell({ kind: PAGE_FRAME_MESSAGES.pageChanged });
}

/** The text that this page was made of. */
async function readSource(): Promise<FollowedSource | undefined> {
  const ask = async () => (await fetch(`${address}?source`)).text();
  const text = known ?? (await ask().catch(() => undefined));
  return text === undefined ? undefined : (followed ?? followSource(rootedPage(text, root)));
}

/** All but what the outer page says of the files otherwise. */
type Told = Exclude<StageMessage, PageFilesChanged> | News;

let isTold = false;
/** The page was scrolled, or things in it have moved. */
function moved(): void {
  if (isTold) return;
  isTold = true;
  requestAnimationFrame(() => {
    isTold = false;
    tell({ kind: PAGE_FRAME_MESSAGES.pageScrolled });
  });
}

addEventListener('scroll', moved, { capture: true, passive: true });
addEventListener('resize', moved);
addEventListener('DOMContentLoaded', () => {
  new ResizeObserver(moved).observe(document.body);
  tell({ kind: PAGE_FRAME_MESSAGES.pageChanged });
  requestAnimationFrame(() => requestAnimationFrame(shown));
});
// A frame that is hidden paints nothing.
addEventListener('load', () => setTimeout(shown, 100));

let isShown = false;
function shown(): void {
  if (!isShown) tell({ kind: PAGE_FRAME_MESSAGES.shown });
  isShown = true;
}

/** If it was led out of the frame, the outer page brings it back. */
addEventListener('pagehide', () => {
  const left: PageLeft = {
    kind: 'dovrane-frame-left',
    address: location.href,
    dx: scrollX,
    dy: scrollY,
  };
  if (isShown) parent.postMessage(left, '*');
});
