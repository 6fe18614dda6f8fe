import type { PageDoc } from '@dovrane/engines/pages/pageDoc.ts';
import type { CommentAnchor } from '#lib/bridge/wire/anchors.ts';
import type { FrameElement, FrameMessage } from '#lib/bridge/wire/pageFrame.ts';
import {
  noPlaces,
  type AnchorPlace,
  type AnchorResolver,
  type Box,
} from '#lib/collab/anchorResolver.ts';
import { hearFrames, tellFrame } from '../frame/frameMessages.ts';
import {
  anchorKeyOf,
  anchorStateOf,
  pagePathOf,
  projectAnchorBox,
  type PageContext,
} from './anchorPlaces.ts';
import type { PagePick } from './captureAsks.svelte.ts';
import {
  anchorPathLabel,
  elementFilesOf,
  isPageAnchor,
  pageAnchorFromPick,
  pageAnchorLabel,
  type PageAnchor,
} from './pageAnchors.ts';
import type { PageCommentWords } from './pageCommentWords.ts';

interface Callbacks {
  /** Shows the comments beside the page, or makes room. */
  pane: (open: boolean) => void;
  words: () => PageCommentWords;
  /** Somebody begins to point at something. */
  picking: () => void;
}

/** As much of an element's text as its comment quotes. */
const LONGEST_QUOTE = 200;
/** Reading a large page takes so long that it waits for a pause in the typing. */
const LARGE = 200_000;
const PAUSE_MS = 1500;

/** By then a change has come into the frame. */
const SHOWN_MS = 2000;

const CORNER = { x: 0, y: 0 };

/** Keeps comments on what they are about, on a web page that is being changed. */
export class PageCommentsController {
  picking = $state(false);
  /** Before the source is there, a comment could only hold on to a place that soon is another one. */
  isReady = $state(false);
  #frame = $state.raw<HTMLIFrameElement>();
  #held = $state.raw<{ anchor: PageAnchor | null; leftOut: number }>();
  /** Where the frame has found what it was asked for, by locator. */
  #found = $state.raw<{ path: string; elements: Readonly<Record<string, FrameElement>> }>();
  #size = $state.raw({ width: 0, height: 0 });
  readonly #callbacks: Callbacks;
  #page: PageDoc | null = null;
  #source: typeof import('@dovrane/engines/pages/sourceAnchors.ts') | undefined;
  /** All anchors that somebody wanted to see, and where each is now; null for what is gone. */
  readonly #anchors = new Map<string, PageAnchor>();
  #locators = new Map<string, string | null>();
  #stopFollowing = () => {};
  #changedAt = 0;
  #question: string | undefined;
  #asksAgain = false;
  #reading: ReturnType<typeof setTimeout> | undefined;

  constructor(callbacks: Callbacks) {
    this.#callbacks = callbacks;
  }

