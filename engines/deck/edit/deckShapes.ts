import { referenceTo } from '../read/references.ts';
import type { Place } from '../scene.ts';
import { DeckSlides } from './deckSlides.ts';
import { gradientFill, tileFill } from './looks/fills.ts';
import {
  addChart,
  addFilm,
  addForm,
  addHeldFilm,
  addHeldPicture,
  addPicture,
  addTable,
  addTextBox,
  besideName,
  chartOf,
} from './shapes/addObjects.ts';
import { copyShapes } from './shapes/copyShapes.ts';
import { setFrame } from './shapes/frames.ts';
import { groupShapes, ungroupShapes } from './shapes/groups.ts';
import { deleteShape, reorderShape } from './shapes/placeShapes.ts';
import { effects, flipped, seenColour, setLook, setShapeHidden } from './shapes/setLook.ts';
import { abilitiesAt, changeTable } from './shapes/tables.ts';
import { keyAt } from './writer.ts';

const placeAt = (x: number, y: number, w: number, h: number): Place => ({ x, y, w, h });

/**
 * How shapes come, go and change. Places and sizes are EMU, shares and alphas 100,000ths, colours six digits. What adds one
 * answers its number in the scene, below 0 when it did not.
 */
export class DeckShapes extends DeckSlides {
  /** In which words new shapes are named from now on; undefined leaves one in English. Those that are there keep their names. */
  nameShapes(nameOf: (kind: string) => string | undefined): void {
    this.nameOf = nameOf;
  }

  addTextBox(slide: number, x: number, y: number, w: number, h: number): number {
    return addTextBox(this, keyAt(this, slide), placeAt(x, y, w, h));
  }

  /** A preset form, a line or a connector; with the fill "" as the theme has it. */
  addShape(
    slide: number,
    x: number,
    y: number,
    w: number,
    h: number,
    form: string,
    fill: string,
  ): number {
    const key = keyAt(this, slide);
    return addForm(this, key, placeAt(x, y, w, h), { form, fill });
  }

  /** A picture that is held with the deck under this name. Large ones are better kept beside it. */
  addImage(
    slide: number,
    x: number,
    y: number,
    w: number,
    h: number,
    name: string,
    bytes: Uint8Array,
  ): number {
    return this.addImageOn(this.slideUid(slide), x, y, w, h, name, bytes);
  }

  addImageOn(
    key: string,
    x: number,
    y: number,
    w: number,
    h: number,
    name: string,
    bytes: Uint8Array,
  ): number {
    return addHeldPicture(this, key, placeAt(x, y, w, h), { name, bytes });
  }

  /** A picture that lies beside the deck under this name, such as "current/media/<digest>.png". */
  addImageRef(slide: number, x: number, y: number, w: number, h: number, name: string): number {
    return addPicture(this, keyAt(this, slide), placeAt(x, y, w, h), name);
  }

  addMedia(
    slide: number,
    x: number,
    y: number,
    w: number,
    h: number,
    name: string,
    bytes: Uint8Array,
    kind: 'audio' | 'video',
  ): number {
    const key = keyAt(this, slide);
    return addHeldFilm(this, key, placeAt(x, y, w, h), { name, kind, bytes });
  }

  addMediaRef(
    slide: number,
    x: number,
    y: number,
    w: number,
    h: number,
    name: string,
    kind: 'audio' | 'video',
  ): number {
    const key = keyAt(this, slide);
    return addFilm(this, key, placeAt(x, y, w, h), { name, kind });
  }

  /** "columns", "bars", "line" or "pie"; `string[]` and `{ name, values }[]` as JSON. */
  addChart(
    slide: number,
    x: number,
    y: number,
    w: number,
    h: number,
    kind: string,
    categories: string,
    series: string,
  ): boolean {
    const chart = chartOf(kind, JSON.parse(categories), JSON.parse(series));
    const key = keyAt(this, slide);
    return chart !== undefined && addChart(this, key, placeAt(x, y, w, h), chart) >= 0;
  }

  /** The three in one JSON: `{ kind, categories, series }`. */
  addChartOn(key: string, x: number, y: number, w: number, h: number, chart: string): number {
    const { kind, categories, series } = Object(JSON.parse(chart));
    const read = chartOf(String(kind), categories, series);
    return read ? addChart(this, key, placeAt(x, y, w, h), read) : -1;
  }

  /** Answers the number of its first cell. */
  addTable(
    slide: number,
    x: number,
    y: number,
    w: number,
    h: number,
    rows: number,
    columns: number,
  ): number {
    const key = keyAt(this, slide);
    return addTable(this, key, placeAt(x, y, w, h), { rows, columns });
  }

  deleteShape(slide: number, shape: number): boolean {
    return deleteShape(this, slide, shape);
  }

  pasteShapeAcross(from: number, shape: number, to: number): number {
    return copyShapes(this, { slide: from, shapes: [shape] }, to)[0] ?? -1;
  }

  /** x, y, width, height and turn. A cell that is resized sets its column and row. */
  setShapeXfrm(slide: number, shape: number, frame: readonly number[] | Int32Array): boolean {
    const [x = 0, y = 0, w = 0, h = 0, rot = 0] = frame;
    return setFrame(this, slide, shape, { x, y, w, h, rot });
  }

