import * as v from 'valibot';

interface DateTimeOptions {
  /** Admits a zone offset such as +02:00 beside "Z". */
  offset?: boolean;
  /** Admits a time that names no zone. */
  local?: boolean;
}

/** An ISO 8601 date-time text of a day and an hour that exist. */
export function isoDateTime({ offset = false, local = false }: DateTimeOptions = {}) {
  return v.pipe(
    v.string(),
    v.check((text) => {
      const found = DATE_TIME.exec(text);
      if (!found) return false;
      const [, date = '', zone = ''] = found;
      if (zone === '') return local && isRealDay(date);
      return (zone === 'Z' || offset) && isRealDay(date);
    }, 'Invalid date-time.'),
  );
}

const DATE_TIME =
  /^(\d{4}-(?:0[1-9]|1[0-2])-(?:0[1-9]|[12]\d|3[01]))T(?:[01]\d|2[0-3]):[0-5]\d(?::[0-5]\d(?:\.\d+)?)?(Z|[+-](?:[01]\d|2[0-3]):[0-5]\d)?$/;

function isRealDay(date: string): boolean {
  const day = new Date(`${date}T00:00:00Z`);
  return !Number.isNaN(day.getTime()) && day.toISOString().startsWith(date);
}
