import { OfficePackage } from '../../office/officePackage.ts';
import { escapeText } from '../../office/xmlEscapes.ts';
import { writeZip } from '../../office/zip.ts';
import { NAMESPACES, putXml } from './deckParts.ts';
import type { NewDeck } from './newSlide.ts';
import { SLIDE } from './places.ts';
import { NOTES_PART, putNotes, putNotesMaster } from './putNotes.ts';
import { LAYOUT_NAMES, layoutXml } from './template/layouts.ts';
import { MASTER_ID, masterXml, NOTES_SIZE, USUAL_TEXT } from './template/masters.ts';
import { TABLE_STYLES } from './template/tableStyle.ts';
import { THEME } from './template/theme.ts';
import { layoutOf, putSlide } from './writeSlide.ts';
import type { SlidePart } from './writeWords.ts';

const DECK = 'ppt/presentation.xml';
const MASTER = 'ppt/slideMasters/slideMaster1.xml';
const layoutPart = (at: number) => `ppt/slideLayouts/slideLayout${at + 1}.xml`;

/** The bytes of a `.pptx` from our own template. */
export function newDeck({ title, language, slides }: NewDeck): Uint8Array {
  const file = emptyPackage();
  putTemplate(file);
  const parts = slides.map((_, at) => `ppt/slides/slide${at + 1}.xml`);
  for (const [at, slide] of slides.entries()) {
    const part = parts[at] ?? '';
    const place: SlidePart = { file, part, language, slides: parts };
    const layout = LAYOUT_NAMES.indexOf(layoutOf(slide));
    file.relate(part, 'slideLayout', layoutPart(layout));
    putSlide(slide, place, title);
    if (slide.notes) putNotes(file, part, slide.notes, language);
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
    `<p:presentation ${NAMESPACES} saveSubsetFonts="1"><p:sldMasterIdLst><p:sldMasterId id="${MASTER_ID}" r:id="${master}"/></p:sldMasterIdLst><p:notesMasterIdLst><p:notesMasterId r:id="${notes}"/></p:notesMasterIdLst><p:sldIdLst>${ids.join('')}</p:sldIdLst><p:sldSz cx="${SLIDE.width}" cy="${SLIDE.height}"/><p:notesSz cx="${NOTES_SIZE.width}" cy="${NOTES_SIZE.height}"/>${USUAL_TEXT}</p:presentation>`,
  );
  const { core, names } = PROPERTIES;
  putXml(
    file,
    core,
    'properties',
    `<cp:coreProperties ${names}><dc:title>${escapeText(title)}</dc:title><dc:language>${escapeText(language)}</dc:language></cp:coreProperties>`,
  );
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

function putTemplate(file: OfficePackage): void {
  const theme = 'ppt/theme/theme1.xml';
  putXml(file, theme, 'theme', THEME);
  file.relate(MASTER, 'theme', theme);
  const ids = LAYOUT_NAMES.map((name, at) => {
    putXml(file, layoutPart(at), 'slideLayout', layoutXml(name));
    file.relate(layoutPart(at), 'slideMaster', MASTER);
    return file.relate(MASTER, 'slideLayout', layoutPart(at));
  });
  putXml(file, MASTER, 'slideMaster', masterXml(ids));
  putNotesMaster(file);
  putXml(file, 'ppt/tableStyles.xml', 'tableStyles', TABLE_STYLES);
}
