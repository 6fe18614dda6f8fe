interface TextRun {
  text: string;
}

/** Carries over what somebody has typed: the new letters look like those before them. */
export function editRuns<Run extends TextRun>(runs: readonly Run[], value: string): Run[] {
  const old = runs.map(({ text }) => text).join('');
  const most = Math.min(old.length, value.length);
  let from = 0;
  while (from < most && old[from] === value[from]) from += 1;
  let same = 0;
  while (same < most - from && old.at(-1 - same) === value.at(-1 - same)) same += 1;
  const to = old.length - same;
  const typed = value.slice(from, value.length - same);

  let start = 0;
  let placed = false;
  const edited = runs.map((run, order) => {
    const end = start + run.text.length;
    const before = run.text.slice(0, Math.max(0, from - start));
    const after = run.text.slice(Math.max(0, to - start));
    const takes = !placed && (from <= end || order === runs.length - 1);
    placed ||= takes;
    start = end;
    return { ...run, text: before + (takes ? typed : '') + after };
  });
  return edited.filter(({ text }, order) => text !== '' || order === 0);
}
