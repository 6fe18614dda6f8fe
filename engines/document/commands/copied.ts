import type { RunRecord } from '../records.ts';
import { CodePoints } from '../../text/codePoints.ts';

export interface Copied {
  text: string;
  /** The same with its look, for programs that take it. */
  html: string;
}

/** The part of a text between two code points. */
export function copied(runs: readonly RunRecord[], from: number, to: number): Copied {
  let passed = 0;
  const parts = runs.flatMap((run) => {
    const points = new CodePoints(run.t);
    const start = passed;
    passed += points.count;
    const t = points.slice(Math.max(0, from - start), Math.max(0, to - start));
    return t === '' ? [] : [{ ...run, t }];
  });
  const text = parts
    .map(({ t }) => t)
    .join('')
    .replaceAll('\v', '\n');
  return { text, html: parts.map(marked).join('') };
}

const MARKS = [
  ['b', 'b'],
  ['i', 'i'],
  ['u', 'u'],
  ['s', 's'],
] as const;

function marked(run: RunRecord): string {
  let html = escaped(run.t).replaceAll(/[\n\v]/g, '<br>');
  for (const [key, tag] of MARKS) if (run[key]) html = `<${tag}>${html}</${tag}>`;
  if (run.va) html = run.va === 1 ? `<sup>${html}</sup>` : `<sub>${html}</sub>`;
  return run.href && !run.href.startsWith('#')
    ? `<a href="${escaped(run.href)}">${html}</a>`
    : html;
}

const escaped = (text: string) =>
  text
    .replaceAll('&', '&amp;')
    .replaceAll('<', '&lt;')
    .replaceAll('>', '&gt;')
    .replaceAll('"', '&quot;');
