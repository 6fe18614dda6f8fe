import { CodePoints } from '../../text/codePoints.ts';
import {
  collectFindHits,
  type FindHit,
  type FindPlace,
  type ZonePlace,
} from '../find/collectFindHits.ts';
import type { MatchOptions } from '../../text/findMatches.ts';
import { CaretMoves } from './caretMoves.ts';
import { hitFrom } from './hitFrom.ts';

export interface FindState {
  found: readonly FindHit[];
  /** -1 for none. */
  current: number;
}

/** Finds words wherever they stand in a document, also where no caret goes, and puts others in their place. */
export class CaretFinding extends CaretMoves {
  /** Null while the bar is closed. */
  findBar: { replace: boolean } | null = null;
  findState: FindState = { found: [], current: -1 };
  /** The headers and footers in which one can search as well. */
  zonePlaces: () => readonly ZonePlace[] = () => [];

  // Headers and footers

  /** Writes in the place of a range of its text, counted in units of strings. */
  editZone(
    { section, isFooter, variant }: Pick<ZonePlace, 'section' | 'isFooter' | 'variant'>,
    [from, to]: readonly [number, number],
    text: string,
  ): boolean {
    const points = new CodePoints(this.crdt.sectionHeaderFooterText(section, isFooter, variant));
    const bytes = (unit: number) => points.toBytes(points.fromUnits(unit));
    const length = bytes(to) - bytes(from);
    this.engine.goOnTyping(length === 0 && !text.includes('\n'));
    const isDone = this.crdt.editSectionHeaderFooterText(
      section,
      isFooter,
      variant,
      0,
      bytes(from),
      length,
      text,
    );
    if (isDone) this.changed(undefined);
    else this.refuseInZone();
    return isDone;
  }

  /** The caret has moved in a header or footer. */
  zoneMoved(): void {
    this.publish();
  }

  refuseInZone(): void {
    this.refuse('readOnly');
  }

  // Finding

  openFind(replace: boolean): void {
    this.findBar = { replace };
    this.publish();
  }

  closeFind(): void {
    this.findBar = null;
    this.findState = { found: [], current: -1 };
    this.publish();
  }

  /** What is found is marked, and the first of it from the caret on is shown. */
  find(needle: string, options: MatchOptions = {}): void {
    const found = this.#hitsOf(needle, options);
    this.goToHit(found, hitFrom(found, this.at, this.engine.editorSelectionRange()));
  }

  /** The same anew after somebody has written; nothing moves. */
  refreshFind(needle: string, options: MatchOptions = {}): void {
    const found = this.#hitsOf(needle, options);
    const current = Math.min(this.findState.current, found.length - 1);
    this.findState = { found, current };
    this.publish();
  }

  #hitsOf(needle: string, options: MatchOptions): FindHit[] {
    return collectFindHits(this.crdt, this.#zonesAsShown(), needle, options);
  }

  /** Each is read with the numbers of its page. */
  *#zonesAsShown(): Iterable<ZonePlace> {
    for (const zone of this.zonePlaces()) {
      this.view.zoneAt(zone.page, zone.isFooter);
      yield zone;
    }
  }

  stepFind(step: 1 | -1): void {
    const { found, current } = this.findState;
    if (found.length === 0) return;
    const from = current < 0 && step === -1 ? 0 : current;
    this.goToHit(found, (from + step + found.length) % found.length);
  }

  /** Shows a hit: its text is selected, its note is open. */
  goToHit(found: readonly FindHit[], current: number): void {
    this.findState = { found, current };
    const hit = found[current];
    if (hit) this.#show(hit);
    else this.publish();
  }

  #show({ place, text, from, to }: FindHit): void {
    const points = new CodePoints(text);
    if (place.kind === 'body' || place.kind === 'cell') {
      const cell = place.kind === 'cell' ? { row: place.row, col: place.col } : null;
      return this.select(place.block, points.toBytes(from), points.toBytes(to), cell);
    }
    this.shownPage = this.#pageOf(place) ?? this.shownPage;
    if (place.kind === 'note') this.openedNote = place.id;
    this.publish();
  }

  #pageOf(place: FindPlace): number | undefined {
    if (place.kind === 'zone') return place.page;
    if (place.kind !== 'note') return this.view.blockOrigin(place.block)?.page;
    const pages = Array.from({ length: this.view.pageCount() }, (_, page) => page);
    return pages.find((page) => this.view.footnotesOnPage(page).some(({ id }) => id === place.id));
  }

  /** Tells whether anything has changed. Text in a shape stays, and so does a header or a footer while changes are tracked. */
  replaceHit(hit: FindHit, replacement: string): boolean {
    const { place, text, from, to } = hit;
    const points = new CodePoints(text);
    if (place.kind === 'note') {
      const now = points.slice(0, from) + replacement + points.slice(to, points.count);
      this.run((commands) => commands.editorSetFootnoteText(place.id, now), true);
      return true;
    }
    if (place.kind === 'zone') {
      if (this.engine.editorTrackOn()) return false;
      this.view.zoneAt(place.page, place.isFooter);
      const range = [points.toUnits(from), points.toUnits(to)] as const;
      const isDone = this.editZone(place, range, replacement);
      this.showPage(place.page);
      return isDone;
    }
    if (place.kind === 'shape') return false;
    this.#show(hit);
    if (this.state.readOnly || this.engine.cutsThing()) {
      this.refuse('readOnly');
      return false;
    }
    const before = this.engine.activeText?.text;
    const isDeletion = replacement === '';
    this.run(
      (commands) => (isDeletion ? commands.editorDelete() : commands.editorInsert(replacement)),
      true,
    );
    // What is only proposed to go is still there.
    const isProposed = isDeletion && this.engine.editorTrackOn() && this.state.refused === null;
    return isProposed || this.engine.activeText?.text !== before;
  }
}
