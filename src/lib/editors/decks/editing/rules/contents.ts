import { idsOf } from '@dovrane/engines/deck/draw/shapeEffects.ts';
import { chaptersNow } from '@dovrane/engines/deck/edit/learning/chapters.ts';
import { rulesNow } from '@dovrane/engines/deck/edit/learning/rules.ts';
import { blocksNow, recordsOf } from '@dovrane/engines/deck/edit/now/learningNow.ts';
import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { sceneAt, slideKeys } from '@dovrane/engines/deck/edit/reading.ts';
import { keyAt } from '@dovrane/engines/deck/edit/writer.ts';
import type { SceneShape } from '@dovrane/engines/deck/scene.ts';
import { blockOf } from '@dovrane/engines/lessons/blocks/block.ts';
import { askedBy, blockText } from '@dovrane/engines/lessons/blocks/blockText.ts';
import { isJudgedKind } from '@dovrane/engines/lessons/kinds/judgedKinds.ts';
import { listIn, recordIn, textIn } from '@dovrane/engines/lessons/kinds/members.ts';
import type { EditorTranslator } from '../texts/editorTexts.ts';
import type { Named, RuleContext } from './encodeRule.ts';

/** Something on a slide that people work with. */
export interface DeckBlock {
  id: string;
  /** The shape that it stands in. */
  link: string;
  kind: string;
  label: string;
  /** From 0. */
  slide: number;
  /** How often one may answer; 0 for as often as one likes. */
  attempts: number;
}

/** All that rules speak of, as it is now. */
export interface DeckContents extends RuleContext {
  chapters: readonly (Named & { slides: readonly number[] })[];
  blocks: readonly DeckBlock[];
  /** The variables that are lists, by their names. */
  lists: ReadonlySet<string>;
  /** The one in sight, from 0. */
  slide: number;
  slides: readonly string[];
  slideCount: number;
  /** The words of a block or shape; nothing for one that is gone. */
  labelOf: (target: string) => string | undefined;
}

export function contentsOf(core: OpenDeck, slide: number, t: EditorTranslator): DeckContents {
  const blocks = blocksIn(core, t);
  const elements = elementsOn(core, slide, t);
  const elsewhere = linksIn(rulesNow(core)).flatMap((link) => {
    const on = core.now.indexOf(link.slice(0, link.lastIndexOf('/')));
    return on < 0 || on === slide ? [] : elementsOn(core, on, t).filter((one) => one.link === link);
  });
  const labels = new Map([
    ...[...elsewhere, ...elements].map(({ link, label }) => [link, label] as const),
    ...blocks.map(({ id, label }) => [id, label] as const),
  ]);
  const vars = recordsOf(core, 'vars');
  const slides = slideKeys(core);
  const lists = vars.filter(({ kind }) => kind === 'list').map(({ name }) => textIn(name));
  return {
    vars: vars.map(({ id, name }) => ({ id: textIn(id), name: textIn(name) })),
    lists: new Set(lists),
    chapters: chaptersNow(core),
    blocks,
    elements,
    deckTargets: elsewhere.map(({ link }) => link),
    slide,
    slides,
    slideCount: slides.length,
    labelOf: (target) => labels.get(target),
  };
}

function blocksIn(core: OpenDeck, t: EditorTranslator): DeckBlock[] {
  return blocksNow(core).flatMap((stored, at) => {
    const block = blockOf(stored);
    const link = textIn(stored['link']);
    const slide = core.now.indexOf(link.slice(0, link.lastIndexOf('/')));
    const said = askedBy(block) || (blockText(stored)[0] ?? '').replace(/^•\s*/, '');
    const attempts = isJudgedKind(block.kind) && block.allowRetry ? block.maxAttempts : 0;
    const label = shortened(said) || t('animElement', { n: at + 1 });
    return slide < 0 ? [] : [{ id: block.id, link, kind: block.kind, label, slide, attempts }];
  });
}

/** The shapes of a slide that can be clicked, shown and hidden; blocks are told apart. */
function elementsOn(core: OpenDeck, slide: number, t: EditorTranslator) {
  const key = keyAt(core, slide) ?? '';
  const asked = core.now.blockTexts.on(key);
  const elements = new Map<number, string>();
  for (const shape of sceneAt(core, slide).shapes) {
    const [id] = idsOf(shape);
    if (id === undefined || asked.has(`${id}`) || elements.get(id)) continue;
    elements.set(id, shortened(wordsOf(shape)) || (shape.alt ?? shape.name ?? ''));
  }
  return [...elements].map(([id, label], at) => ({
    link: `${key}/${id}`,
    label: label || t('animElement', { n: at + 1 }),
  }));
}

const wordsOf = ({ paras = [] }: SceneShape) =>
  paras.map((runs) => runs.map((run) => run.t).join('')).join(' ');

const shortened = (text: string) => {
  const line = text.replaceAll(/\s+/g, ' ').trim();
  return line.length > 60 ? `${line.slice(0, 59)}…` : line;
};

/** Of the shapes that rules watch or change. */
const linksIn = (rules: readonly unknown[]): string[] => {
  const targets = rules
    .map(recordIn)
    .flatMap(({ target, actions }) => [
      textIn(target),
      ...listIn(actions).map((action) => textIn(recordIn(action)['target'])),
    ]);
  return [...new Set(targets.filter((target) => target.includes('/')))];
};

const ANSWERED = ['correct', 'incorrect', 'validated', 'complete', 'slideComplete', 'perfect'];

/** What can happen to a block or shape, on a slide, or with "" anywhere in the deck: rules that wait for something else never run. */
export function triggersOf(
  target: string,
  { blocks, slides }: Pick<DeckContents, 'blocks' | 'slides'>,
): string[] {
  if (target === '') {
    const ofDeck = ['slideEnter', 'chapterComplete', 'presentationComplete', 'sessionStart'];
    return [...ofDeck, ...ANSWERED, 'attemptExhausted'];
  }
  if (slides.includes(target)) return ['slideEnter', ...ANSWERED, 'attemptExhausted'];
  const block = blocks.find(({ id }) => id === target);
  if (!block) return ['click'];
  const answered = isJudgedKind(block.kind) ? ANSWERED : [];
  return [
    ...answered,
    ...(block.attempts > 0 ? ['attemptExhausted'] : []),
    'click',
    'hover',
    'mount',
  ];
}
