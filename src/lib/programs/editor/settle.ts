/**
 * Brings a record to what another one says. What stands below it stays the same wherever it can, so that nobody who
 * is in a field at that moment is taken out of it.
 */
export function settle(old: object, now: object): void {
  for (const name of Object.keys(old)) if (!(name in now)) Reflect.deleteProperty(old, name);
  for (const [name, value] of Object.entries(now)) {
    const there: unknown = Reflect.get(old, name);
    if (isRecord(there) && isRecord(value) && Array.isArray(there) === Array.isArray(value))
      settle(there, value);
    else if (there !== value) Reflect.set(old, name, value);
  }
  if (Array.isArray(old) && Array.isArray(now)) old.length = now.length;
}

const isRecord = (value: unknown): value is object => typeof value === 'object' && value !== null;
