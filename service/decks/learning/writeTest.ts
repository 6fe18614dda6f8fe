import { putRule } from '@dovrane/engines/deck/edit/learning/rules.ts';
import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { sceneAt, slideKeys } from '@dovrane/engines/deck/edit/reading.ts';
import { duplicateSlide, setHidden } from '@dovrane/engines/deck/edit/slides/editSlides.ts';
import { keyAt } from '@dovrane/engines/deck/edit/writer.ts';
import type { SceneRun } from '@dovrane/engines/deck/scene.ts';
import { letFollow } from '../../area/letFollow.ts';
import type { ActingCall, ToolResult } from '../../area/tool.ts';
import { words } from '../../area/words.ts';
import type { DeckSeat } from '../room/deckSeat.ts';
import { addSlide } from '../slides/addSlide.ts';
import { askOnSlide } from '@dovrane/engines/deck/edit/slides/askOnSlide.ts';
import { questionsAbout, type SlideQuestion, type SlideSaid } from './questionsAbout.ts';

const QUESTION = words(
  'Question {{n}}',
  'Question {{n}}',
  'Frage {{n}}',
  'Domanda {{n}}',
  'Pregunta {{n}}',
  'Pergunta {{n}}',
);
const ASKS = words(
  'Qu’est-ce qui va avec « {{title}} » ?',
  'What goes with “{{title}}”?',
  'Was gehört zu «{{title}}»?',
  'Che cosa va con «{{title}}»?',
  '¿Qué va con «{{title}}»?',
  'O que vai com «{{title}}»?',
);
const BELONGS = words(
  'Cela va avec « {{title}} ».',
  'That goes with “{{title}}”.',
  'Das gehört zu «{{title}}».',
  'Questo va con «{{title}}».',
  'Eso va con «{{title}}».',
  'Isso vai com «{{title}}».',
);

/** About as long as people take to see that something new begins. */
const PACE_MS = 900;

/**
 * Questions about what the slides say, behind them. A wrong answer leads to a hidden copy of the slide that explains it, and
 * from there the test goes on.
 */
export async function writeTest(call: ActingCall, seat: DeckSeat): Promise<ToolResult> {
  const { stopped, run } = call;
  const { deck } = seat;
  const say = (text: string) => (title: string) => text.replace('{{title}}', () => title);
  const questions = questionsAbout(saidIn(deck), {
    asks: say(ASKS[run.locale]),
    belongs: say(BELONGS[run.locale]),
  });
  if (questions.length === 0)
    return { ok: false, output: 'The slides say too little to ask about.' };
  for (const [at, question] of questions.entries()) {
    if (at > 0) await letFollow(call, PACE_MS);
    if (stopped.aborted || seat.isOver())
      return { ok: false, output: 'It was stopped before the end.' };
    deck.history.step();
    const slide = putQuestion(deck, question, QUESTION[run.locale].replace('{{n}}', `${at + 1}`));
    seat.point(slide);
  }
  return { ok: true, output: `${questions.length}` };
}

/** Answers the number of its slide. */
function putQuestion(deck: OpenDeck, { key, kind, members }: SlideQuestion, title: string): number {
  const slide = slideKeys(deck).length;
  addSlide(deck, { after: slide, title, points: [] }, new Map());
  const id = askOnSlide(deck, slide, kind, members);
  const explains = duplicateSlide(deck, key, keyAt(deck, slide));
  setHidden(deck, explains, true);
  const actions = [{ kind: 'goToSlide', index: deck.now.indexOf(explains) }];
  putRule(deck, { trigger: 'incorrect', target: id, conditions: [], actions });
  return slide;
}

/** The slides that say something in points, and ask nothing themselves. */
function saidIn(deck: OpenDeck): SlideSaid[] {
  return slideKeys(deck).flatMap((key, slide) => {
    if (deck.now.isHidden(key) || deck.now.blockTexts.on(key).size > 0) return [];
    const [title = [], ...rest] = sceneAt(deck, slide).shapes.flatMap(({ paras, awaits, cell }) =>
      paras && !awaits && !cell ? [paras.map(textOf)] : [],
    );
    const points = rest.flat().filter((line) => line.length > 2 && line.length < 160);
    return points.length > 0 ? { key, title: title.join(' '), points } : [];
  });
}

const textOf = (runs: readonly SceneRun[]) =>
  runs
    .map(({ t }) => t)
    .join('')
    .trim();
