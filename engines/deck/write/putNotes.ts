import type { OfficePackage } from '../../office/officePackage.ts';
import { XmlElement } from '../../office/xmlNodes.ts';
import { R } from '../../office/names.ts';
import { P, partOf } from '../read/names.ts';
import { NAMESPACES, putXml, shapeTree } from './deckParts.ts';
import { NOTES_MASTER } from './template/masters.ts';
import { THEME } from './template/theme.ts';
import { writeParagraph } from './writeWords.ts';

export const NOTES_PART = 'ppt/notesMasters/notesMaster1.xml';

/** Each master has a theme of its own, even where both are the same. */
export function putNotesMaster(file: OfficePackage): void {
  let number = 2;
  while (file.has(`ppt/theme/theme${number}.xml`)) number += 1;
  const theme = `ppt/theme/theme${number}.xml`;
  putXml(file, theme, 'theme', THEME);
  file.relate(NOTES_PART, 'theme', theme);
  putXml(file, NOTES_PART, 'notesMaster', NOTES_MASTER);
}

/** Gives a slide notes; a deck that never had any gets a master for them too. */
export function putNotes(
  file: OfficePackage,
  slide: string,
  notes: string,
  language: string,
): void {
  const deck = file.related('officeDocument') ?? '';
  const part = slide.replace('slides/slide', 'notesSlides/notesSlide');
  const master = file.related('notesMaster', deck) ?? addMaster(file, deck);
  file.relate(part, 'notesMaster', master);
  file.relate(part, 'slide', slide);
  file.relate(slide, 'notesSlide', part);
  const place = (id: number, name: string, as: string, rest: string) =>
    `<p:sp><p:nvSpPr><p:cNvPr id="${id}" name="${name}"/><p:cNvSpPr><a:spLocks noGrp="1"/></p:cNvSpPr><p:nvPr><p:ph ${as}/></p:nvPr></p:nvSpPr><p:spPr/>${rest}</p:sp>`;
  const paragraphs = notes
    .split(/\n+/)
    .map((text) => writeParagraph([{ text }], { file, part, language, slides: [] }));
  const text = `<p:txBody><a:bodyPr/><a:lstStyle/>${paragraphs.join('')}</p:txBody>`;
  const tree = shapeTree(
    place(2, 'Slide', 'type="sldImg"', '') + place(3, 'Notes', 'type="body" idx="1"', text),
  );
  putXml(
    file,
    part,
    'notesSlide',
    `<p:notes ${NAMESPACES}>${tree}<p:clrMapOvr><a:masterClrMapping/></p:clrMapOvr></p:notes>`,
  );
}

function addMaster(file: OfficePackage, deck: string): string {
  const presentation = file.xml(deck);
  // A new deck writes its list of masters at its end.
  if (!presentation) return NOTES_PART;
  putNotesMaster(file);
  const list = new XmlElement(P, 'notesMasterIdLst');
  const row = new XmlElement(P, 'notesMasterId');
  row.set('id', file.relate(deck, 'notesMaster', NOTES_PART), R);
  list.insert(row);
  const masters = partOf(presentation, 'sldMasterIdLst');
  const next = presentation.elements()[masters ? presentation.elements().indexOf(masters) + 1 : 0];
  presentation.insert(list, next);
  return NOTES_PART;
}
