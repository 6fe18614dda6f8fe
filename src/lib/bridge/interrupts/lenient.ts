import * as v from 'valibot';

/** A list without the entries that cannot be read. */
export function listOf<Entry>(entry: v.GenericSchema<unknown, Entry>) {
  return v.pipe(
    v.fallback(v.array(v.unknown()), () => []),
    v.transform((entries) =>
      entries.flatMap((one): Entry[] => {
        const { success, output } = v.safeParse(entry, one);
        return success ? [output] : [];
      }),
    ),
  );
}

/** The same for entries that are told apart by their ids; of several with one id, the first counts. */
export function recordsOf<Entry extends { id: string }>(entry: v.GenericSchema<unknown, Entry>) {
  return v.pipe(
    listOf(entry),
    v.transform((entries) => {
      const ids = entries.map(({ id }) => id);
      return entries.filter(({ id }, at) => ids.indexOf(id) === at);
    }),
  );
}

/** A member that may be missing; what cannot be read counts as missing. */
export function maybe<Value>(value: v.GenericSchema<unknown, Value>) {
  return v.fallback(v.optional(value), undefined);
}
