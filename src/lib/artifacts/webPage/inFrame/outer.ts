import type { PageFilesChanged } from '#lib/bridge/wire/pageFrame.ts';
import { holdInFrame, isTouched } from './ledAway.ts';
import type { News, PageLeft } from './news.ts';
import { PAGE_FRAME_MESSAGES } from '#lib/bridge/wire/pageFrameKinds.ts';

/**
 * The outer page of a frame. It has the origin of the application and the session, and the web page in it has neither:
 * what one says to the other goes through here.
 */

const KINDS = new Set<unknown>(Object.values(PAGE_FRAME_MESSAGES));
const token = document.body.dataset['token'] ?? '';
const frame = document.querySelector('iframe');
const inner = frame?.contentWindow;
const held =
  frame &&
  holdInFrame({
    frame,
    folder: `${location.origin}/page-frame/${token}/`,
    tellStage: (message) => parent.postMessage(message, location.origin),
    tellPage: (message) => tell(message),
  });

/** Not stored by the service yet, by path. */
const waiting = new Map<string, string>();
const touched = new Set<string>();
let isSending = false;
let failures = 0;

addEventListener('message', ({ source, origin, data }: MessageEvent<unknown>) => {
  const kind = kindOf(data);
  // A window that is gone has no name any more.
  if (isLeft(data) && origin === 'null' && (source === inner || source === null)) {
    held?.leave(data);
  } else if (source === inner && origin === 'null') {
    if (kind === 'dovrane-frame-gone') return void renew();
    // Whoever has not touched the page did not ask to be led anywhere.
    if (kind === PAGE_FRAME_MESSAGES.leads && !isTouched()) return;
    if (kind === PAGE_FRAME_MESSAGES.shown) {
      document.body.dataset['frameShown'] = '';
      held?.show();
    }
    if (KINDS.has(kind)) parent.postMessage(data, location.origin);
  } else if (source === parent && origin === location.origin && parent !== window) {
    if (isNews(data)) take(data);
    else if (KINDS.has(kind)) tell(data);
  }
});

function kindOf(data: unknown): unknown {
  return typeof data === 'object' && data !== null && 'kind' in data ? data.kind : undefined;
}

/** It comes from a page of ours. */
const isNews = (data: unknown): data is PageFilesChanged =>
  kindOf(data) === PAGE_FRAME_MESSAGES.filesChanged;

const isLeft = (data: unknown): data is PageLeft => kindOf(data) === 'dovrane-frame-left';

/** The page has no origin that could be named. */
const tell = (data: unknown) => inner?.postMessage(data, '*');

function take(news: PageFilesChanged): void {
  for (const [path, text] of Object.entries(news.texts)) waiting.set(path, text);
  for (const path of news.touched ?? []) touched.add(path);
  void send();
}

/** The service lays the texts over the stored files, and then the page follows: so both find what they name. */
async function send(): Promise<void> {
  if (isSending || waiting.size === 0) return;
  isSending = true;
  const texts = Object.fromEntries(waiting);
  waiting.clear();
  const answer = await fetch(`/v1/page-frames/${token}`, {
    method: 'PUT',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ texts }),
  }).catch(() => undefined);
  isSending = false;
  if (answer?.status === 404) return renew();
  if (answer?.ok) {
    failures = 0;
    const { changed }: { changed: string[] } = await answer.json();
    follow(texts, changed);
    return send();
  }
  // Without a connection, the page itself can follow nevertheless.
  follow(texts, Object.keys(texts).filter(isHtml));
  for (const [path, text] of Object.entries(texts)) {
    if (!waiting.has(path)) waiting.set(path, text);
  }
  failures += 1;
  setTimeout(() => void send(), Math.min(1000 * 2 ** failures, 30_000));
}

function follow(texts: Record<string, string>, changed: readonly string[]): void {
  const paths = new Set([...changed, ...touched]);
  touched.clear();
  const [news, others] = [true, false].map((isNew) =>
    Object.entries(texts).filter(([path]) => paths.has(path) === isNew),
  );
  const message: News = {
    kind: PAGE_FRAME_MESSAGES.filesChanged,
    texts: Object.fromEntries(news ?? []),
    known: Object.fromEntries((others ?? []).filter(([path]) => isHtml(path))),
  };
  tell(message);
}

const isHtml = (path: string) => /\.html?$/i.test(path);

/** A page that is gone again at once is not asked for without a pause. */
function renew(): void {
  setTimeout(() => location.reload(), performance.now() < 2000 ? 2000 : 0);
}
