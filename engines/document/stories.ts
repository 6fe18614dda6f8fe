import { hasRareLetters, otherFamiliesIn } from '../fonts/catalogue.ts';
import type { FontFaceName } from '../fonts/fontLoader.ts';
import type { XmlElement } from '../office/xmlNodes.ts';
import { ByteOffsets } from '../text/byteOffsets.ts';
import type { Drawing } from './drawings/drawing.ts';
import { drawingsIn } from './drawings/drawingsIn.ts';
import type { TextFormat } from './formats/textFormat.ts';
import type { ParagraphPlace } from './paragraphRecords.ts';
import { Story, type Opened } from './story.ts';

const boxes = new WeakMap<XmlElement, Story>();

/** The text of a text box. */
export function storyIn(opened: Opened, part: string, content: XmlElement): Story {
  let story = boxes.get(content);
  if (!story) boxes.set(content, (story = new Story(opened, part, content)));
  return story;
}

/** The pictures and shapes of a paragraph, each at its place in the text, in bytes. */
export function drawingsOf({
  opened: { file, formats, nodes },
  story: { part },
  paragraph: { reading },
}: ParagraphPlace): { drawing: Drawing; off: number }[] {
  const target = (id = '') =>
    nodes.newPicture(id) ? { name: id, external: false } : file.target(part, id);
  return reading.things.flatMap(({ thing, at }) =>
    drawingsIn(thing, { theme: formats.theme, target }).map((drawing) => ({
      drawing,
      off: new ByteOffsets(reading.text).toBytes(at),
    })),
  );
}

/** A story with all text boxes in it. */
function* withBoxes(opened: Opened, story: Story): Iterable<Story> {
  yield story;
  for (const paragraph of story.paragraphs()) {
    for (const { drawing } of drawingsOf({ opened, story, paragraph })) {
      if (drawing.is !== 'shape' || !drawing.content) continue;
      yield* withBoxes(opened, storyIn(opened, story.part, drawing.content));
    }
  }
}

/** The fonts of all letters that these texts show, with those for signs that common fonts lack. */
export function facesIn(opened: Opened, stories: Iterable<Story>): FontFaceName[] {
  const { formats } = opened;
  const faces = new Map<string, FontFaceName>();
  const add = (text: string, format: TextFormat) => {
    const { isOther, otherFamily, family = '' } = format;
    const families = [(isOther && otherFamily) || family];
    // eslint-disable-next-line no-control-regex
    if (!/^[\0-\x7f]*$/.test(text)) {
      families.push(...otherFamiliesIn(text), ...(hasRareLetters(text) ? [''] : []));
    }
    // An empty line is as high in all faces of its family.
    const bold = text !== '' && format.bold === true;
    const italic = text !== '' && format.italic === true;
    for (const one of families) {
      faces.set(`${one} ${bold} ${italic}`, { family: one, bold, italic });
    }
  };
  for (const outer of stories) {
    for (const story of withBoxes(opened, outer)) {
      for (const { reading, marker, look } of story.paragraphs()) {
        if (marker) add(marker, formats.marker(look));
        if (reading.stretches.length === 0) add('', formats.text(look, look.mark));
        for (const { text, piece } of reading.stretches) {
          add(text, formats.text(look, Math.max(0, piece.look)));
        }
      }
    }
  }
  return [...faces.values()];
}

/** The parts of all pictures that these texts show, in their order. */
export function mediaIn(opened: Opened, stories: Iterable<Story>): string[] {
  const media = new Set<string>();
  for (const outer of stories) {
    for (const story of withBoxes(opened, outer)) {
      for (const paragraph of story.paragraphs()) {
        for (const { drawing } of drawingsOf({ opened, story, paragraph })) {
          if (drawing.is === 'picture' && drawing.media) media.add(drawing.media);
        }
      }
    }
  }
  return [...media];
}