  /** By its id; a table has the one that its cells name. */
  setShapeHidden(slide: number, id: number, hidden: boolean): boolean {
    return setShapeHidden(this, slide, id, hidden);
  }

  setShapeLocked(slide: number, shape: number, locked: boolean): boolean {
    return setLook(this, slide, shape, 'locked', locked);
  }

  /** 0 to the back, 3 to the front, 1 and 2 one step. */
  reorderShape(slide: number, shape: number, position: number): boolean {
    return reorderShape(this, slide, shape, position);
  }

  /** Answers the id of the group; 0 without one. */
  groupShapes(slide: number, shapes: readonly number[]): number {
    return groupShapes(this, slide, shapes);
  }

  ungroupShapes(slide: number, shapes: readonly number[]): boolean {
    return ungroupShapes(this, slide, shapes);
  }

  /** "" for none. */
  setShapeFill(slide: number, shape: number, colour: string, alpha?: number): boolean {
    return setLook(this, slide, shape, 'fill', seenColour(colour, alpha));
  }

  setShapeGradient(slide: number, shape: number, from: string, to: string, angle: number): boolean {
    return setLook(this, slide, shape, 'fill', gradientFill(from, to, angle));
  }

  setShapeTileFill(
    slide: number,
    shape: number,
    media: string,
    alignment: string,
    scale: number,
    alpha: number,
  ): boolean {
    const part = this.deck.mediaParts().get(media) ?? besideName(media);
    const picture = referenceTo({ type: 'image', target: part, external: false });
    return setLook(this, slide, shape, 'fill', tileFill({ picture, alignment, scale, alpha }));
  }

  setShapeLine(slide: number, shape: number, colour: string, alpha?: number): boolean {
    return setLook(this, slide, shape, 'lineColour', seenColour(colour, alpha));
  }

  setShapeLineWidth(slide: number, shape: number, width: number): boolean {
    return setLook(this, slide, shape, 'lineWidth', Math.round(width));
  }

  /** As scenes number them, -1 for solid. */
  setShapeLineDash(slide: number, shape: number, dash: number): boolean {
    return setLook(this, slide, shape, 'lineDash', dash);
  }

  /** 0 to 50,000, as the first number of a rounded rectangle. */
  setShapeCorner(slide: number, shape: number, value: number): boolean {
    return setLook(this, slide, shape, 'form', `roundRect,${Math.round(value)}`);
  }

  setShapeGeometry(slide: number, shape: number, form: string): boolean {
    return setLook(this, slide, shape, 'form', form);
  }

  setShapeFlip(slide: number, shape: number, horizontal: boolean, vertical: boolean): boolean {
    return setLook(this, slide, shape, 'flip', flipped(horizontal, vertical));
  }

  setShapeEffects(slide: number, shape: number, shadow: boolean, glow: string): boolean {
    return setLook(this, slide, shape, 'effects', effects(shadow, glow));
  }

  setShapeAlt(slide: number, shape: number, text: string): boolean {
    return setLook(this, slide, shape, 'alt', text);
  }

  /** How much of a picture is seen. */
  setImageAlpha(slide: number, shape: number, alpha: number): boolean {
    return setLook(this, slide, shape, 'alpha', Math.round(alpha));
  }

  /** Shares of the picture that are cut off. */
  setImageCrop(
    slide: number,
    shape: number,
    { l, t, r, b }: { l: number; t: number; r: number; b: number },
  ): boolean {
    return setLook(this, slide, shape, 'crop', [l, t, r, b].map(Math.round).join(','));
  }

  /** Makes a shape an icon: a path in a square of that size, filled or, with a width, drawn in a colour. */
  setIconOutline(
    slide: number,
    shape: number,
    path: string,
    viewBox: number,
    colour: string,
    width: number,
  ): boolean {
    const isDrawn = width > 0;
    setLook(this, slide, shape, 'fill', isDrawn ? '' : colour);
    setLook(this, slide, shape, 'lineColour', isDrawn ? colour : '');
    if (isDrawn) setLook(this, slide, shape, 'lineWidth', Math.round(width));
    return setLook(this, slide, shape, 'form', `${viewBox} ${path}`);
  }

  tableInsertRow(slide: number, cell: number, after: boolean): boolean {
    return changeTable(this, slide, cell, after ? 'rowAfter' : 'rowBefore');
  }

  tableInsertColumn(slide: number, cell: number, after: boolean): boolean {
    return changeTable(this, slide, cell, after ? 'columnAfter' : 'columnBefore');
  }

  tableDeleteRow(slide: number, cell: number): boolean {
    return changeTable(this, slide, cell, 'noRow');
  }

  tableDeleteColumn(slide: number, cell: number): boolean {
    return changeTable(this, slide, cell, 'noColumn');
  }

  tableMergeRight(slide: number, cell: number): boolean {
    return changeTable(this, slide, cell, 'mergeRight');
  }

  tableMergeDown(slide: number, cell: number): boolean {
    return changeTable(this, slide, cell, 'mergeDown');
  }

  tableSplitCell(slide: number, cell: number): boolean {
    return changeTable(this, slide, cell, 'split');
  }

  /** `TableAbilities` */
  tableAbilitiesJson(slide: number, cell: number): string {
    return JSON.stringify(abilitiesAt(this, slide, cell));
  }
}
