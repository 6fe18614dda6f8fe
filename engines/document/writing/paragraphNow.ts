import type { XmlElement } from '../../office/xmlNodes.ts';
import type { Distinct } from '../formats/distinct.ts';
import { childOf } from '../file/names.ts';
import { lookOutside, type Piece } from '../text/pieces.ts';
import type { PartNow } from './heldDocument.ts';
import { emptiedAt, thingOf, type Segment } from './heldText.ts';
import { withLink } from './links.ts';
import { FILLED, filledControl, lookOfControl } from './filledControls.ts';
import { lookOfMark, paragraphProperties, type PropertySources } from './paragraphProperties.ts';
import { withoutRevisions, withRevisions } from './revisionFormats.ts';
import { textProperties } from './textProperties.ts';

/** A paragraph that is no longer as the file has it. */
export interface ParagraphNow {
  id: string;
  segments: readonly FormattedSegment[];
  /** What a letter behind all others would be. */
  end: Segment;
  /** The same for readers. */
  pieces: readonly Piece[];
  properties: XmlElement | undefined;
}

export interface FormattedSegment extends Segment {
  /** Of its letters, with what was laid over them. */
  properties: XmlElement | undefined;
}

export interface Sources extends PropertySources {
  distinct: Distinct;
}

/** Of its own part, and others whose text has come to it. */
export function paragraphNow(
  own: PartNow,
  parts: readonly PartNow[],
  sources: Sources,
): ParagraphNow {
  const { id, set } = own;
  const end = (parts.findLast((part) => !part.gone) ?? own).end;
  const section = parts.map((part) => part.section).find((one) => one !== undefined);
  const properties = paragraphProperties(id, set, section, sources);
  const mark = lookOfMark(properties);
  const segments = parts
    .flatMap((part) => part.segments)
    .map((segment) => {
      const { piece, formats } = segment;
      // Who writes in an empty paragraph goes on as its mark looks.
      const isFilled = formats?.[FILLED] !== undefined;
      const own = isFilled ? lookOfControl(segment.within) : childOf(piece?.run, 'rPr');
      const look = piece?.run && !isFilled ? own : (own ?? mark);
      return {
        ...segment,
        within: withRevisions(
          withLink(
            isFilled ? segment.within.map(filledControl) : segment.within,
            formats?.['link'],
          ),
          formats,
        ),
        formats: withoutRevisions(formats),
        properties: textProperties(look, formats),
      };
    });
  return { id, segments, end, pieces: piecesFor(segments, sources.distinct), properties };
}

function piecesFor(segments: readonly FormattedSegment[], distinct: Distinct): Piece[] {
  const pieces: Piece[] = [];
  for (const segment of segments) {
    const { text, within, piece, properties } = segment;
    const emptied = emptiedAt(segment);
    const thing = thingOf(segment);
    if (emptied) {
      const around = within.slice(0, within.indexOf(emptied));
      pieces.push({ text: '', thing: emptied, look: -1, within: around });
    } else if (thing) {
      const look = piece?.run ? distinct.numberOf(properties) : lookOutside(thing, distinct);
      pieces.push({ text: piece?.text ?? '', thing, look, within });
    } else {
      const look = distinct.numberOf(properties);
      const last = pieces.at(-1);
      if (last && !last.thing && last.look === look && last.within === within) last.text += text;
      else pieces.push({ text, look, within });
    }
  }
  return pieces;
}
