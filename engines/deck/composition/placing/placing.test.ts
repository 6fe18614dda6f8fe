import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { beforeAll, expect, it } from 'vitest';
import { startTogether } from '../../../together/loroInNode.ts';
import { CrdtPresentation } from '../../crdtPresentation.ts';
import { outsideNames } from '../../edit/shapes/outsideNames.ts';
import { readDeck } from '../../read/readDeck.ts';
import { everyKind } from '../samples/everyKind.ts';
import { ResolvedMediaBag } from './mediaBag.ts';
import { compositionNeeds, placeComposition } from './placeComposition.ts';
import { placeCompositionInEngine } from './placeCompositionInEngine.ts';
import type { PlacingOptions } from './sheet.ts';

beforeAll(startTogether);

/** 180 by 180 pixels. */
const picture = new Uint8Array(
  readFileSync(join(import.meta.dirname, '../../../../static/apple-touch-icon.png')),
);
const text = (id: string, content: string, more: object = {}) => {
  const { props, ...place } = { props: {}, ...more };
  return { id, type: 'text', x: 0, y: 0, w: 960, h: 200, ...place, props: { content, ...props } };
};
function place(slides: object[], options: Partial<PlacingOptions> = {}, rest: object = {}) {
  const { pptx, warnings } = placeComposition(JSON.stringify({ slides, ...rest }), undefined, {
    interactive: true,
    ...options,
  });
  return { ...readDeck(pptx), pptx, warnings };
}

it('makes a shape or a question of every kind, and the same file each time', () => {
  const { slides, learning, pptx, warnings } = place([everyKind]);
  const names = new Set(slides[0]?.scene.shapes.map(({ name }) => name?.split(' ')[0]));
  // The slide's ground, the cells of the table, what is seen through a form only, and a box that shows what is in it.
  const others = new Set(['background', 'table', 'image', 'panel']);
  const wanted = everyKind.objects.map(({ id }) => id).filter((id) => !others.has(id));
  expect(wanted.filter((id) => !names.has(id) && id !== 'nav_arrows')).toEqual([]);
  expect(Object.values(learning['objects'] ?? {}).map((block) => Object(block).kind)).toEqual([
    'timer',
    'draggable',
    'dropZone',
    'flipCard',
    'trueFalse',
    'sorting',
    'openQuestion',
    'result',
  ]);
  expect(warnings).toEqual([
    'slide 1: icon "sun" names no glyph: drawn as the neutral "circle-dot"',
    'slide 1: a frame cannot be shown within a slide: a button leads to "https://films.example/embed/bees"',
  ]);
  expect(place([everyKind]).pptx).toEqual(pptx);
  const still = place([everyKind], { interactive: false });
  expect(still.learning['objects'] ?? {}).toEqual({});
  expect(JSON.stringify(still.slides)).toContain('01:00');
});

it('sets text as pages do, on a canvas of any width', () => {
  const content = '1. One\n   - **in** it\n2. Two';
  const props = { fontSize: 20, lineHeight: 1.5, padding: 10, color: { token: 'accent' } };
  const { slides, size } = place(
    [{ objects: [text('a', content, { x: 48, props })] }],
    {},
    {
      canvas: { width: 960, height: 720 },
      visual_style: { colors: { accent: '#123456' } },
    },
  );
  expect(size).toEqual([12_192_000, 9_144_000]);
  const [shape] = slides[0]?.scene.shapes ?? [];
  // A pixel is a point here.
  expect(shape).toMatchObject({
    x: 609_600,
    ins: [127_000, 127_000, 127_000, 127_000],
    bul: ['1.', '•', '2.'],
    lsp: [-3000, -3000, -3000],
    paras: [[{ t: 'One', sz: 2000, c: '123456' }], [{ b: 1 }, { t: ' it' }], [{ t: 'Two' }]],
  });
});

it('fills the title of the layout with what a slide is about', () => {
  const objects = [
    text('small', 'Page 1'),
    text('large', '# Bees', { y: 300, props: { fontSize: 60 } }),
  ];
  const { slides } = place([{ objects }], { templatePlaceholders: true });
  expect(slides[0]?.name).toBe('Bees');
  expect(place([{ objects }]).slides[0]?.name).not.toBe('Bees');
});

it('has rules name what they are about as the deck does', () => {
  const show = { kind: 'show', target: 'secret' };
  const first = {
    id: 'first',
    objects: [
      text('button', 'Press', { gameEvents: [{ trigger: 'click', actions: [show] }] }),
      text('secret', 'Here', { visible: false }),
      { id: 'q', type: 'true_false', props: { statement: 'So?', falseFeedback: 'No.' } },
    ],
    gameEvents: [{ trigger: 'slideEnter', actions: [{ kind: 'goToSlideId', id: 'second' }] }],
  };
  const second = { id: 'second', title: 'End', objects: [], chapterAnchor: null };
  const rest = {
    varDeclarations: [{ name: 'score', kind: 'number', initial: '1' }],
    gameVars: { score: 5, seen: ['a', 'b'], done: false },
    gameEvents: [{ trigger: 'correct', target: 'q', actions: [] }],
  };
  const { learning, slides } = place([first, second], {}, rest);
  const listOf = (kind: string) => Object.values(learning[kind] ?? {});
  expect(listOf('events')).toMatchObject([
    { trigger: 'sessionStart', actions: [{ kind: 'hide', target: '256/3' }] },
    { trigger: 'correct', target: 'b256-4' },
    { trigger: 'slideEnter', target: '256', actions: [{ id: '257' }] },
    { trigger: 'click', target: '256/2', actions: [{ kind: 'show', target: '256/3' }] },
  ]);
  expect(slides.map(({ key }) => key)).toEqual(['256', '257']);
  // Otherwise the rule could not bring it into sight.
  expect(slides[0]?.scene.hidden_ids ?? []).toEqual([]);
  expect(listOf('vars')).toMatchObject([
    { name: 'score', kind: 'number', initial: '5' },
    { name: 'seen', kind: 'list', initial: 'a,b' },
    { name: 'done', kind: 'bool', initial: 'false' },
  ]);
  expect(listOf('chapters')).toMatchObject([{ name: 'End', slides: [1] }]);
  expect(listOf('objects')).toMatchObject([{ trueFeedback: 'No.', falseFeedback: '' }]);
});

