import { CrdtPresentation } from '@dovrane/engines/deck/crdtPresentation.ts';
import { measureTextInk } from '@dovrane/engines/deck/draw/text/measureTextInk.ts';
import type { SlideScene } from '@dovrane/engines/deck/scene.ts';
import { engineWith } from '@dovrane/engines/text/samples/enginesInTests.ts';
import { THEMES } from '@dovrane/engines/themes/themes.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { beforeAll, expect, test } from 'vitest';

const WIDTH = 960;

/** As long as words in titles and lists get. */
const WORDS = {
  fr: 'Internationalisation professionnellement',
  en: 'Internationalisation responsibilities',
  de: 'Lebensversicherungen Geschwindigkeiten',
  it: 'Internazionalizzare responsabilizzazione',
  es: 'Internacionalización responsabilidades',
  pt: 'Internacionalização responsabilidades',
};

beforeAll(startTogether);

const fonts = Object.values(THEMES).map((theme) => [theme.fonts.heading, theme.fonts.body]);
const pairs = [...new Map(fonts.map((pair) => [pair.join(' and '), pair])).values()];

test.each(pairs)('no layout cuts a word in two in %s and %s', (displayFont, bodyFont) => {
  const engine = engineWith(displayFont ?? '', bodyFont ?? '');
  const deck = CrdtPresentation.blank();
  const colours = { bg: 'FFFFFF', ink: '000000', title: '000000', accents: [] };
  deck.setDesign('test', '', {
    ...colours,
    displayFont: displayFont ?? '',
    bodyFont: bodyFont ?? '',
  });
  const [wide, high] = deck.slideSize();
  const scale = WIDTH / wide;
  const cut = JSON.parse(deck.layoutsJson()).flatMap(
    ({ id, type }: { id: string; type: string }) => {
      deck.addSlideAfterWithLayout(deck.slideUid(0), id);
      const scene: SlideScene = JSON.parse(deck.slideJson(1));
      return Object.entries(WORDS).flatMap(([language, t]) => {
        const shapes = scene.shapes.map((shape) => ({
          ...shape,
          paras: (shape.paras ?? []).map((runs) => runs.map((run) => ({ ...run, t }))),
        }));
        const lines = measureTextInk(
          { ...scene, shapes },
          WIDTH,
          high * scale,
          scale,
          engine,
        ).flatMap(({ name, paras }) =>
          paras.flatMap((para) => para.lines.map((line) => ({ name, ...line }))),
        );
        return lines.flatMap(({ name, brokenWord }) =>
          brokenWord ? [`${type}, ${language}, ${name}: ${brokenWord}`] : [],
        );
      });
    },
  );
  deck.free();
  expect(cut).toEqual([]);
});
