interface Change {
  from: number;
  to: number;
  text: string;
}

/** What of a text was replaced, as one stretch. */
function changeBetween(before: string, now: string): Change {
  const most = Math.min(before.length, now.length);
  let from = 0;
  while (from < most && before[from] === now[from]) from += 1;
  let end = 0;
  while (end < most - from && before.at(-1 - end) === now.at(-1 - end)) end += 1;
  return { from, to: before.length - end, text: now.slice(from, now.length - end) };
}

/** What somebody has made of a text, with what others have made of it meanwhile. */
export function mergeText(before: string, mine: string, theirs: string): string {
  if (before === theirs) return mine;
  const own = changeBetween(before, mine);
  const other = changeBetween(before, theirs);
  const moved = (at: number) => {
    if (at <= other.from) return at;
    return at < other.to ? other.from : at - other.to + other.from + other.text.length;
  };
  return theirs.slice(0, moved(own.from)) + own.text + theirs.slice(moved(own.to));
}
