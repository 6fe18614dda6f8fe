/** The one place in which two texts differ, as an edit of the first. */
export function differenceOf(old: string, now: string) {
  let start = 0;
  while (start < old.length && start < now.length && old[start] === now[start]) start++;
  let end = 0;
  const most = Math.min(old.length, now.length) - start;
  while (end < most && old.at(-1 - end) === now.at(-1 - end)) end++;
  const remove = old.length - start - end;
  const insert = now.slice(start, now.length - end);
  return [
    ...(start ? [{ retain: start }] : []),
    ...(remove ? [{ delete: remove }] : []),
    ...(insert ? [{ insert }] : []),
  ];
}
