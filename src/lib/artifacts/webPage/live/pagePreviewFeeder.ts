import type { PageDoc } from '@dovrane/engines/pages/pageDoc.ts';
import type { PageFilesChanged } from '#lib/bridge/wire/pageFrame.ts';

/** As much of a page document as its preview needs. */
export type PreviewedPage = Pick<PageDoc, 'meta' | 'text' | 'textPaths'> & {
  document: Pick<PageDoc['document'], 'onChange'>;
};

/** What is shown follows what is written, though not each letter by itself. */
const SETTLE_MS = 250;

/** Tells a frame what stands in the files of its page, before anybody has stored it. */
export class PagePreviewFeeder {
  readonly #origin: string;
  readonly #settleMs: number;
  #target: Pick<Window, 'postMessage'> | undefined;
  #page: PreviewedPage | null = null;
  /** As the frame knows them. */
  #sent: ReadonlyMap<string, string> = new Map();
  /** Somebody types in the page itself: the file in which, and whether the frame lacks everything. */
  #held: { file: string | null; owesAll: boolean } | undefined;
  #stop: (() => void) | undefined;
  #timer: ReturnType<typeof setTimeout> | undefined;

  constructor(origin: string, settleMs = SETTLE_MS) {
    this.#origin = origin;
    this.#settleMs = settleMs;
  }

  show(target: Pick<Window, 'postMessage'>): void {
    this.#target = target;
    this.#sendAll();
  }

  follow(page: PreviewedPage | null): void {
    if (page === this.#page) return;
    this.#stop?.();
    this.#page = page;
    this.#stop = page?.document.onChange(() => this.#settle());
    if (page) this.#sendAll();
  }

  /** Nothing is sent while somebody types in the page; then at least the file in which they did. */
  hold(isTyping: boolean, file: string | null): void {
    if (isTyping === (this.#held !== undefined)) return;
    if (isTyping) {
      this.#held = { file, owesAll: false };
      return;
    }
    const { file: touched = null, owesAll = false } = this.#held ?? {};
    this.#held = undefined;
    this.#post(owesAll, touched);
  }

  dispose(): void {
    clearTimeout(this.#timer);
    this.#stop?.();
    this.#page = null;
    this.#target = undefined;
  }

  #sendAll(): void {
    this.#sent = new Map();
    this.#post(true);
  }

  #settle(): void {
    clearTimeout(this.#timer);
    this.#timer = setTimeout(() => this.#post(false), this.#settleMs);
  }

  #post(full: boolean, touched: string | null = null): void {
    const page = this.#page;
    if (!this.#target || !page) return;
    if (this.#held) {
      this.#held.owesAll ||= full;
      return;
    }
    const all = new Map(page.textPaths().map((path) => [path, page.text(path) ?? '']));
    const isTouched = touched !== null && all.has(touched);
    const texts = [...all].filter(
      ([path, text]) => full || path === touched || this.#sent.get(path) !== text,
    );
    if (!full && texts.length === 0) return;
    this.#sent = all;
    const message: PageFilesChanged = {
      kind: 'dovrane-page-files-changed',
      entry: page.meta.entry,
      texts: Object.fromEntries(texts),
      full,
      ...(isTouched && { touched: [touched] }),
    };
    this.#target.postMessage(message, this.#origin);
  }
}
