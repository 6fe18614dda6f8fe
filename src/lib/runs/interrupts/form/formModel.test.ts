/*
 * Checks the logic behind a form without drawing it: when it can be sent, which fields count,
 * which colours remain, how chips displace each other and how entries move. The specs pass through
 * the real schema, so whatever it fills in or filters out is tested along with the functions that
 * use them.
 */
import { describe, expect, it, test } from 'vitest';
import { formSpecSchema } from '#lib/bridge/interrupts/form.ts';
import * as v from 'valibot';
import { pickOne, pickSeveral, toggleDecide, writeOther } from './chips.ts';
import { formResult, initialValues, isReady, isVisible } from './formModel.ts';
import { moveBefore, moveTo } from './orderedList.ts';

const specOf = (...fields: object[]) => v.parse(formSpecSchema, { title: 'Course', fields });
/**
 * The id is "a" because the cases below put their value under that key.
 */
const required = (kind: string, more = {}) => ({ id: 'a', kind, required: true, ...more });

// Each row gives a name, a field, the value that a person left and whether the form is then ready.
// An undefined value keeps the initial one. Note that 0 is an answer for a slider while blanks are
// none for a text, and that a required outline may be empty though a list of blank lines may not.
test.each<[string, object, unknown, boolean]>([
  ['an untouched slider', required('slider'), undefined, false],
  ['a moved slider', required('slider'), 0, true],
  ['blanks', required('text_short'), '  ', false],
  ['chips left to the agent', required('chips_single'), { selected: null, decide: true }, true],
  ['an own answer', required('chips_multi'), { selected: [], other: 'x', decide: false }, true],
  ['no chip', required('chips_multi'), { selected: [], decide: false }, false],
  ['a list of empty lines', required('item_list'), [{ id: '1', text: ' ', tag: null }], false],
  ['an empty outline', required('slide_cards'), [], true],
  ['no palette', required('swatch_grid'), null, false],
])('%s: whether the form can be sent', (_, field, value, ready) => {
  const spec = specOf(field);
  // Only undefined is held back; null is spread too and replaces the initial value, as the palette
  // case needs.
  expect(isReady(spec, { ...initialValues(spec), ...(value !== undefined && { a: value }) })).toBe(
    ready,
  );
});

describe('a field that depends on another', () => {
  const spec = specOf(
    { id: 'topics', kind: 'chips_multi', options: [{ id: 'sea' }, { id: 'moon' }] },
    { ...required('text_short'), dependsOn: { fieldId: 'topics', values: ['sea'] } },
  );
  const [, dependent] = spec.fields;
  // The dependent field is filled in even when its topic is not chosen, so its absence from the
  // result comes from being hidden and not from being empty.
  const choose = (...selected: string[]) => ({ topics: { selected, decide: false }, a: 'tides' });

  it('is shown with any of its values, and neither waited for nor sent without', () => {
    // The guard is for the type, as the field might be undefined; if it were, the expectation
    // would fail.
    expect(dependent && isVisible(dependent, choose('moon', 'sea'))).toBe(true);
    expect(formResult(spec, choose('moon', 'sea'))).toHaveProperty('a', 'tides');
    // The field is required and empty, yet the form is ready, because "moon" alone does not show
    // it.
    expect(isReady(spec, { ...choose('moon'), a: '' })).toBe(true);
    expect(formResult(spec, choose('moon'))).not.toHaveProperty('a');
  });
});

test('of the colours of a form only colours are left', () => {
  // The first four are plain colours, among them one with blanks around it and one with a negative
  // part. The others bring along a further declaration, a url, a variable or a comment, or are no
  // text at all.
  const colours = [
    '#F94144',
    ' teal ',
    'rgb(10 20 30 / 50%)',
    'oklch(0.7 -0.1 20)',
    'red;position:fixed;inset:0',
    'url(//evil.example/a.png)',
    'var(--dv-texte)',
    'red/**/;top:0',
    7,
  ];
  const spec = specOf(
    { id: 'a', kind: 'swatch_grid', palettes: [{ id: 'p', colours }] },
    { id: 'b', kind: 'radio_cards', options: [{ id: 'o', swatches: colours }] },
  );
  // The order stays, and " teal " comes back without its blanks.
  const kept = ['#F94144', 'teal', 'rgb(10 20 30 / 50%)', 'oklch(0.7 -0.1 20)'];
  expect(spec.fields).toMatchObject([
    { palettes: [{ colours: kept }] },
    { options: [{ swatches: kept }] },
  ]);
});

test('chips give way to each other as they are pressed', () => {
  const none = { selected: null, decide: false };
  // The second press on the same chip takes the choice back.
  expect(pickOne(pickOne(none, 'a'), 'a')).toEqual(none);
  expect(pickOne({ selected: null, other: 'x', decide: false }, 'a')).toEqual({
    selected: 'a',
    decide: false,
  });
  expect(writeOther({ selected: 'a', decide: false }, ' x ', false)).toEqual({
    selected: null,
    other: 'x',
    decide: false,
  });
  // Where several may be chosen, the own answer joins "a" and "b"; leaving it to the agent then
  // clears all three.
  const several = writeOther(pickSeveral({ selected: ['a'], decide: false }, 'b'), 'x', true);
  expect(several).toEqual({ selected: ['a', 'b'], other: 'x', decide: false });
  expect(toggleDecide(several, true)).toEqual({ selected: [], decide: true });
});

test('a slide is dropped before another one, a line takes its place', () => {
  // Dragging 1 onto index 2, where 3 stands, puts it in front of 3. moveTo takes the index as the
  // final position, so there 1 ends up behind 3.
  expect(moveBefore([1, 2, 3, 4], 0, 2)).toEqual([2, 1, 3, 4]);
  expect(moveTo([1, 2, 3, 4], 0, 2)).toEqual([2, 3, 1, 4]);
  expect(moveBefore([1, 2, 3, 4], 3, 0)).toEqual([4, 1, 2, 3]);
  // A target before the start of the list changes nothing.
  expect(moveTo([1, 2], 0, -1)).toEqual([1, 2]);
});
