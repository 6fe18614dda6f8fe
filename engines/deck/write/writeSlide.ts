import { escapeAttribute, escapeText } from '../../office/xmlEscapes.ts';
import { CHART } from '../../office/names.ts';
import type { Place } from '../scene.ts';
import { NAMESPACES, putXml, shapeTree } from './deckParts.ts';
import { fittedBody, scaleToFit } from './fitText.ts';
import type { NewPicture, NewPoint, NewSlide } from './newSlide.ts';
import { BELOW_TITLE, DECK_TITLE, LEFT, RIGHT, TITLE, transform, WHOLE } from './places.ts';
import { SLIDE_NUMBER, type LayoutName } from './template/layouts.ts';
import { INDENT, OPENING_SIZE, POINT_SIZES, SUBTITLE_SIZE, TITLE_SIZE } from './template/sizes.ts';
import { putChart } from './writeChart.ts';
import { writeSteps } from './writeSteps.ts';
import { TABLE, writeTable } from './writeTable.ts';
import { textOf, writeParagraph, type SlidePart } from './writeWords.ts';

/** The layout that has the places for what a slide holds. */
export function layoutOf({ kind, points = [], shows }: NewSlide): LayoutName {
  if (kind !== 'content') return kind;
  return points.length > 0 && shows ? 'twoContents' : 'content';
}

const POINTS = 3;

/** Puts a slide into its part; `foot` is the title of the deck. */
export function putSlide(slide: NewSlide, at: SlidePart, foot: string): void {
  const { kind, title, points = [], shows, steps = false } = slide;
  const isContent = kind === 'content';
  const isHalf = layoutOf(slide) === 'twoContents';
  const shapes = [writeTitle(slide, at)];
  if (points.length > 0) {
    const place = isContent ? (isHalf ? LEFT : WHOLE) : BELOW_TITLE;
    shapes.push(writePoints(points, kind, place, at));
  }
  if (isContent && shows) {
    const spot = isHalf ? { place: RIGHT, index: 2 } : { place: WHOLE, index: 1 };
    shapes.push(writeObject(shows, title, spot, at));
  }
  if (isContent) shapes.push(writeFeet(foot, at));
  const timing = steps && isContent && points.length > 0;
  const levels = points.map(({ level }) => level);
  putXml(
    at.file,
    at.part,
    'slide',
    `<p:sld ${NAMESPACES}>${shapeTree(shapes.join(''))}<p:clrMapOvr><a:masterClrMapping/></p:clrMapOvr>${timing ? writeSteps(POINTS, levels) : ''}</p:sld>`,
  );
}

const shape = (id: number, name: string, as: string, text: string) =>
  `<p:sp><p:nvSpPr><p:cNvPr id="${id}" name="${name}"/><p:cNvSpPr><a:spLocks noGrp="1"/></p:cNvSpPr><p:nvPr><p:ph ${as}/></p:nvPr></p:nvSpPr><p:spPr/><p:txBody>${text}</p:txBody></p:sp>`;

function writeTitle({ kind, title }: NewSlide, at: SlidePart): string {
  const [place, size] = kind === 'content' ? [TITLE, TITLE_SIZE] : [DECK_TITLE, OPENING_SIZE];
  const scale = scaleToFit([{ text: title, size: size / 100, before: 0, indent: 182_880 }], place);
  const type = kind === 'title' ? 'ctrTitle' : 'title';
  const text = writeParagraph([{ text: title }], at);
  return shape(2, 'Title', `type="${type}"`, `${fittedBody(scale)}<a:lstStyle/>${text}`);
}

