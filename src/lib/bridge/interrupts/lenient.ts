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

/** A member that may be missing; what cannot be read counts as missing. */
export function maybe<Value>(value: v.GenericSchema<unknown, Value>) {
  return v.fallback(v.optional(value), undefined);
}
