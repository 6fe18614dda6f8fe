import { readEntry, sizeOfEntry, type ZipEntry } from '@dovrane/engines/office/zip.ts';
import { unescape } from '@dovrane/engines/office/xmlEscapes.ts';
import { MEGABYTE } from '../../common/body.ts';

/** The parts of slides and sheets in which people's words stand. */
const PARTS =
  /^(?:ppt\/(?:slides|notesSlides)\/[^/]+|xl\/(?:sharedStrings|worksheets\/[^/]+))\.xml$/i;
const LARGEST_PART = 64 * MEGABYTE;

/** A text element with its words, or the end of a line or cell; prefixes are free to choose. */
const WORDS =
  /<(?:\w+:)?t(?:\s[^<>]*)?>([^<]*)<|<\/(?:\w+:)?(?:p|si|is)>|<(?:\w+:)?(?:tab|br|cr)\b/g;

/** The words of slides and sheets, line by line. A part that claims to be huge is left out unopened. */
export function officeText(entries: readonly ZipEntry[], most: number): string {
  let text = '';
  for (const entry of entries) {
    if (!PARTS.test(entry.name) || sizeOfEntry(entry) > LARGEST_PART) continue;
    const xml = new TextDecoder().decode(readEntry(entry));
    for (const [, words] of xml.matchAll(WORDS)) {
      text += words === undefined ? '\n' : unescape(words);
      if (text.length >= most) return text;
    }
    text += '\n';
  }
  return text;
}
