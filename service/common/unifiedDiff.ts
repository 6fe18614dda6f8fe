/** What changed between two texts, as the hunks of a unified diff, and how many lines that were. */
export interface Diff {
  hunks: string;
  added: number;
  removed: number;
}

/** So many lines around a change are shown with it. */
const CONTEXT = 2;

interface Line {
  sign: ' ' | '-' | '+';
  text: string;
}

export function unifiedDiff(before: string, after: string): Diff {
  const lines = changedLines(linesOf(before), linesOf(after));
  const changed = lines.flatMap(({ sign }, at) => (sign === ' ' ? [] : [at]));
  const hunks: string[] = [];
  // How many lines of each text stand before the hunk, counted on from one to the next.
  const passed = { lines: 0, '-': 0, '+': 0 };
  for (let next = 0; next < changed.length;) {
    const from = Math.max(0, (changed[next] ?? 0) - CONTEXT);
    let last = changed[next] ?? 0;
    // Changes whose surroundings touch stand in one hunk.
    while (next < changed.length && (changed[next] ?? 0) <= last + 2 * CONTEXT) {
      last = changed[next] ?? last;
      next += 1;
    }
    for (; passed.lines < from; passed.lines += 1) {
      const sign = lines[passed.lines]?.sign;
      if (sign !== '+') passed['-'] += 1;
      if (sign !== '-') passed['+'] += 1;
    }
    hunks.push(hunkOf(lines.slice(from, last + 1 + CONTEXT), passed));
  }
  const count = (sign: Line['sign']) => lines.filter((line) => line.sign === sign).length;
  return { hunks: hunks.join('\n'), added: count('+'), removed: count('-') };
}

function hunkOf(shown: readonly Line[], passed: Readonly<Record<'-' | '+', number>>): string {
  const range = (text: '-' | '+') => {
    const count = shown.filter(({ sign }) => sign === ' ' || sign === text).length;
    // An empty range names the line that it follows.
    return `${text}${count === 0 ? passed[text] : passed[text] + 1},${count}`;
  };
  const body = shown.map(({ sign, text }) => sign + text);
  return [`@@ ${range('-')} ${range('+')} @@`, ...body].join('\n');
}

/** All lines of both texts, those that they share once. */
function changedLines(before: readonly string[], after: readonly string[]): Line[] {
  const most = Math.min(before.length, after.length);
  let start = 0;
  while (start < most && before[start] === after[start]) start += 1;
  let end = 0;
  while (end < most - start && before.at(-1 - end) === after.at(-1 - end)) end += 1;
  const same = (text: string): Line => ({ sign: ' ', text });
  return [
    ...before.slice(0, start).map(same),
    ...linesBetween(
      before.slice(start, before.length - end),
      after.slice(start, after.length - end),
    ),
    ...before.slice(before.length - end).map(same),
  ];
}

/** Comparing every line of one text with every line of the other takes too long beyond this. */
const MOST_PAIRS = 4_000_000;

/** Finds the longest series of lines that both texts share, unless they are very long. */
function linesBetween(before: readonly string[], after: readonly string[]): Line[] {
  if (before.length * after.length > MOST_PAIRS) {
    return [
      ...before.map((text): Line => ({ sign: '-', text })),
      ...after.map((text): Line => ({ sign: '+', text })),
    ];
  }
  const shared = sharedLengths(before, after);
  const lines: Line[] = [];
  let old = 0;
  let now = 0;
  while (old < before.length || now < after.length) {
    const removed = before[old];
    const added = after[now];
    if (removed !== undefined && removed === added) {
      lines.push({ sign: ' ', text: removed });
      old += 1;
      now += 1;
    } else if (
      removed !== undefined &&
      (added === undefined || lengthAt(shared, old + 1, now) >= lengthAt(shared, old, now + 1))
    ) {
      lines.push({ sign: '-', text: removed });
      old += 1;
    } else {
      lines.push({ sign: '+', text: added ?? '' });
      now += 1;
    }
  }
  return lines;
}

/** How many lines can be shared from each pair of places on. */
function sharedLengths(before: readonly string[], after: readonly string[]): number[][] {
  const lengths = [...before, ''].map(() =>
    Array.from<number>({ length: after.length + 1 }).fill(0),
  );
  for (let old = before.length - 1; old >= 0; old -= 1) {
    for (let now = after.length - 1; now >= 0; now -= 1) {
      const row = lengths[old];
      if (!row) continue;
      row[now] =
        before[old] === after[now]
          ? lengthAt(lengths, old + 1, now + 1) + 1
          : Math.max(lengthAt(lengths, old + 1, now), lengthAt(lengths, old, now + 1));
    }
  }
  return lengths;
}

function lengthAt(lengths: readonly (readonly number[])[], old: number, now: number): number {
  return lengths[old]?.[now] ?? 0;
}

function linesOf(text: string): string[] {
  return text === '' ? [] : text.replace(/\n$/, '').split('\n');
}
