import type { XmlElement } from '../../../office/xmlNodes.ts';
import { luminance } from '../../draw/colours.ts';
import { colourOf, digitsOf, readColour } from '../../read/colours.ts';
import { fillIn } from '../../read/fills.ts';
import { partOf } from '../../read/names.ts';
import { readTheme } from '../../read/theme.ts';
import type { Colour } from '../../scene.ts';
import { solid } from '../../write/template/theme.ts';
import type { DesignLook } from '../records.ts';
import { newElement } from './newElement.ts';
import { putChild } from './putChild.ts';

const ACCENTS = ['accent1', 'accent2', 'accent3', 'accent4', 'accent5', 'accent6'];

/** Gives a master and its theme colours and fonts; all that refers to them follows. */
export function applyDesign(theme: XmlElement, master: XmlElement, look: DesignLook): void {
  const { bg, ink, title, accents, displayFont, bodyFont } = look;
  const elements = partOf(theme, 'themeElements');
  const scheme = partOf(elements, 'clrScheme');
  const names = coloursOfMaster(master);
  const link = linkColour(look);
  const colours: Readonly<Record<string, string | undefined>> = {
    [names.get('bg1') ?? 'lt1']: bg,
    [names.get('tx1') ?? 'dk1']: ink,
    [names.get('bg2') ?? 'lt2']: quietGround(look),
    [names.get('tx2') ?? 'dk2']: title,
    ...Object.fromEntries(ACCENTS.map((name, at) => [name, accents[at % accents.length]])),
    hlink: link,
    folHlink: link,
  };
  for (const [name, colour] of Object.entries(colours)) {
    const named = partOf(scheme, name);
    if (!named || !colourOf(colour)) continue;
    for (const old of named.elements()) named.remove(old);
    named.insert(newElement(`<a:srgbClr val="${colour?.toUpperCase()}"/>`));
  }
  const fonts = partOf(elements, 'fontScheme');
  setFamily(partOf(partOf(fonts, 'majorFont'), 'latin'), displayFont);
  setFamily(partOf(partOf(fonts, 'minorFont'), 'latin'), bodyFont);
  followTheme(master);
}

/** What a master looks like. */
export function designOf(theme: XmlElement, master: XmlElement): DesignLook {
  const read = readTheme('', theme);
  const source = { theme: read, colourMap: coloursOfMaster(master) };
  const digits = (element: XmlElement | undefined) => {
    const seen = readColour(source, element);
    return seen && digitsOf(seen.c);
  };
  const named = (name: string) => read.colours.get(source.colourMap.get(name) ?? name) ?? '';
  const ground = groundOf(master);
  return {
    bg: digits(fillIn(ground) ?? ground) ?? named('bg1'),
    ink: named('tx1'),
    title: digits(fillIn(titleLetters(master))) ?? named('tx1'),
    accents: ACCENTS.map(named),
    displayFont: read.fonts.get('major latin') ?? '',
    bodyFont: read.fonts.get('minor latin') ?? '',
  };
}

/** Which colours of the theme the master means by "text" and "background". */
const coloursOfMaster = (master: XmlElement): ReadonlyMap<string, string> =>
  new Map(partOf(master, 'clrMap')?.attributes.map(({ local, value }) => [local, value]));

/** For what lies on the ground without standing out. */
function quietGround({ bg, ink }: DesignLook): string | undefined {
  const [front, back] = [colourOf(ink), colourOf(bg)];
  const mixed = (at: 0 | 1 | 2) => Math.round((front?.[at] ?? 0) * 0.08 + (back?.[at] ?? 0) * 0.92);
  return front && back && digitsOf([mixed(0), mixed(1), mixed(2)]);
}

/** The first accent that can be read on the ground. */
function linkColour({ bg, ink, accents }: DesignLook): string {
  const ground = luminance(colourOf(bg) ?? WHITE);
  const isReadable = (colour: string) =>
    Math.abs(luminance(colourOf(colour) ?? WHITE) - ground) > 0.35;
  return accents.find(isReadable) ?? ink;
}

const WHITE: Colour = [255, 255, 255];

function setFamily(font: XmlElement | undefined, family: string): void {
  if (!font || family === '' || font.get('typeface') === family) return;
  for (const { local } of font.attributes) font.set(local, undefined);
  font.set('typeface', family);
}

const groundOf = (master: XmlElement) => {
  const background = partOf(partOf(master, 'cSld'), 'bg');
  return partOf(background, 'bgPr') ?? partOf(background, 'bgRef');
};

const titleLetters = (master: XmlElement) =>
  partOf(partOf(partOf(partOf(master, 'txStyles'), 'titleStyle'), 'lvl1pPr'), 'defRPr');

/** What a master says itself of its ground, the colour of titles and the fonts would hide those of the design. */
function followTheme(master: XmlElement): void {
  const ground = groundOf(master);
  const own = fillIn(ground);
  const colour = (own ?? ground)?.elements()[0];
  const isPlain = own ? own.local === 'solidFill' : ground?.get('idx') === '1001';
  const sheet = partOf(master, 'cSld');
  if (sheet && !(isPlain && colour?.get('val') === 'bg1' && colour.elements().length === 0)) {
    putChild(sheet, newElement(`<p:bg><p:bgPr>${solid('bg1')}<a:effectLst/></p:bgPr></p:bg>`));
  }
  const title = titleLetters(master);
  if (title) putChild(title, newElement(solid('tx2')));
  for (const style of partOf(master, 'txStyles')?.elements() ?? []) {
    const family = style.local === 'titleStyle' ? '+mj-lt' : '+mn-lt';
    for (const one of style.all()) if (one.local === 'latin') setFamily(one, family);
  }
}
