/** The members that name something: a slide by its key, a shape by "<slide>/<id>", a block by its id. */
const NAMING = ['link', 'target', 'id', 'slide'];

/** Records, with all within them, that name the same things as these are called elsewhere. */
export function renamed<Records>(records: Records, names: ReadonlyMap<string, string>): Records {
  return JSON.parse(JSON.stringify(records), (member, value: unknown) =>
    NAMING.includes(member) && typeof value === 'string' ? nameIn(value, names) : value,
  );
}

function nameIn(name: string, names: ReadonlyMap<string, string>): string {
  const known = names.get(name);
  if (known !== undefined) return known;
  const cut = name.lastIndexOf('/');
  const slide = cut < 0 ? undefined : names.get(name.slice(0, cut));
  return slide === undefined ? name : `${slide}${name.slice(cut)}`;
}
