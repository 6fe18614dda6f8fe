import { CrdtPresentation } from '@dovrane/engines/deck/crdtPresentation.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { beforeAll, expect, it } from 'vitest';
import { HeldSlides } from './heldSlides.ts';

beforeAll(startTogether);

it('shows a chosen design on all slides, and of one that was changed only that', () => {
  const core = CrdtPresentation.blank();
  core.addSlideAfterWithLayout(core.slideUid(0), 'std-obj');
  const slides = new HeldSlides(core, () => {});
  const [first, second] = [slides.of(0), slides.of(1)];
  core.addShape(1, 0, 0, 9000, 9000, 'rect', '');
  expect([slides.of(0) === first, slides.of(1) === second]).toEqual([true, false]);
  const before = slides.revisions();
  const look = { bg: 'FFFFF0', ink: '202020', title: '800000', accents: ['800000'] };
  core.setDesign('own', '', { ...look, bodyFont: 'Arial', displayFont: 'Arial' });
  const fonts = [0, 1].map((slide) => slides.of(slide).shapes[0]?.paras?.[0]?.[0]?.f);
  expect(fonts).toEqual(['Arial', 'Arial']);
  expect(slides.revisions().map((now, slide) => now > (before[slide] ?? 0))).toEqual([true, true]);
});
