import { textIn } from '../../../lessons/kinds/members.ts';
import { withPictures } from '../../../lessons/kinds/pictures.ts';
import type { OfficePackage } from '../../../office/officePackage.ts';
import type { LayerInFile, LearningRecord } from '../../read/learningLayer.ts';
import { blocksNow, layerOf, recordsOf } from '../now/learningNow.ts';
import type { DeckWriter } from '../writer.ts';
import { withoutKeys } from './blocks.ts';
import { chaptersNow } from './chapters.ts';
import { saveLearning } from './learningPart.ts';
import { renamed } from './renamed.ts';
import { rulesNow } from './rules.ts';

/** Gives a slide of the file a picture that a block names, and answers its name there. */
type KeepPicture = (picture: string, slidePart: string) => string;

/** Writes the layer into the file if it differs. What people said to each other is not for those who get the file. */
export function saveRecords(
  writer: DeckWriter,
  saved: OfficePackage,
  pictureIn: KeepPicture,
): void {
  const layer = layerNow(writer, pictureIn);
  if (asText(layer) !== asText(layerOf(writer))) saveLearning(writer.deck, saved, layer);
}

const asText = (layer: LayerInFile) =>
  JSON.stringify(Object.entries(layer).filter(([, records]) => Object.keys(records).length > 0));

function layerNow(writer: DeckWriter, pictureIn: KeepPicture): LayerInFile {
  const parts = new Map(writer.now.slides().map(({ key, part }) => [key, part]));
  const inFile = (block: LearningRecord) => {
    const link = textIn(block['link']);
    const slide = parts.get(link.slice(0, link.lastIndexOf('/'))) ?? '';
    return withPictures(block['kind'], withoutKeys(block), (name) => pictureIn(name, slide));
  };
  // In the file, slides that were made since have their number alone.
  const names = new Map(writer.now.slides().map(({ key }) => [key, key.replace('~', '')]));
  const blocks = blocksNow(writer);
  const links = new Map(blocks.map(({ id, link }) => [id, textIn(link)]));
  // What belongs to a slide or shape that was taken away is not for those who get the file.
  const isThere = (link: string) => !link.includes('/') || hasShape(writer, link);
  return {
    objects: entriesIn(blocks.filter(({ link }) => isThere(textIn(link))).map(inFile), names),
    vars: entriesIn(recordsOf(writer, 'vars'), names),
    events: entriesIn(
      rulesNow(writer).filter(({ target }) => isThere(links.get(target) ?? textIn(target))),
      names,
    ),
    chapters: entriesIn(
      chaptersNow(writer)
        .filter(({ slides }) => slides.length > 0)
        .map((one) => ({ ...one })),
      names,
    ),
  };
}

const entriesIn = (records: readonly LearningRecord[], names: ReadonlyMap<string, string>) =>
  Object.fromEntries(
    records.map(({ id, ...record }, at) => [
      textIn(id),
      renamed({ ...record, order: at + 1 }, names),
    ]),
  );

function hasShape({ now }: DeckWriter, link: string): boolean {
  const cut = link.lastIndexOf('/');
  const slide = link.slice(0, cut);
  const root = now.indexOf(slide) < 0 ? undefined : now.root(slide);
  const id = link.slice(cut + 1);
  return [...(root?.all() ?? [])].some((one) => one.local === 'cNvPr' && one.get('id') === id);
}
