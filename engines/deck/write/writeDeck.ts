import { OfficePackage } from '../../office/officePackage.ts';
import { escapeText } from '../../office/xmlEscapes.ts';
import { writeZip } from '../../office/zip.ts';
import { NAMESPACES, putXml } from './deckParts.ts';
import { SLIDE } from './places.ts';
import { NOTES_PART, putNotes, putNotesMaster } from './putNotes.ts';
import { forSize, LAYOUT_NAMES, layoutXml, type LayoutName } from './template/layouts.ts';
import { MASTER_ID, masterXml, NOTES_SIZE, USUAL_TEXT } from './template/masters.ts';
import { TABLE_STYLES } from './template/tableStyle.ts';
import { THEME } from './template/theme.ts';
import type { SlidePart } from './writeWords.ts';

const DECK = 'ppt/presentation.xml';
const MASTER = 'ppt/slideMasters/slideMaster1.xml';
const layoutPart = (at: number) => `ppt/slideLayouts/slideLayout${at + 1}.xml`;

export interface WrittenDeck {
  title: string;
  /** Such as "de-CH". */
  language: string;
  /** In EMU. */
  size?: Size;
  slides: readonly WrittenSlide[];
  /** Adds what stands beside the slides, once they are all there. */
  finish?: (file: OfficePackage, presentationPart: string) => void;
}

export interface WrittenSlide {
  layout: LayoutName;
  /** What only the speaker sees. */
  notes?: string | undefined;
  /** Writes its part. */
  put: (at: SlidePart) => void;
}

type Size = readonly [width: number, height: number];
const USUAL: Size = [SLIDE.width, SLIDE.height];

/** The bytes of a `.pptx` from our own template, with slides that write themselves. */
export function writeDeck({
  title,
  language,
  size = USUAL,
  slides,
  finish,
}: WrittenDeck): Uint8Array {
  const file = emptyPackage();
  putTemplate(file, size);
  const parts = slides.map((_, at) => `ppt/slides/slide${at + 1}.xml`);
  for (const [at, { layout, notes, put }] of slides.entries()) {
    const part = parts[at] ?? '';
    file.relate(part, 'slideLayout', layoutPart(LAYOUT_NAMES.indexOf(layout)));
    put({ file, part, language, slides: parts });
    if (notes) putNotes(file, part, notes, language);
  }

  const master = file.relate(DECK, 'slideMaster', MASTER);
  const notes = file.relate(DECK, 'notesMaster', NOTES_PART);
  file.relate(DECK, 'theme', 'ppt/theme/theme1.xml');
  file.relate(DECK, 'tableStyles', 'ppt/tableStyles.xml');
  const ids = parts.map(
    (part, at) => `<p:sldId id="${FIRST_SLIDE + at}" r:id="${file.relate(DECK, 'slide', part)}"/>`,
  );
  putXml(
    file,
    DECK,
    'presentation',
    `<p:presentation ${NAMESPACES} saveSubsetFonts="1"><p:sldMasterIdLst><p:sldMasterId id="${MASTER_ID}" r:id="${master}"/></p:sldMasterIdLst><p:notesMasterIdLst><p:notesMasterId r:id="${notes}"/></p:notesMasterIdLst><p:sldIdLst>${ids.join('')}</p:sldIdLst><p:sldSz cx="${size[0]}" cy="${size[1]}"/><p:notesSz cx="${NOTES_SIZE.width}" cy="${NOTES_SIZE.height}"/>${USUAL_TEXT}</p:presentation>`,
  );
  const { core, names } = PROPERTIES;
  putXml(
    file,
    core,
    'properties',
    `<cp:coreProperties ${names}><dc:title>${escapeText(title)}</dc:title><dc:language>${escapeText(language)}</dc:language></cp:coreProperties>`,
  );
  finish?.(file, DECK);
  return file.save();
}

/** Programs count slides from here. */
const FIRST_SLIDE = 256;

const PACKAGE = 'http://schemas.openxmlformats.org/package/2006';
const CORE = `${PACKAGE}/metadata/core-properties`;
const PROPERTIES = {
  core: 'docProps/core.xml',
  names: `xmlns:cp="${CORE}" xmlns:dc="http://purl.org/dc/elements/1.1/"`,
};

function emptyPackage(): OfficePackage {
  const types = `<Types xmlns="${PACKAGE}/content-types"><Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/><Default Extension="xml" ContentType="application/xml"/><Default Extension="png" ContentType="image/png"/><Default Extension="jpeg" ContentType="image/jpeg"/></Types>`;
  const bytes = new TextEncoder().encode(types);
  const file = new OfficePackage(writeZip([{ name: '[Content_Types].xml', content: { bytes } }]));
  file.relate('', 'officeDocument', DECK);
  file.relate('', `${PACKAGE}/relationships/metadata/core-properties`, PROPERTIES.core);
  return file;
}

function putTemplate(file: OfficePackage, size: Size): void {
  const theme = 'ppt/theme/theme1.xml';
  putXml(file, theme, 'theme', THEME);
  file.relate(MASTER, 'theme', theme);
  const ids = LAYOUT_NAMES.map((name, at) => {
    putXml(file, layoutPart(at), 'slideLayout', layoutXml(name, size));
    file.relate(layoutPart(at), 'slideMaster', MASTER);
    return file.relate(MASTER, 'slideLayout', layoutPart(at));
  });
  putXml(file, MASTER, 'slideMaster', forSize(masterXml(ids), size));
  putNotesMaster(file);
  putXml(file, 'ppt/tableStyles.xml', 'tableStyles', TABLE_STYLES);
}
