import type { PDFPageProxy } from 'pdfjs-dist';
import { pageLinks } from './pageLinks.ts';
import { openPdf, pdfjs, type PdfSource } from './pdfLibrary.ts';

/** In pixels of the page. */
export interface PageSize {
  width: number;
  height: number;
}

type Viewer = typeof import('pdfjs-dist/web/pdf_viewer.mjs');
type Opening = Awaited<ReturnType<typeof openPdf>>;
type PageView = InstanceType<Viewer['PDFPageView']>;

/** A document's points are 72 to the inch, a page's pixels 96. */
const PIXELS_PER_POINT = 96 / 72;

/** The pages of one PDF, each drawn when somebody is about to see it: as a picture, with its words and links. */
export class PdfPages {
  readonly #onPage: (index: number) => void;
  readonly #views = new Map<number, PageView>();
  #opening: Opening | undefined;
  #document: Awaited<Opening['promise']> | undefined;
  #viewer: Viewer | undefined;
  #destroyed = false;

  /** `onPage` is told where a link within the document leads. */
  constructor(onPage: (index: number) => void = () => {}) {
    this.#onPage = onPage;
  }

  async open(source: PdfSource, onProgress?: (share: number) => void): Promise<PageSize[]> {
    const opening = await openPdf(source);
    this.#opening = opening;
    if (this.#destroyed) return this.#end();
    opening.onProgress = ({ loaded, total }: { loaded: number; total: number }) => {
      if (total > 0) onProgress?.(loaded / total);
    };
    const [document, viewer] = await Promise.all([opening.promise, loadViewer()]);
    if (this.#destroyed) return this.#end();
    [this.#document, this.#viewer] = [document, viewer];
    const sizes: PageSize[] = [];
    for (let number = 1; number <= document.numPages; number += 1) {
      const { width, height } = (await document.getPage(number)).getViewport({
        scale: PIXELS_PER_POINT,
      });
      sizes.push({ width, height });
      if (this.#destroyed) return [];
    }
    return sizes;
  }

  #end(): [] {
    this.#opening?.destroy().catch(() => {});
    return [];
  }

  /** Draws a page into an element, as wide as said; what comes back takes it away again. */
  draw(index: number, container: HTMLDivElement, width: number): () => void {
    let cancelled = false;
    const drawPage = async () => {
      const page = await this.#document?.getPage(index + 1);
      if (page && !cancelled && !this.#destroyed) await this.#show(page, index, container, width);
    };
    // A page that cannot be drawn stays white.
    drawPage().catch(() => {});
    return () => {
      cancelled = true;
      this.#takeAway(index);
    };
  }

  async #show(page: PDFPageProxy, index: number, container: HTMLDivElement, width: number) {
    const [document, viewer] = [this.#document, this.#viewer];
    if (!document || !viewer) return;
    const scale = width / page.getViewport({ scale: PIXELS_PER_POINT }).width;
    const eventBus = new viewer.EventBus();
    const view = new viewer.PDFPageView({
      container,
      eventBus,
      id: index + 1,
      scale,
      defaultViewport: page.getViewport({ scale: scale * PIXELS_PER_POINT }),
      annotationMode: pdfjs.AnnotationMode.ENABLE,
      layerProperties: pageLinks(viewer, eventBus, document, this.#onPage),
    });
    view.setPdfPage(page);
    this.#views.set(index, view);
    await view.draw();
  }

  #takeAway(index: number): void {
    const view = this.#views.get(index);
    view?.destroy();
    view?.div.remove();
    this.#views.delete(index);
  }

  destroy(): void {
    this.#destroyed = true;
    for (const index of this.#views.keys()) this.#takeAway(index);
    this.#end();
    this.#document = undefined;
  }
}

let loading: Promise<Viewer> | undefined;

/** It looks for the library in a global, so it can only be fetched behind it. */
function loadViewer(): Promise<Viewer> {
  Object.assign(globalThis, { pdfjsLib: pdfjs });
  loading ??= import('pdfjs-dist/web/pdf_viewer.mjs').catch((error: unknown) => {
    loading = undefined;
    throw error;
  });
  return loading;
}
