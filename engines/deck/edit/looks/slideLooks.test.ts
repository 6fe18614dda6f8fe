import { expect, it } from 'vitest';
import type { SlideScene } from '../../scene.ts';
import { changeLooks } from './changeLooks.ts';
import { changedSlide } from './samples/changedSlide.ts';
import { SLIDE_LOOKS } from './slideLooks.ts';

const LAYOUT =
  '<p:cSld><p:bg><p:bgPr><a:solidFill><a:srgbClr val="00FF00"/></a:solidFill></p:bgPr></p:bg></p:cSld>';
/** Newer programs say twice how the slide comes. */
const TRANSITION =
  '<mc:AlternateContent><mc:Choice Requires="p14"><p:transition advTm="2000"><p:cut/></p:transition></mc:Choice><mc:Fallback><p:transition advTm="2000"><p:cut/></p:transition></mc:Fallback></mc:AlternateContent><p:timing/>';

const slideWith = (set: object) => {
  const mc = 'xmlns:mc="http://schemas.openxmlformats.org/markup-compatibility/2006"';
  const rest = TRANSITION.replace('<mc:AlternateContent', `$& ${mc}`);
  return changedSlide('', (slide) => changeLooks(slide, { ...set }, SLIDE_LOOKS), {
    layout: LAYOUT,
    rest,
  });
};

const cases: [object, Partial<SlideScene>][] = [
  [{ hidden: '1' }, { hidden: 1 }],
  [{ hidden: '0' }, { hidden: undefined }],
  [{ background: 'ff0000' }, { bg: [255, 0, 0] }],
  [{ background: '' }, { bg: [0, 255, 0] }],
  [{ transition: 'push,u' }, { trans: { kind: 'push', dir: 'u' } }],
  [{ transition: 'fade,u' }, { trans: { kind: 'fade' } }],
  [{ transition: 'unheard-of' }, { trans: { kind: 'cut' } }],
  [{ transition: '' }, { trans: undefined }],
];
it.each(cases)('a slide with %j', (set, expected) => {
  const { scene, xml } = slideWith(set);
  for (const [name, value] of Object.entries(expected)) {
    expect(scene[name as keyof SlideScene]).toEqual(value);
  }
  // It still goes on by itself.
  expect(xml).toMatch(/advTm="2000".*<p:timing\/><\/p:sld>$/);
});