  readonly #region: AnchorResolver['region'] = {
    pick: () => this.#startPicking(),
    clear: () => this.leave(),
    picking: () => this.picking,
    held: () => this.#held !== undefined,
  };

  readonly resolver: AnchorResolver = this.#openResolver();

  get frame(): HTMLIFrameElement | undefined {
    return this.#frame;
  }

  /** The box of what a comment is being written about. */
  get mark(): Box | null {
    const anchor = this.#held?.anchor;
    return anchor ? this.project(anchor) : null;
  }

  cancel(): void {
    this.picking = false;
  }

  leave(): void {
    this.picking = false;
    this.#held = undefined;
  }

  listen(): () => void {
    const stop = hearFrames(
      () => (this.#frame ? [this.#frame] : []),
      (message) => this.#hear(message),
    );
    return () => {
      stop();
      clearTimeout(this.#reading);
    };
  }

  /** The frame has another size. */
  relayout(): void {
    const { clientWidth = 0, clientHeight = 0 } = this.#frame ?? {};
    this.#size = { width: clientWidth, height: clientHeight };
    this.#ask();
  }

  /** The box of an anchor in the layer over the frame, which is as large as the frame. */
  project(anchor: CommentAnchor): Box | null {
    if (!isPageAnchor(anchor)) return null;
    return projectAnchorBox(this.#placeOf(anchor), CORNER, CORNER, this.#size);
  }

  picked({ elements, zone, path }: PagePick): void {
    const file = pagePathOf(path, this.#context) ?? '';
    const files = this.#page?.files().map((one) => one.path) ?? [];
    const [first, ...others] = elementFilesOf(elements, files, location.origin);
    const words = others.length === 0 ? first?.text?.replace(/\s+/g, ' ').trim() : '';
    const { anchor, leftOut } = pageAnchorFromPick({
      elements: first ? [first, ...others] : [],
      zone,
      pageWidth: this.#size.width,
      path: file,
      quote: words?.slice(0, LONGEST_QUOTE),
    });
    const source = anchor && first ? this.#sourceOf(first.file ?? file, first) : null;
    this.#held = { anchor: anchor && source ? { ...anchor, source } : anchor, leftOut };
    this.picking = false;
    this.#callbacks.pane(true);
  }

  shown(frame: HTMLIFrameElement): void {
    this.#frame = frame;
    this.relayout();
    this.#begin();
  }

  /** The page's source tells where an element has gone. Null when there is none to be had. */
  follow(page: PageDoc | null): void {
    this.#stopFollowing();
    this.#stopFollowing =
      page?.document.onChange(() => (this.#changedAt = Date.now())) ?? (() => {});
    this.#page = page;
    if (page) void this.#readSource();
    else this.isReady = true;
  }

  #sourceOf(file: string, element: FrameElement): PageAnchor['source'] | null {
    if (!this.#page || !this.#source) return null;
    const found = this.#source.elementSourceOf(this.#page, file, element);
    // The frame shows what stands in the file by now: then a script has written there.
    const isShown = Date.now() - this.#changedAt > SHOWN_MS;
    if (found || !isShown) return found;
    const { locator, tag } = element;
    return this.#source.elementSourceOf(this.#page, file, { locator, tag });
  }

  async #readSource(): Promise<void> {
    try {
      this.#source ??= await import('@dovrane/engines/pages/sourceAnchors.ts');
      this.#read();
    } catch (error) {
      console.warn('[page] comments stay where they were:', error);
    }
    this.isReady = true;
  }

  #openResolver(): AnchorResolver {
    const words = () => this.#callbacks.words();
    const region = () => (this.isReady ? this.#region : undefined);
    return {
      resolve: (anchor) =>
        isPageAnchor(anchor) ? this.#placeOf(anchor) : noPlaces.resolve(anchor),
      reveal: (anchor) => {
        const locator = isPageAnchor(anchor) ? this.#locatorOf(anchor) : null;
        if (locator !== null) tellFrame(this.#frame, { kind: 'dovrane-capture-reveal', locator });
      },
      quoteOf: (anchor) => pageAnchorLabel(anchor, words()),
      whereOf: (anchor) =>
        isPageAnchor(anchor) && anchor.path !== this.#context.entry
          ? anchorPathLabel(anchor, words())
          : undefined,
      words,
      fromSelection: () => this.#held?.anchor,
      describe: (anchor) => this.#held && pageAnchorLabel(anchor, words(), this.#held.leftOut),
      get region() {
        return region();
      },
    };
  }

  get #context(): Extract<PageContext, { kind: 'artifact' }> {
    return { kind: 'artifact', entry: this.#page?.meta.entry ?? 'index.html' };
  }

  #startPicking(): void {
    this.#held = undefined;
    this.picking = true;
    this.#callbacks.picking();
    // Elsewhere the comments lie over the page.
    if (matchMedia('(width < 64rem)').matches) this.#callbacks.pane(false);
  }

  #hear(message: FrameMessage): void {
    if (message.kind === 'dovrane-page-scrolled') this.#ask();
    if (message.kind === 'dovrane-page-changed') this.#begin();
    if (message.kind !== 'dovrane-capture-locate' || message.id !== this.#question) return;
    this.#found = message;
    this.#question = undefined;
    if (this.#asksAgain) this.#ask();
  }

  /** Another page, or another state of it: what was asked before counts no more. */
  #begin(): void {
    this.#question = undefined;
    clearTimeout(this.#reading);
    const isLarge = (this.#page?.text(this.#context.entry)?.length ?? 0) > LARGE;
    this.#reading = setTimeout(() => this.#read(), isLarge ? PAUSE_MS : 0);
  }

  #read(): void {
    this.#locators = new Map(
      [...this.#anchors].map(([key, anchor]) => [key, this.#findLocator(anchor)]),
    );
    this.#ask();
  }

  #ask(): void {
    this.#asksAgain = this.#question !== undefined;
    const locators = [...new Set(this.#locators.values())].filter((one) => one !== null);
    if (this.#asksAgain || !this.#frame || locators.length === 0) return;
    this.#question = crypto.randomUUID();
    tellFrame(this.#frame, { kind: 'dovrane-capture-locate', id: this.#question, locators });
  }

  #locatorOf(anchor: PageAnchor): string | null {
    const key = anchorKeyOf(anchor);
    const known = this.#locators.get(key);
    if (known !== undefined) return known;
    this.#anchors.set(key, anchor);
    const found = this.#findLocator(anchor);
    this.#locators.set(key, found);
    // Several are wanted at once.
    queueMicrotask(() => this.#ask());
    return found;
  }

  #findLocator({ source, elements }: PageAnchor): string | null {
    if (source && this.#page && this.#source) {
      return this.#source.locatorFromSource(this.#page, source);
    }
    return elements[0]?.locator ?? null;
  }

  #placeOf(anchor: PageAnchor): AnchorPlace {
    // Read first, so that whoever draws this hears of the next answer.
    const found = this.#found;
    const locator = this.#locatorOf(anchor);
    if (locator === null) return { orphan: true };
    if (!found) return noPlaces.resolve(anchor);
    const element = found.elements[locator];
    const report = { path: found.path, element };
    const place = anchorStateOf(anchor, report, this.#size, this.#context);
    // It stands in the source, so the page shows it soon, or a script has taken it away.
    return 'orphan' in place && anchor.source && this.#page ? noPlaces.resolve(anchor) : place;
  }
}
