import { describe, expect, test } from 'vitest';
import { readProps } from './blocks.ts';
import { faultsInBlock } from './faults.ts';
import { filesOfLesson, withPaths } from './files.ts';
import { lessonInEntry, readFlowBlock, readLesson } from './lesson.ts';
import { isScoredBlock, scoredKeys } from './scored.ts';

const scene = (choice: object) => ({
  type: 'scenario',
  props: { scenes: [{ choices: [choice] }] },
});

test.each([
  [{ type: 'quiz' }, true],
  [{ type: 'Quiz' }, false],
  [{ type: 'labeled_graphic', props: { mode: 'explore' } }, false],
  [{ type: 'labeled_graphic', props: { mode: 'find_all' } }, true],
  [scene({ points: 5 }), true],
  [scene({ points: 0 }), false],
  [scene({}), false],
  [{ type: 'scenario', props: { scored: true } }, true],
  [{ type: 'scenario', props: { choices: [{ points: 1 }] } }, true],
])('%j counts toward the score: %s', (block, counts) => {
  expect(isScoredBlock(readFlowBlock(block))).toBe(counts);
});

test('a lesson that lacks nearly everything can be read', () => {
  expect(readLesson({ title: 'Rivers' })).toBeUndefined();
  const lesson = readLesson({ sections: [{}, { blocks: [{ type: 'mcq' }, null] }] });
  expect(lesson).toMatchObject({ title: '', coverStyle: 'plain', meta: { description: '' } });
  expect(lesson && scoredKeys(lesson)).toEqual(['s1-b0']);
  expect(readProps('quiz', { questions: [{ options: 'none' }] })).toMatchObject({
    passingScore: 0.7,
    shuffleOptions: true,
    questions: [{ points: 1, options: [] }],
  });
});

test('an exported flow gets what its package says of it', () => {
  const sections = [{ title: 'One' }];
  const exported = {
    meta: { title: 'Rivers', locale: 'fr', by: 'x' },
    flow: { sections, title: '' },
  };
  expect(lessonInEntry(exported)).toEqual({ sections, title: 'Rivers', locale: 'fr' });
  expect(lessonInEntry({ sections, meta: {} })).toEqual({ sections, meta: {} });
});

test('the files of a lesson are all that it names beside it', () => {
  const files = filesOfLesson({
    cover: JSON.stringify({ mode: 'asset', value: 'media/cover.webp' }),
    sections: [
      {
        narration: { mode: 'asset', value: 'media/told.mp3', captions: 'media/told.vtt' },
        blocks: [
          { type: 'image', props: { image: { mode: 'asset', value: './media/a.png' } } },
          { type: 'gallery_grid', props: { images: [{ image: 'https://host.example/b.png' }] } },
          { type: 'matching', props: { pairs: [{ leftImage: 'media/c.png' }] } },
          { type: 'attachment', props: { src: 'media/notes.pdf' } },
          { type: 'paragraph', props: { text: 'media/no.png' } },
        ],
      },
    ],
  });
  expect([...files]).toEqual([
    'media/cover.webp',
    'media/told.mp3',
    'media/told.vtt',
    'media/a.png',
    'media/c.png',
    'media/notes.pdf',
  ]);
});

test('the files of a block move, and nothing that only reads like one', () => {
  const props = (folder: string) => ({
    question: 'a.png',
    options: [{ text: 'a.png' }],
    image: { mode: 'asset', value: `${folder}a.png`, alt: 'a.png' },
  });
  const rename = (path: string) => `media/${path}`;
  expect(withPaths({ type: 'mcq', props: props('./') }, rename)).toEqual({
    type: 'mcq',
    props: props('media/'),
  });
  const film = (path: string, captions: unknown) => ({
    type: 'video',
    props: { video: { value: path, captions }, poster: '//host.example/a.png' },
  });
  expect(withPaths(film('a.mp4', [{ src: 'a.vtt', label: 'a.vtt' }]), rename)).toEqual(
    film('media/a.mp4', [{ src: 'media/a.vtt', label: 'a.vtt' }]),
  );
});

describe('whoever writes a block is told', () => {
  test.each([
    [{ type: 'title' }, /no type of block/],
    [{ type: 'paragraph', text: 'a' }, /put text into "props"/],
    [{ type: 'paragraph' }, /is empty: its "props" are text/],
    [{ type: 'list', variant: 'stars', props: { items: [] } }, /no variant "stars": bulleted/],
    [{ type: 'list', props: { items: 'one' } }, /list\.items is a list/],
    [{ type: 'accordion', props: { items: [{ body: 'x' }] } }, /items\[0\] has no "body": title/],
    [{ type: 'mcq', props: { options: [{ text: 'a' }] } }, /mark what is right/],
    [{ type: 'scenario', props: { scenes: [{ scene: 'a' }] } }, /first scene has no choices/],
    [
      { type: 'scenario', props: { scenes: [{ choices: [{ text: 'a', nextSceneId: 'b' }] }] } },
      /"a" leads to no scene: "b"/,
    ],
    [{ type: 'labeled_graphic', props: { mode: 'find_all' } }, /no labels/],
    [{ type: 'fill_blank', props: { text: 'A {{b}}' } }, /"b" has no accepted answer/],
    [
      { type: 'sorting', props: { items: [{ text: 'a' }, { text: 'b' }], categories: ['c'] } },
      /belongs to none/,
    ],
  ])('%j', (block, fault) => {
    expect(faultsInBlock(block).join('\n')).toMatch(fault);
  });

  test('and of nothing when all is well', () => {
    const items = [{ id: '1', text: 'a' }, { text: 'b' }];
    expect(faultsInBlock({ type: 'list', variant: 'numbered', props: { items } })).toEqual([]);
  });
});