it('links pictures that lie beside it, and brings them into the file that is given away', () => {
  const image = { id: 'bee', type: 'image', w: 400, h: 200, props: { image: './assets/bee.png' } };
  const json = JSON.stringify({
    slides: [{ objects: [image], background: { variant: 'image', image: 'ground.png' } }],
  });
  const options = '{"imageRef":true}';
  expect(CrdtPresentation.compositionNeeds(json, options)).toBe('[]');
  expect(compositionNeeds(json).map(({ key }) => key)).toEqual(['ground.png', './assets/bee.png']);
  const deck = CrdtPresentation.fromComposition(json, new ResolvedMediaBag(), options);
  const names = outsideNames(deck);
  expect(names.toSorted()).toEqual(['current/assets/bee.png', 'current/ground.png']);
  for (const name of names) deck.outside.set(name, picture);
  const linked = JSON.parse(deck.slideJson(0));
  expect(linked.shapes).toMatchObject([{ img: 'current/assets/bee.png', fit: 'cover' }]);

  const { slides, media } = readDeck(deck.toPptx('en'));
  deck.free();
  // A square in a box that is twice as wide as high.
  const [shown] = slides[0]?.scene.shapes ?? [];
  expect(shown?.crop).toEqual({ l: 0, t: 25_000, r: 0, b: 25_000 });
  expect(shown?.fit).toBeUndefined();
  expect(media.get(shown?.img ?? '')).toEqual(picture);
  expect(media.size).toBe(2);
});

it('takes a stranger’s file without what could do harm, and says what is missing', () => {
  const glyph = { body: '<path d="M0 0" onload="alert(1)"/>' };
  const round = { type: 'clip_shape', props: { targetId: 'b' } };
  const { warnings, slides, pptx } = place([
    {
      objects: [
        { id: 'i', type: 'icon', props: { icon: 'x', glyph, color: 'red;background:url(//a)' } },
        {
          id: 'p',
          type: 'image',
          props: { image: { value: 'https://a.example/bee.png', alt: 'A bee' } },
        },
        { id: 'up', type: 'image', props: { image: '../../secret.png' } },
        { ...round, id: 'a' },
        { ...round, id: 'b', props: { targetId: 'a' } },
        text('t', '[go](javascript:alert(1)) <script>alert(2)</script>"><a:evil/>'),
      ],
    },
  ]);
  expect(slides).toHaveLength(1);
  expect(new TextDecoder().decode(pptx)).not.toContain('a.example');
  expect(JSON.stringify(slides)).not.toMatch(/alert|"url"|secret\.png"[^}]*img/);
  expect(warnings.map((one) => one.slice(9, 30))).toEqual([
    'icon "x" names no gly',
    'colour "red;backgroun',
    'picture "A bee" canno',
    'picture "../../secret',
  ]);
  for (const json of ['{}', '{"slides":[{"template":"quote"}]}']) {
    expect(() => placeComposition(json)).toThrow();
  }
});

it('asks for what it needs, and goes on without what nobody has', async () => {
  const icon = (id: string, props: object) => ({ id, type: 'icon', props });
  const own = { body: '<path d="M0 0L32 32"/>', width: 32 };
  const objects = [
    icon('a', { icon: 'mine', glyph: own }),
    icon('b', { icon: 'sun' }),
    icon('c', { icon: 'gone' }),
    { id: 'p', type: 'image', props: { image: 'bee.png' } },
  ];
  const asked: string[] = [];
  const { presentation, warnings } = await placeCompositionInEngine(
    { slides: [{ objects }] },
    { CrdtPresentation, ResolvedMediaBag },
    (address) => (asked.push(address), { bytes: picture, ext: 'png' }),
    {
      iconResolver: async (name) => {
        asked.push(name);
        return name === 'sun' ? { body: '<circle cx="5" cy="5" r="4"/>', view: 10 } : undefined;
      },
    },
  );
  expect(asked).toEqual(['sun', 'gone', 'bee.png']);
  expect(warnings).toEqual(['icon "gone" names no glyph: drawn as the neutral "circle-dot"']);
  expect(JSON.parse(presentation.slideJson(0)).shapes[0].paths[0].w).toBe(32_000);
  expect(presentation.mediaNames()).toBe('["image1.png"]');
  presentation.free();
});
