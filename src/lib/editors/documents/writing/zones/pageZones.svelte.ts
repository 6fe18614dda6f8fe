import type { CaretController } from '@dovrane/engines/document/caret/caretController.ts';
import { CodePoints } from '@dovrane/engines/text/codePoints.ts';
import type { ZonePlace } from '@dovrane/engines/document/find/collectFindHits.ts';
import type { PageZonePlace } from '@dovrane/engines/document/pages/pageRenderer.ts';
import {
  byteAt,
  caretIn,
  rangeBoxes,
  storyBoxes,
} from '@dovrane/engines/document/pages/textPlaces.ts';
import type { SectionRecord, Variant } from '@dovrane/engines/document/records.ts';

/** The header or footer that somebody writes in. Offsets count units of strings in its text. */
export interface ZoneEdit {
  page: number;
  isFooter: boolean;
  section: number;
  kind: Variant;
  caret: number;
  sel: readonly [start: number, end: number] | null;
}

const HEADERS = ['header', 'firstHeader', 'evenHeader'] as const;
const FOOTERS = ['footer', 'firstFooter', 'evenFooter'] as const;

/** The headers and footers of an open document, as people write in them. */
export class PageZones {
  readonly #caret: CaretController;
  edit = $state.raw<ZoneEdit | null>(null);
  /** Text in the width of a screen has neither headers nor footers. */
  showSheets = () => {};

  constructor(caret: CaretController) {
    this.#caret = caret;
    caret.placeNow = () => (this.edit ? 'margin' : 'body');
    caret.zonePlaces = () => this.#all();
  }

  /** The key of its name. */
  get name() {
    if (!this.edit) return undefined;
    const { isFooter, kind } = this.edit;
    return (isFooter ? FOOTERS : HEADERS)[kind];
  }

  /** A point in the upper or lower margin of a page opens what stands there. */
  openAt(page: number, x: number, y: number): boolean {
    const { view } = this.#caret;
    const { top, bottom } = view.pageMarginsAt(page);
    const isFooter = y > view.pageHeightAt(page) - bottom;
    if (!isFooter && y >= top) return false;
    this.open(page, isFooter);
    const tile = view.zoneAt(page, isFooter)?.tile;
    if (tile && this.edit) {
      const boxes = storyBoxes(tile.story, tile.x, tile.y);
      const points = new CodePoints(this.text);
      this.move(points.toUnits(points.fromBytes(byteAt(view.press, boxes, x, y))));
    }
    return true;
  }

  /** On a sheet of paper, with the caret at its end. */
  open(page: number, isFooter: boolean): void {
    this.showSheets();
    const place = this.#caret.view.zoneAt(page, isFooter);
    if (!place) return;
    const { section, variant: kind } = place;
    this.edit = { page, isFooter, section, kind, caret: 0, sel: null };
    this.move(this.text.length);
  }

  close(): void {
    if (!this.edit) return;
    this.edit = null;
    this.#caret.zoneMoved();
  }

  /** As its page shows it, with the numbers of that page. */
  get text(): string {
    if (!this.edit) return '';
    const { page, section, isFooter, kind } = this.edit;
    this.#caret.view.zoneAt(page, isFooter);
    return this.#caret.crdt.sectionHeaderFooterText(section, isFooter, kind);
  }

  move(caret: number, from = caret): void {
    if (!this.edit) return;
    this.edit = { ...this.edit, caret, sel: from === caret ? null : [from, caret] };
    this.#caret.zoneMoved();
  }

  /** Tells whether it was possible. */
  write(from: number, to: number, text: string): boolean {
    if (!this.edit) return false;
    const { section, isFooter, kind: variant } = this.edit;
    const { page } = this.edit;
    const isDone = this.#caret.editZone({ section, isFooter, variant }, [from, to], text);
    if (isDone) this.move(from + text.length);
    // The caret of the text below may be elsewhere.
    this.#caret.showPage(page);
    return isDone;
  }

  /** What is drawn over the page, in its pixels. */
  marks() {
    if (!this.edit) return undefined;
    const { page, isFooter, caret, sel } = this.edit;
    const { view } = this.#caret;
    const { top, bottom, left } = view.pageMarginsAt(page);
    const height = view.pageHeightAt(page);
    const place: PageZonePlace | undefined = view.zoneAt(page, isFooter);
    const { story, x, y } = place?.tile ?? { story: { blocks: [], height: 0 }, x: 0, y: 0 };
    const boxes = storyBoxes(story, x, y);
    const part = { page, y: 0, from: 0, to: height };
    const points = new CodePoints(this.text);
    const bytes = (unit: number) => points.toBytes(points.fromUnits(unit));
    const { press } = view;
    const usual = {
      x: left,
      y: isFooter ? height - bottom + 8 : top / 2,
      h: press.defaultPx * 1.2,
    };
    return {
      body: { y: top, height: height - top - bottom },
      edge: Math.round(isFooter ? height - bottom : top) + 0.5,
      chosen: sel ? rangeBoxes(press, part, boxes, [bytes(sel[0]), bytes(sel[1])]) : [],
      caret: caretIn(press, part, boxes, bytes(caret)) ?? usual,
    };
  }

  /** Each once, on the first page that shows it. */
  #all(): ZonePlace[] {
    const { crdt } = this.#caret;
    const view = this.#caret.view.sheets;
    const sections: SectionRecord[] = JSON.parse(crdt.sectionsJson());
    const found = new Map<number, ZonePlace>();
    for (const isFooter of [false, true]) {
      for (let page = 0; page < view.pageCount(); page += 1) {
        const { section = 0, variant = 0 } = view.zoneAt(page, isFooter) ?? {};
        const handle = sections[section]?.[isFooter ? 'footers' : 'headers'][variant] ?? -1;
        if (handle < 0 || found.has(handle)) continue;
        found.set(handle, { kind: 'zone', section, isFooter, variant, handle, page });
      }
    }
    return [...found.values()];
  }
}
