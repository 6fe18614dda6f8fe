import { describe, expect, it } from 'vitest';
import type { AnimationStep } from '../../scene.ts';
import { writeSteps } from '../../write/writeSteps.ts';
import { changedSlide } from './samples/changedSlide.ts';
import { stepsIn, writeTimeline } from './timeline.ts';

const shape = (id: number) =>
  `<p:sp><p:nvSpPr><p:cNvPr id="${id}" name=""/><p:nvPr/></p:nvSpPr><p:spPr/></p:sp>`;
const SHAPES = shape(3) + shape(4);

type Steps = ReturnType<typeof stepsIn>;
type Wanted = Parameters<typeof writeTimeline>[1];

function played(rest: string, change: (steps: Steps) => Wanted) {
  const { scene, xml } = changedSlide(
    SHAPES,
    (slide) => writeTimeline(slide, change(stepsIn(slide))),
    { rest },
  );
  const ids = Array.from(xml.matchAll(/<p:cTn [^>]*?\bid="(\d+)"/g), ([, id]) => id);
  expect(new Set(ids).size).toBe(ids.length);
  expect(xml.match(/<p:cTn /g)?.length ?? 0).toBe(ids.length);
  return { anims: scene.anims, xml };
}

describe('new steps', () => {
  const effects = [
    [0, 1],
    [0, 10],
    [0, 23],
    [0, 2],
    [0, 3],
    [1, 10],
    [1, 23],
    [1, 2],
    [2, 1],
  ] as const;
  it.each(effects)('of class %i and effect %i read back', (cls, id) => {
    const step: AnimationStep = { spid: 4, cls, id, trig: 2, d: 300 };
    const appears = cls === 0 && id === 1;
    for (const [dur, expected] of [
      [undefined, appears ? 1 : 500],
      [751, appears ? 1 : 751],
    ]) {
      const { anims } = played('', () => [{ step: { ...step, ...(dur && { dur }) } }]);
      expect(anims).toEqual([expect.objectContaining({ ...step, dur: expected })]);
    }
  });

  it('begin when those before them allow it', () => {
    const step = (spid: number, trig: number): AnimationStep => ({ spid, cls: 0, id: 10, trig });
    const { anims, xml } = played('', () =>
      [step(3, 1), step(4, 2), step(3, 1), step(4, 0)].map((one) => ({ step: one })),
    );
    expect(anims?.map(({ trig }) => trig)).toEqual([1, 2, 1, 0]);
    // The first ones begin with the slide; the third waits until they are over.
    expect(xml.match(/evt="onBegin"/g)).toHaveLength(1);
    expect(xml).toContain('<p:cond delay="500"/></p:stCondLst><p:childTnLst><p:par>');
    expect(xml.match(/<p:bldP [^>]*>/g)).toEqual(
      ['3" grpId="0', '4" grpId="0', '3" grpId="1', '4" grpId="1'].map(
        (one) => `<p:bldP spid="${one}" animBg="1"/>`,
      ),
    );
  });
});

describe('the steps of a file', () => {
  const PARAGRAPHS = writeSteps(3, [0, 1, 0]);
  /** A film that starts with a click, and a shape that comes with it. */
  const effect = (name: string, node: string, inside: string) =>
    `<p:par><p:cTn id="${name}" nodeType="${node}" ${inside}</p:cTn></p:par>`;
  const target = '<p:tgtEl><p:spTgt spid="4"/></p:tgtEl>';
  const film = effect('20', 'clickEffect', `presetClass="mediacall"><p:cmd cmd="play"/>${target}`);
  const withFilm = effect('21', 'withEffect', `presetClass="entr" presetID="10">${target}`);
  const FILM = PARAGRAPHS.replace('</p:childTnLst></p:cTn><p:prev', `${film}${withFilm}$&`);

  it('keep their bytes when nothing changes', () => {
    const { xml } = played(FILM, (steps) => steps);
    expect(xml).toContain(FILM);
  });

  it('move, change and go, and the others stay as they were', () => {
    const { anims, xml } = played(FILM, ([first, second, third, last]) =>
      [third, first, second, last].flatMap((one) =>
        !one || one === second
          ? []
          : [one === first ? { ...one, step: { ...one.step, dur: 900, d: 50, trig: 1 } } : one],
      ),
    );
    expect(anims?.map(({ spid, trig, dur, d }) => [spid, trig, dur, d])).toEqual([
      ['3:2', 0, 400, undefined],
      ['3:0', 1, 900, 50],
      [4, 0, undefined, undefined],
    ]);
    expect(xml).toContain('<p:cmd cmd="play"/>');
    expect(xml).toContain('build="p"');
  });

  it('leave nothing behind when all are gone, except films', () => {
    expect(played(PARAGRAPHS, () => []).xml).not.toContain('timing');
    const { anims, xml } = played(FILM, () => []);
    expect(anims).toBeUndefined();
    expect(xml).toContain('mediacall');
    expect(xml).not.toContain('bldLst');
  });

  it('part when only some of the paragraphs that came together stay', () => {
    const range = PARAGRAPHS.replaceAll('st="0" end="0"', 'st="0" end="2"');
    const { anims } = played(range, (steps) => steps.slice(1, 3));
    expect(anims?.map(({ spid, trig }) => [spid, trig])).toEqual([
      ['3:1', 2],
      ['3:2', 2],
    ]);
  });
});
