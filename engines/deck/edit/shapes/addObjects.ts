import { luminance } from '../../draw/colours.ts';
import { colourOf } from '../../read/colours.ts';
import type { Colour, Place } from '../../scene.ts';
import { OUTSIDE, isOutside, referenceTo } from '../../read/references.ts';
import { readable } from '../../read/deckFile.ts';
import type { NewChart } from '../../write/newSlide.ts';
import { holdChart } from '../held/heldParts.ts';
import {
  newChartFrame,
  newForm,
  newMedia,
  newPicture,
  newTable,
  newTextBox,
  USUAL_TABLE_STYLE,
} from '../new/newShapes.ts';
import { nameShape } from '../new/nameShape.ts';
import { holdMedia } from '../media.ts';
import { designsIn } from '../now/designs.ts';
import { EDIT, newName, type DeckWriter } from '../writer.ts';
import { wholePlace } from './frames.ts';
import { addShape } from './placeShapes.ts';

type Key = string | undefined;

export const addTextBox = (writer: DeckWriter, key: Key, place: Place): number =>
  addShape(writer, key, (id) =>
    newTextBox({
      id,
      name: nameShape(writer, key, 'textBox'),
      place: wholePlace(place),
      isReversed: isReversed(writer, key),
    }),
  );

/** Whether the slide's ground is nearer to the design's letters than to its usual ground, as that of a dark title. */
function isReversed({ deck, lastRead }: DeckWriter, key: Key): boolean {
  const ground = key === undefined ? undefined : lastRead(key)?.scene.bg;
  const [design] = designsIn(deck);
  const [ink, usual] = [colourOf(design?.ink), colourOf(design?.bg)];
  if (!ground || !ink || !usual) return false;
  const distance = (colour: Colour) => Math.abs(luminance(colour) - luminance(ground));
  return distance(ink) < distance(usual);
}

export const addForm = (
  writer: DeckWriter,
  key: Key,
  place: Place,
  { form, fill }: { form: string; fill: string },
): number =>
  addShape(writer, key, (id) =>
    newForm({ id, name: nameShape(writer, key, form), place: wholePlace(place), form, fill }),
  );

/** The name under which scenes have what lies beside the deck. */
export const besideName = (name: string): string => (isOutside(name) ? name : OUTSIDE + name);

const beside = (type: string, name: string) =>
  referenceTo({ type, target: besideName(name), external: false });

export const addPicture = (writer: DeckWriter, key: Key, place: Place, name: string): number =>
  addShape(writer, key, (id) =>
    newPicture({
      id,
      name: nameShape(writer, key, 'picture'),
      place: wholePlace(place),
      picture: beside('image', name),
    }),
  );

export const addFilm = (
  writer: DeckWriter,
  key: Key,
  place: Place,
  { name, kind }: { name: string; kind: 'audio' | 'video' },
): number =>
  addShape(writer, key, (id) =>
    newMedia({
      id,
      name: nameShape(writer, key, kind),
      place: wholePlace(place),
      kind,
      link: beside(kind, name),
      embed: beside('media', name),
    }),
  );

export function addChart(writer: DeckWriter, key: Key, place: Place, chart: NewChart): number {
  const { changes } = writer;
  const part = changes.edit(EDIT, [], () => holdChart(changes, chart, newName()));
  const reference = referenceTo({ type: 'chart', target: part, external: false });
  return addShape(writer, key, (id) =>
    newChartFrame({
      id,
      name: nameShape(writer, key, 'chart'),
      place: wholePlace(place),
      chart: reference,
    }),
  );
}

export function addTable(
  writer: DeckWriter,
  key: Key,
  place: Place,
  size: { rows: number; columns: number },
): number {
  const { deck } = writer;
  const styles = readable(deck.package, deck.related('tableStyles', deck.presentationPart));
  const usual = styles?.get('def') || USUAL_TABLE_STYLE;
  return addShape(writer, key, (id) =>
    newTable({
      id,
      name: nameShape(writer, key, 'table'),
      place: wholePlace(place),
      style: usual,
      ...size,
    }),
  );
}

const FORMS = ['columns', 'bars', 'line', 'pie'] as const;

/** With the picture's bytes, which are then held with the deck under this name. Large ones are better kept beside it. */
export function addHeldPicture(
  writer: DeckWriter,
  key: Key,
  place: Place,
  { name, bytes }: { name: string; bytes: Uint8Array },
): number {
  holdMedia(writer, besideName(name), bytes);
  return addPicture(writer, key, place, name);
}

/** The same for films and sounds. */
export function addHeldFilm(
  writer: DeckWriter,
  key: Key,
  place: Place,
  { name, kind, bytes }: { name: string; kind: 'audio' | 'video'; bytes: Uint8Array },
): number {
  holdMedia(writer, besideName(name), bytes);
  return addFilm(writer, key, place, { name, kind });
}

/** A chart as editors write it down; undefined when that makes no sense. */
export function chartOf(kind: string, categories: unknown, series: unknown): NewChart | undefined {
  const form = FORMS.find((one) => one === kind);
  const isText = (value: unknown): value is string => typeof value === 'string';
  if (!form || !Array.isArray(categories) || !Array.isArray(series)) return undefined;
  const read = series.map((one: unknown) => {
    const { name, values } = Object(one);
    return {
      name: isText(name) ? name : '',
      values: Array.isArray(values) ? values.map((value) => Number(value) || 0) : [],
    };
  });
  return { kind: 'chart', form, categories: categories.filter(isText), series: read };
}
