import type { FlowBlock } from '@dovrane/engines/lessons/flow/lesson.ts';
import { expect, test } from 'vitest';
import { flowBlockToBlog, postOfLesson, type BlogPublishOptions } from './blogPost.ts';

const options: BlogPublishOptions = {
  translationKey: 'bees',
  locale: 'en',
  slug: 'bees',
  title: 'Bees',
};
const address = ({ value }: { value: string }) => `at/${value}`;
const picture = (value: string, alt = '') => ({ mode: 'asset', value, alt });
const block = (type: string, props: FlowBlock['props'] = {}, variant = '') => ({
  type,
  variant,
  props,
});
const postOf = (blocks: object[], more: Partial<BlogPublishOptions> = {}) =>
  postOfLesson({ sections: [{ title: 'Only', blocks }] }, { ...options, ...more }, address);

test.each([
  [block('heading', { text: 'A' }, 'h3'), { type: 'heading', level: 3, text: 'A' }],
  [block('heading', { text: 'A' }), { type: 'heading', level: 2, text: 'A' }],
  [
    block('list', { items: [{ text: 'a' }] }, 'numbered'),
    { type: 'list', ordered: true, items: ['a'] },
  ],
  [block('list', { items: ['a'] }, 'checklist'), { type: 'list', ordered: false, items: ['a'] }],
  [block('quote', { text: '**a**' }), { type: 'quote', text: '**a**' }],
  [block('quote', { text: 'a', author: 'B' }), { type: 'quote', text: 'a', cite: 'B' }],
  [block('callout', { kind: 'tip', body: 'a' }), { type: 'callout', variant: 'tip', text: 'a' }],
  [block('code_snippet', { code: 'a', language: 'c' }), { type: 'code', lang: 'c', text: 'a' }],
  [block('image', { image: picture('a.png', 'A') }), { type: 'image', url: 'at/a.png', alt: 'A' }],
  [block('image'), undefined],
])('%j becomes %j', (own, made) => {
  expect(flowBlockToBlog(own, address)).toEqual(made);
});

test('what the blog has no form for is named once, and its sources go along', () => {
  const source = { n: '1', title: 'On bees' };
  const { post, skipped } = postOf([
    block('paragraph', { text: 'Hello' }),
    block('quiz'),
    block('carousel'),
    block('carousel'),
    block('references', { sources: [source] }),
  ]);
  expect(skipped).toEqual(['quiz', 'carousel']);
  expect(post.blocks).toEqual([{ type: 'paragraph', text: 'Hello' }]);
  expect(post.sources).toMatchObject([source]);
  expect(() => flowBlockToBlog(block('quiz'), address)).toThrow('unmapped flow block type "quiz"');
});

test('the picture above a post was chosen, opens the lesson, or is its first', () => {
  const hero = block('hero_cover', { title: 'Big', background_image: picture('hero.png') });
  const image = block('image', { image: picture('first.png', 'First') });
  const cover = (...given: Parameters<typeof postOf>) => postOf(...given).post.coverImage;
  expect(postOf([hero]).post).toMatchObject({ blocks: [], coverImage: { alt: 'Big' } });
  expect(cover([image, hero], { coverImage: null })).toEqual({ url: 'at/hero.png', alt: 'Big' });
  expect(cover([image])).toEqual({ url: 'at/first.png', alt: 'First' });
  const chosen = { url: 'https://a.example/b.png', alt: '' };
  expect(cover([image, hero], { coverImage: chosen })).toEqual(chosen);
});

test('sections are named where there are several, but for those that say nothing here', () => {
  const sections = [
    { title: 'One', blocks: [block('paragraph', { text: 'a' })] },
    { title: 'Two', blocks: [block('quiz')] },
    { title: 'Three', blocks: [block('paragraph', { text: 'b' })] },
  ];
  const { post } = postOfLesson({ sections }, options, address);
  expect(post.blocks.map((one) => 'text' in one && one.text)).toEqual(['One', 'a', 'Three', 'b']);
});
