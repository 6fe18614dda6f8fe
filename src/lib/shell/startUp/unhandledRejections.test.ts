import { afterEach, expect, it, vi } from 'vitest';
import {
  describeRejection,
  reportUnhandledRejections,
  type RejectionReport,
} from './unhandledRejections.ts';

afterEach(() => vi.unstubAllGlobals());

const circle: Record<string, unknown> = {};
circle['self'] = circle;

it.each([
  ['an error', new TypeError('Broken'), 'TypeError', 'Broken'],
  ['an error without words', new RangeError(''), 'RangeError', 'RangeError'],
  ['a record', { code: 7 }, 'Object', '{"code":7}'],
  ['a record that has no JSON', circle, 'Object', '[object Object]'],
  ['a record that says that it has none', { toJSON: () => undefined }, 'Object', '[object]'],
  ['a record without a maker', Object.create(null), 'object', '{}'],
  ['null', null, 'object', 'null'],
  ['nothing', undefined, 'undefined', 'undefined'],
  ['a text', 'Broken', 'string', 'Broken'],
])('describes %s', (_, reason, kind, message) => {
  expect(describeRejection(reason)).toMatchObject({ kind, message });
});

it('reports a repeated rejection once, and later how often it came meanwhile', () => {
  const page = new EventTarget();
  vi.stubGlobal('window', page);
  const reports: RejectionReport[] = [];
  let time = 0;
  const stop = reportUnhandledRejections({
    now: () => time,
    windowMs: 1000,
    sink(report) {
      reports.push(report);
      throw new Error('The sink is full.');
    },
  });
  const reject = (reason: string) =>
    page.dispatchEvent(Object.assign(new Event('unhandledrejection'), { reason }));

  for (let times = 0; times < 5; times += 1) reject('again');
  reject('other');
  time = 1001;
  reject('again');
  stop();
  reject('unheard');
  expect(reports.map(({ message, seen }) => [message, seen])).toEqual([
    ['again', 1],
    ['other', 1],
    ['again', 5],
  ]);
});
