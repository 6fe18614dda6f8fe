/** Numbers as mail servers list them: `1:4,7`. */
export function writeUids(uids: readonly number[]): string {
  const ranges: { first: number; last: number }[] = [];
  for (const uid of uids.toSorted((one, other) => one - other)) {
    const range = ranges.at(-1);
    if (range && uid === range.last + 1) range.last = uid;
    else ranges.push({ first: uid, last: uid });
  }
  return ranges.map(({ first, last }) => (first === last ? first : `${first}:${last}`)).join(',');
}

export function readUids(ranges: string): number[] {
  if (ranges === '') return [];
  return ranges.split(',').flatMap((range) => {
    const [first = 0, last = first] = range.split(':').map(Number);
    return Array.from({ length: last - first + 1 }, (_, place) => first + place);
  });
}
