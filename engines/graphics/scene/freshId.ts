/** One that nobody has, made from an old one: "a" becomes "a-2", "a-2" becomes "a-3". */
export function freshId(used: { has(id: string): boolean }, from: string): string {
  const [, stem = from, number = '1'] = /^(.*?)(?:-(\d{1,9}))?$/s.exec(from) ?? [];
  for (let next = Number(number) + 1; ; next += 1) {
    const id = `${stem}-${next}`;
    if (!used.has(id)) return id;
  }
}
