import { CrdtPresentation } from '../../crdtPresentation.ts';
import type { SlideScene } from '../../scene.ts';
import type { OpenDeck } from '../openDeck.ts';
import { sceneAt, slideKeys } from '../reading.ts';
import { newDeck } from '../../write/newDeck.ts';

const words = (text: string) => [{ text }];

/** A deck with a title, points, a table and a chart, each on a slide of its own. */
export const sampleDeck = (): Uint8Array =>
  newDeck({
    title: 'Plan',
    language: 'en',
    slides: [
      { kind: 'title', title: 'Plan', points: [{ level: 0, words: words('for a garden') }] },
      {
        kind: 'content',
        title: 'Beds',
        points: [
          { level: 0, words: [{ text: 'Two ' }, { text: 'wide', bold: true }, { text: ' beds' }] },
          { level: 0, words: words('A path') },
        ],
        steps: true,
        notes: 'Show the plan',
      },
      {
        kind: 'content',
        title: 'Plants',
        shows: {
          kind: 'table',
          rows: [
            [words('Plant'), words('Bed')],
            [words('Kale'), words('1')],
          ],
        },
      },
      {
        kind: 'content',
        title: 'Harvest',
        shows: {
          kind: 'chart',
          form: 'columns',
          categories: ['May'],
          series: [{ name: 'kg', values: [3] }],
        },
      },
    ],
  });

type Asked<Deck> = ReturnType<typeof askedOf> & { deck: Deck };

/** The deck with what tests ask of its slides. */
export function openSample(): Asked<CrdtPresentation>;
export function openSample<Deck extends OpenDeck>(deck: Deck): Asked<Deck>;
export function openSample(deck: OpenDeck = CrdtPresentation.fromPptx(sampleDeck())) {
  return { deck, ...askedOf(deck) };
}

function askedOf(deck: OpenDeck) {
  const scene = (slide: number): SlideScene => sceneAt(deck, slide);
  return {
    scene,
    keys: () => slideKeys(deck),
    /** Paragraph by paragraph; bold letters stand between stars. */
    texts: (slide: number) =>
      scene(slide).shapes.map(({ paras = [] }) =>
        paras.map((runs) => runs.map(({ t, b }) => (b ? `*${t}*` : t)).join('')).join('\n'),
      ),
    /** The number of the run that says this. */
    runOf: (slide: number, text: string) =>
      scene(slide)
        .shapes.flatMap(({ paras = [] }) => paras.flat())
        .findIndex(({ t }) => t === text),
  };
}
