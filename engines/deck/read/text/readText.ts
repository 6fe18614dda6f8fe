import type { XmlElement } from '../../../office/xmlNodes.ts';
import type { Flag, ParagraphAlignment, SceneRun, SceneShape } from '../../scene.ts';
import type { InheritedText, SlideContext } from '../context.ts';
import { isOn, numberOf, partOf } from '../names.ts';
import { bodyLook } from './bodyLook.ts';
import { bulletsOf, type Bullet } from './bullets.ts';
import { paragraphRuns } from './paragraphRuns.ts';
import { attributeOf, childOf, nearer, sourcesOfLevel } from './textSources.ts';

type ParagraphLists = 'paras' | 'pa' | 'lk' | 'lsp' | 'spb' | 'spa' | 'ml' | 'ind' | 'bul' | 'bulc';
export type SceneText = Required<Pick<SceneShape, ParagraphLists>> &
  Pick<SceneShape, 'rtl'> &
  ReturnType<typeof bodyLook>;

interface Paragraph {
  runs: SceneRun[];
  alignment: ParagraphAlignment;
  rightToLeft: boolean;
  lineSpacing: number;
  before: number;
  after: number;
  margin: number;
  indent: number;
  bullet: Bullet;
}

const ALIGNMENTS: Readonly<Record<string, ParagraphAlignment>> = {
  ctr: 1,
  r: 2,
  just: 3,
  justLow: 3,
  dist: 3,
  thaiDist: 3,
};

/** What a text body says, each of its properties taken from the nearest who names it. */
export function readText(
  body: XmlElement,
  context: SlideContext,
  inherited: InheritedText,
): SceneText {
  const from = [body, ...inherited];
  const bullet = bulletsOf(context);
  const paragraphs = body
    .elements()
    .filter(({ local }) => local === 'p')
    .map((paragraph) => readParagraph(paragraph, from, context, bullet));
  return {
    paras: paragraphs.map(({ runs }) => runs),
    pa: paragraphs.map(({ alignment }) => alignment),
    ...(paragraphs.some(({ rightToLeft }) => rightToLeft) && {
      rtl: paragraphs.map(({ rightToLeft }): Flag => (rightToLeft ? 1 : 0)),
    }),
    lk: paragraphs.map(({ bullet }) => bullet.kind),
    lsp: paragraphs.map(({ lineSpacing }) => lineSpacing),
    // Above the first one is nothing that it could keep away from.
    spb: paragraphs.map(({ before }, at) => (at === 0 ? 0 : before)),
    spa: paragraphs.map(({ after }) => after),
    ml: paragraphs.map(({ margin }) => margin),
    ind: paragraphs.map(({ indent }) => indent),
    bul: paragraphs.map(({ bullet }) => bullet.sign),
    bulc: paragraphs.map(({ bullet }) => bullet.colour),
    ...bodyLook(from),
  };
}

function readParagraph(
  paragraph: XmlElement,
  inherited: readonly XmlElement[],
  context: SlideContext,
  bulletFor: ReturnType<typeof bulletsOf>,
): Paragraph {
  const own = partOf(paragraph, 'pPr');
  const level = Math.min(Math.max(numberOf(own?.get('lvl')) ?? 0, 0), 8);
  const below = sourcesOfLevel(inherited, level);
  const from = nearer(own, below.paragraph);
  const runs = paragraphRuns(paragraph, nearer(partOf(own, 'defRPr'), below.run), context);
  const size = Math.max(...runs.map(({ sz = 0 }) => sz));
  const rightToLeft = isOn(attributeOf(from, 'rtl'));
  return {
    runs,
    alignment: ALIGNMENTS[attributeOf(from, 'algn') ?? (rightToLeft ? 'r' : '')] ?? 0,
    rightToLeft,
    lineSpacing: lineSpacing(childOf(from, 'lnSpc')),
    before: room(childOf(from, 'spcBef'), size),
    after: room(childOf(from, 'spcAft'), size),
    margin: numberOf(attributeOf(from, 'marL')) ?? 0,
    indent: numberOf(attributeOf(from, 'indent')) ?? 0,
    bullet: bulletFor(
      from,
      level,
      runs.every(({ t }) => t === ''),
    ),
  };
}

function lineSpacing(said: XmlElement | undefined): number {
  const points = numberOf(partOf(said, 'spcPts')?.get('val'));
  return points ? -points : (numberOf(partOf(said, 'spcPct')?.get('val')) ?? 100_000);
}

function room(said: XmlElement | undefined, size: number): number {
  const share = numberOf(partOf(said, 'spcPct')?.get('val')) ?? 0;
  return numberOf(partOf(said, 'spcPts')?.get('val')) ?? Math.round((share * size) / 100_000);
}