function writePoints(
  points: readonly NewPoint[],
  kind: NewSlide['kind'],
  place: Place,
  at: SlidePart,
): string {
  const isContent = kind === 'content';
  const sizes = POINT_SIZES[place === LEFT ? 'half' : 'whole'];
  const deepest = sizes.length - 1;
  const levels = points.map(({ level }) => (isContent ? Math.min(level, deepest) : 0));
  const fitted = points.map(({ words }, index) => {
    const level = levels[index] ?? 0;
    const size = ((isContent && sizes[level]) || SUBTITLE_SIZE) / 100;
    const before = level === 0 ? 14 : 6;
    return { text: textOf(words), size, before, indent: 182_880 + (level + 1) * INDENT };
  });
  const paragraphs = points.map(({ words }, index) => {
    const level = levels[index] ?? 0;
    return writeParagraph(words, at, level > 0 ? `<a:pPr lvl="${level}"/>` : '');
  });
  const text = `${fittedBody(scaleToFit(fitted, place))}<a:lstStyle/>${paragraphs.join('')}`;
  const type = { title: 'type="subTitle" ', section: 'type="body" ', content: '' }[kind];
  return shape(POINTS, 'Text', `${type}idx="1"`, text);
}

function writeFeet(foot: string, { language }: SlidePart): string {
  const lang = `lang="${escapeAttribute(language)}"`;
  const text = (inside: string) => `<a:bodyPr/><a:lstStyle/><a:p>${inside}</a:p>`;
  const named = text(`<a:r><a:rPr ${lang}/><a:t>${escapeText(foot)}</a:t></a:r>`);
  return (
    shape(5, 'Footer', 'type="ftr" sz="quarter" idx="11"', named) +
    shape(6, 'Slide number', 'type="sldNum" sz="quarter" idx="12"', text(SLIDE_NUMBER))
  );
}

interface Spot {
  place: Place;
  /** Which place of the layout it fills. */
  index: number;
}

function writeObject(
  shows: NonNullable<NewSlide['shows']>,
  title: string,
  { place, index }: Spot,
  at: SlidePart,
): string {
  if (shows.kind === 'picture') return writePicture(shows, { place, index }, at);
  const frame = (name: string, h: number, uri: string, inside: string) =>
    `<p:graphicFrame><p:nvGraphicFramePr><p:cNvPr id="4" name="${name}" descr="${escapeAttribute(title)}"/><p:cNvGraphicFramePr><a:graphicFrameLocks noGrp="1"/></p:cNvGraphicFramePr><p:nvPr><p:ph idx="${index}"/></p:nvPr></p:nvGraphicFramePr>${transform({ ...place, h }, 'p')}<a:graphic><a:graphicData uri="${uri}">${inside}</a:graphicData></a:graphic></p:graphicFrame>`;
  if (shows.kind === 'table') {
    const { xml, height } = writeTable(shows, place, at);
    return frame('Table', height, TABLE, xml);
  }
  const part = at.part.replace('slides/slide', 'charts/chart');
  putChart(at.file, part, shows);
  const id = at.file.relate(at.part, 'chart', part);
  return frame('Chart', place.h, CHART, `<c:chart xmlns:c="${CHART}" r:id="${id}"/>`);
}

/** As large as its place allows, in the middle of it. */
function writePicture(picture: NewPicture, { place, index }: Spot, at: SlidePart): string {
  const { bytes, type, width, height, alt } = picture;
  const part = at.part.replace('slides/slide', 'media/image').replace(/xml$/, type);
  at.file.put(part, bytes, `image/${type}`);
  const id = at.file.relate(at.part, 'image', part);
  const scale = Math.min(place.w / width, place.h / height);
  const [w, h] = [Math.round(width * scale), Math.round(height * scale)];
  const x = Math.round(place.x + (place.w - w) / 2);
  const y = Math.round(place.y + (place.h - h) / 2);
  return `<p:pic><p:nvPicPr><p:cNvPr id="4" name="Picture" descr="${escapeAttribute(alt)}"/><p:cNvPicPr><a:picLocks noGrp="1" noChangeAspect="1"/></p:cNvPicPr><p:nvPr><p:ph idx="${index}"/></p:nvPr></p:nvPicPr><p:blipFill><a:blip r:embed="${id}"/><a:stretch><a:fillRect/></a:stretch></p:blipFill><p:spPr>${transform({ x, y, w, h })}<a:prstGeom prst="rect"><a:avLst/></a:prstGeom></p:spPr></p:pic>`;
}
