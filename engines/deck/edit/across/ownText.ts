import { A } from '../../../office/names.ts';
import { XmlElement } from '../../../office/xmlNodes.ts';
import type { InheritedText } from '../../read/context.ts';
import { numberOf, partOf } from '../../read/names.ts';
import { isReference, sourcesOfLevel } from '../../read/text/textSources.ts';
import { newElement } from '../looks/newElement.ts';
import { addMissing, childFor, dropChildren, putChild } from '../looks/putChild.ts';
import { brought, type Home } from './home.ts';
import { plainColour } from './writtenOut.ts';

/** What a text is when nobody says anything of it. */
const USUAL_BODY =
  '<a:bodyPr vert="horz" wrap="square" lIns="91440" tIns="45720" rIns="91440" bIns="45720" anchor="t"><a:noAutofit/></a:bodyPr>';
const USUAL_PARAGRAPH =
  '<a:pPr marL="0" indent="0"><a:lnSpc><a:spcPct val="100000"/></a:lnSpc><a:spcBef><a:spcPts val="0"/></a:spcBef><a:spcAft><a:spcPts val="0"/></a:spcAft><a:buClrTx/><a:buSzTx/><a:buFontTx/><a:buNone/></a:pPr>';
const USUAL_LETTERS =
  '<a:defRPr sz="1800" b="0" i="0" u="none" strike="noStrike" cap="none" spc="0" baseline="0"><a:solidFill><a:schemeClr val="tx1"/></a:solidFill><a:latin typeface="+mn-lt"/></a:defRPr>';

/** Writes into a text what it takes over: how it stands in its shape, and the look of each level that it uses. */
export function takeTextLook(body: XmlElement, inherited: InheritedText, home: Home): void {
  const place = childFor(body, A, 'bodyPr');
  for (const source of inherited) {
    const theirs = partOf(source, 'bodyPr');
    if (theirs) addMissing(place, brought(theirs, home));
  }
  addMissing(place, newElement(USUAL_BODY));

  const levels = body.elements().map((one) => numberOf(partOf(one, 'pPr')?.get('lvl')) ?? 0);
  const looks = Array.from({ length: Math.min(Math.max(0, ...levels), 8) + 1 }, (_, level) =>
    lookOfLevel([body, ...inherited], level, home),
  );
  const styles = childFor(body, A, 'lstStyle');
  for (const look of looks) {
    dropChildren(styles, [look.local]);
    putChild(styles, look);
  }
  for (const link of Array.from(body.all())) {
    if (link.local === 'hlinkClick' && link.parent) keepLinkColour(link.parent, link, home);
  }
}

function lookOfLevel(from: readonly XmlElement[], level: number, home: Home): XmlElement {
  const { paragraph, run } = sourcesOfLevel(from, level);
  const look = new XmlElement(A, `lvl${level + 1}pPr`);
  for (const one of paragraph) {
    const theirs = brought(one, home);
    dropChildren(theirs, ['defRPr']);
    addMissing(look, theirs);
  }
  addMissing(look, newElement(USUAL_PARAGRAPH));
  putChild(look, lettersFrom(run, home));
  return look;
}

/** The look of letters that take from these sources. */
export function lettersFrom(from: readonly XmlElement[], home: Home): XmlElement {
  const letters = new XmlElement(A, 'defRPr');
  for (const one of from)
    addMissing(letters, isReference(one) ? named(one, home) : brought(one, home));
  addMissing(letters, newElement(USUAL_LETTERS));
  return letters;
}

/** Styles of shapes and tables name a font of the theme by its purpose, and a colour without a fill around it. */
function named(reference: XmlElement, { context }: Home): XmlElement {
  const letters = new XmlElement(A, 'defRPr');
  for (const name of ['b', 'i']) {
    if (reference.get(name) === 'on') letters.set(name, '1');
  }
  const colour = context.colour(reference);
  if (colour) childFor(letters, A, 'solidFill').insert(plainColour(colour));
  const font = reference.local === 'fontRef' ? reference : partOf(reference, 'fontRef');
  const purpose = { major: '+mj-lt', minor: '+mn-lt' }[font?.get('idx') ?? ''];
  if (purpose) childFor(letters, A, 'latin').set('typeface', purpose);
  return letters;
}

const KEEPS_COLOUR =
  '<a:extLst><a:ext uri="{A12FA001-AC4F-418D-AE19-62706E023703}"><ahyp:hlinkClr xmlns:ahyp="http://schemas.microsoft.com/office/drawing/2018/hyperlinkcolor" val="tx"/></a:ext></a:extLst>';

/** Links have a colour of the theme, unless they say that theirs is that of their letters. */
function keepLinkColour(letters: XmlElement, link: XmlElement, { context }: Home): void {
  const isKept = [...link.all()].some(({ local }) => local === 'hlinkClr');
  if (isKept || !context.link(link)) return;
  const colour = newElement('<a:solidFill><a:schemeClr val="hlink"/></a:solidFill>');
  if (!context.colour(colour)) return;
  putChild(letters, colour);
  putChild(link, newElement(KEEPS_COLOUR));
}
