import { probeTokenColour } from '@dovrane/engines/document/canvas/probeTokenColour.ts';
import { loadDocumentEngines } from '@dovrane/engines/document/loadDocumentEngines.ts';
import { HeaderFooterPainter } from '@dovrane/engines/document/pages/headerFooterPainter.ts';
import { PageRenderer } from '@dovrane/engines/document/pages/pageRenderer.ts';
import { decodeDocumentImages } from '@dovrane/engines/document/pictures/decodeDocumentImages.ts';
import { planDocumentImages } from '@dovrane/engines/document/pictures/planDocumentImages.ts';
import { readOnlyReason, type ReadOnlyReason } from '@dovrane/engines/document/readOnlyReason.ts';
import type { SectionRecord } from '@dovrane/engines/document/records.ts';
import { createFontLoader, type FontFaceName } from '@dovrane/engines/fonts/fontLoader.ts';
import { checkDocxArchive } from '@dovrane/engines/office/archiveGuard.ts';

export interface OpenWord {
  renderer: PageRenderer;
  /** Lays out what is printed while `renderer` sets the text in the width of a screen. */
  paper: PageRenderer;
  /** Those that are decoded, by the names of their parts. */
  pictures: ReadonlyMap<string, ImageBitmap>;
  /** Not asked for again: the others show their frames. */
  missing: ReadonlySet<string>;
  /** Fetches the letters that the text has come to need, and those to write on in; tells how many fonts have come. */
  loadFonts(...next: readonly FontFaceName[]): Promise<number>;
  /** Shows those that have come into the text since. */
  loadPictures(): Promise<void>;
}

/** A Word file, or a package of our own. */
export type DocumentFormat = 'docx' | 'dvo';

interface Told {
  /** Sets the text in this width, in place of its sheets. */
  screenWidth: number | undefined;
  /** Stands in form fields that nobody has filled in; nothing for those who cannot do so. */
  emptyField: string;
  onReadOnly: (reason: ReadOnlyReason | null) => void;
  /** There is something new to see: the first pages, all of them, other letters, a picture. */
  onShown: (open: OpenWord, whole: boolean) => void;
  onFailed: (error: unknown) => void;
}

/** A text is shown in other letters before it is kept from those who wait for it. */
const LONGEST_WAIT_MS = 2500;
/** Pictures that are ready soon after each other are shown together. */
const TOGETHER_MS = 100;

/** Opens a document for as long as somebody reads it; answers how to close it. */
export function openWord(bytes: Uint8Array, format: DocumentFormat, told: Told): () => void {
  let left = false;
  const closing: (() => void)[] = [];
  const open = async () => {
    const check = checkDocxArchive(bytes);
    if (!check.ok) throw new Error(`archive refused: ${check.reason}`);
    const { CrdtEditor, LayoutEngine, Paginator } = await loadDocumentEngines();
    if (left) return;
    told.onReadOnly(format === 'docx' ? readOnlyReason(bytes) : null);
    const document =
      format === 'docx'
        ? CrdtEditor.fromDocx(bytes)
        : await import('./openOwnPackage.ts').then((own) => own.openOwnPackage(bytes));
    // Reading a long text and looking for its letters are two tasks, so that a key is answered in between.
    await wait(0);
    if (left) return document.free();
    document.setDefaultPlaceholder(told.emptyField);
    const engine = new LayoutEngine();
    closing.push(() => {
      document.free();
      engine.free();
    });

    globalThis.__DV_FONT_BASE ??= '/slides';
    const fonts = createFontLoader(LayoutEngine, { named: true });
    const loadFonts = (...next: readonly FontFaceName[]) =>
      fonts.loadFaces(engine, [...document.usedFaces(), ...next]);
    const loading = loadFonts();
    const inTime = await Promise.race([loading, wait(LONGEST_WAIT_MS)]);
    if (!inTime) {
      const others = fonts.loadFallbackFont(engine);
      await Promise.race([others, loading.then((count) => count || others)]);
    }
    if (left) return;

    const renderer = PageRenderer.fromDocument(document, engine, new Paginator(Infinity));
    renderer.setPlaceholderInk(probeTokenColour('--dv-texte-2'));
    renderer.zones = new HeaderFooterPainter(renderer.press);
    const sections: SectionRecord[] = JSON.parse(document.sectionsJson());
    if (renderer.zones.reserveRoom(sections)) renderer.setSections(JSON.stringify(sections));
    const paper = PageRenderer.fromDocument(document, engine, new Paginator(Infinity));
    paper.zones = new HeaderFooterPainter(paper.press);
    if (told.screenWidth) renderer.setScreen({ width: told.screenWidth, paper });

    const pictures = new Map<string, ImageBitmap>();
    closing.push(() => pictures.forEach((picture) => picture.close()));
    const plan = planDocumentImages(document.pictures());
    const planned = new Set(plan.map(({ name }) => name));
    const all = Array.from(document.pictures(), ([name]) => name);
    const missing = new Set(all.filter((name) => !planned.has(name)));
    const show = (whole: boolean) =>
      told.onShown({ renderer, paper, pictures, missing, loadFonts, loadPictures }, whole);
    let later: ReturnType<typeof setTimeout> | undefined;
    const decode = (images: typeof plan) =>
      decodeDocumentImages(images, {
        gone: () => left,
        settled(name, bitmap) {
          if (bitmap) pictures.set(name, bitmap);
          else missing.add(name);
          later ??= setTimeout(() => {
            later = undefined;
            if (!left) show(true);
          }, TOGETHER_MS);
        },
      });
    const loadPictures = async () => {
      const isKnown = (name: string) => planned.has(name) || missing.has(name);
      const more = [...document.pictures(isKnown)];
      for (const [name] of more) planned.add(name);
      const shown = planDocumentImages(more);
      const isShown = new Set(shown.map(({ name }) => name));
      for (const [name] of more) if (!isShown.has(name)) missing.add(name);
      await decode(shown);
    };

    await renderer.layOutInSlices(async () => {
      show(false);
      await wait(0);
      return !left;
    });
    if (left) return;
    show(true);
    if (inTime === undefined && (await loading) > 0 && !left) {
      renderer.zones.clear();
      paper.zones.clear();
      renderer.relayout();
      show(true);
    }
    await decode(plan);
  };
  open().catch((error: unknown) => {
    if (!left) told.onFailed(error);
  });
  return () => {
    left = true;
    for (const close of closing) close();
  };
}

const wait = (ms: number) => new Promise<undefined>((resolve) => setTimeout(resolve, ms));
