import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { sceneAt, slideKeys } from '@dovrane/engines/deck/edit/reading.ts';
import { say } from '@dovrane/engines/deck/edit/review/chat.ts';
import { setFrame } from '@dovrane/engines/deck/edit/shapes/frames.ts';
import { deleteSlide } from '@dovrane/engines/deck/edit/slides/editSlides.ts';
import { writeShape } from '@dovrane/engines/deck/edit/text/editText.ts';
import { keyAt } from '@dovrane/engines/deck/edit/writer.ts';
import * as v from 'valibot';
import { letFollow } from '../../area/letFollow.ts';
import { tool, type ActingCall, type ToolResult } from '../../area/tool.ts';
import { readyPictures } from '../../documents/readyPictures.ts';
import {
  askedOn,
  changeLearning,
  learningSteps,
  rulesOf,
  type LearningStep,
} from '../learning/changeLearning.ts';
import { writeTest } from '../learning/writeTest.ts';
import { addSlide } from '../slides/addSlide.ts';
import type { DeckSeat } from './deckSeat.ts';
import { inRoom } from './inRoom.ts';

const artifact = v.pipe(
  v.string(),
  v.description('The id of the deck, or its title when it was made in this conversation'),
);
const slide = v.pipe(v.number(), v.integer(), v.minValue(1), v.description('Counted from 1'));
const shape = v.pipe(v.number(), v.integer(), v.minValue(1), v.description('As read_deck counts'));
const share = v.pipe(v.number(), v.minValue(0), v.maxValue(100));

const step = v.variant('does', [
  v.object({
    does: v.literal('write'),
    slide,
    shape,
    text: v.pipe(v.string(), v.maxLength(10_000), v.description('Its whole text from now on')),
  }),
  v.object({
    does: v.literal('move'),
    slide,
    shape,
    left: v.pipe(share, v.description('All four in percent of the slide')),
    top: share,
    width: share,
    height: share,
  }),
  v.object({
    does: v.literal('add'),
    after: v.pipe(v.number(), v.integer(), v.minValue(0), v.description('0 for the beginning')),
    title: v.string(),
    points: v.optional(v.array(v.string()), []),
    picture: v.optional(v.pipe(v.string(), v.description('A file of the conversation'))),
  }),
  v.object({ does: v.literal('remove'), slide }),
  ...learningSteps,
]);
type DeckStep = v.InferOutput<typeof step>;

/** What agents do in decks that people edit: they come into the room, and everybody sees them work. */
export const roomTools = {
  read_deck: tool({
    does: 'Reads a deck that people edit, as it is now: the texts of all slides, with the numbers of their shapes.',
    args: v.object({ artifact }),
    act: (call, { artifact }) => {
      const read = ({ deck }: DeckSeat) => found(textOf(deck));
      return inRoom(call, artifact, read, { reads: true });
    },
  }),

  change_deck: tool({
    does: 'Changes a deck that people edit, step by step, while they go on. They see it happen, and can take all of it back. Read the deck first.',
    args: v.object({ artifact, steps: v.pipe(v.array(step), v.minLength(1), v.maxLength(50)) }),
    // Whoever called the agent from there wants this, and need not be asked in the conversation.
    changes: 'files',
    act: (call, { artifact, steps }) =>
      inRoom(call, artifact, (seat, canWrite) =>
        canWrite
          ? change(call, seat, steps)
          : { ok: false, output: 'The person may not write there.' },
      ),
  }),

  write_deck_test: tool({
    does: 'Writes a test about what the slides of a deck say.',
    args: v.object({ artifact }),
    played: true,
    changes: 'files',
    act: (call, { artifact }) =>
      inRoom(call, artifact, (seat, canWrite) =>
        canWrite ? writeTest(call, seat) : { ok: false, output: 'The person may not write there.' },
      ),
  }),

  write_in_deck_chat: tool({
    does: 'Writes a message into the conversation that a deck carries, for all who edit it.',
    args: v.object({ artifact, text: v.pipe(v.string(), v.trim(), v.minLength(1)) }),
    changes: 'files',
    act: (call, { artifact, text }) =>
      inRoom(call, artifact, ({ deck }, canWrite) => {
        const isSaid = canWrite && say(deck, { role: 'agent', author: '', text }) !== '';
        return { ok: isSaid, output: isSaid ? 'Said.' : 'The person may not write there.' };
      }),
  }),
};

const found = (output: string): ToolResult => ({ ok: true, output });

function textOf(deck: OpenDeck): string {
  const slides = slideKeys(deck).map((key, slide) => {
    const texts = sceneAt(deck, slide).shapes.map(({ paras = [], name = '' }, at) => {
      const text = paras.map((runs) => runs.map(({ t }) => t).join('')).join(' / ');
      return `  ${at + 1}. ${text || `(${name || 'no text'})`}`;
    });
    return [`Slide ${slide + 1}`, ...texts, ...askedOn(deck, key)].join('\n');
  });
  return [...slides, ...rulesOf(deck)].join('\n\n');
}

/** About as fast as people follow. */
const PACE_MS = 900;

async function change(
  call: ActingCall,
  seat: DeckSeat,
  steps: readonly DeckStep[],
): Promise<ToolResult> {
  const { service, run, stopped } = call;
  const wanted = steps.flatMap((one) => (one.does === 'add' && one.picture ? [one.picture] : []));
  const pictures = await readyPictures(service, run, wanted);
  const failed: string[] = [];
  for (const [at, one] of steps.entries()) {
    if (at > 0) await letFollow(call, PACE_MS);
    if (stopped.aborted || seat.isOver()) {
      return { ok: false, output: 'It was stopped, or somebody took it back. Ask what they want.' };
    }
    const { deck } = seat;
    deck.history.step();
    if (one.does === 'add') seat.point(Math.max(0, one.after - 1));
    else if ('slide' in one) seat.point(one.slide - 1);
    if (one.does === 'ask' || one.does === 'rule' || one.does === 'variable') {
      const why = changeLearning(deck, one);
      if (why !== '') failed.push(`${at + 1} (${why})`);
      continue;
    }
    const isDone = one.does === 'add' ? addSlide(deck, one, pictures) : doStep(deck, one);
    if (!isDone) failed.push(`${at + 1}`);
  }
  const output =
    failed.length === 0
      ? 'All of it stands there now.'
      : `These steps could not be done: ${failed.join(', ')}. Read the deck again.`;
  return { ok: failed.length < steps.length, output };
}

function doStep(deck: OpenDeck, one: Exclude<DeckStep, LearningStep | { does: 'add' }>): boolean {
  const at = one.slide - 1;
  if (one.does === 'remove') return deleteSlide(deck, keyAt(deck, at) ?? '');
  // It must have been read, since shapes are numbered as scenes have them.
  sceneAt(deck, at);
  if (one.does === 'write') return writeShape(deck, at, one.shape - 1, one.text);
  const [width, height] = deck.size;
  return setFrame(deck, at, one.shape - 1, {
    x: (one.left * width) / 100,
    y: (one.top * height) / 100,
    w: (one.width * width) / 100,
    h: (one.height * height) / 100,
  });
}
