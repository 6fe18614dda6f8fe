import { formatLocale } from '@dovrane/ui/dates/formatLocale.ts';

/** The part of the world, as `Intl.DisplayNames` knows it, for the first word of a time zone's name. */
const REGIONS: Record<string, string> = {
  Africa: '002',
  America: '019',
  Antarctica: 'AQ',
  Asia: '142',
  Australia: 'AU',
  Europe: '150',
  Pacific: '009',
};

/** Cities that platforms still list under a name of before. */
const NEW_NAMES: Record<string, string> = {
  Asmera: 'Asmara',
  Calcutta: 'Kolkata',
  'Coral Harbour': 'Atikokan',
  Enderbury: 'Kanton',
  Faeroe: 'Faroe',
  Godthab: 'Nuuk',
  Katmandu: 'Kathmandu',
  Kiev: 'Kyiv',
  Ponape: 'Pohnpei',
  Rangoon: 'Yangon',
  Saigon: 'Ho Chi Minh City',
  Truk: 'Chuuk',
};

export interface ZoneChoice {
  /** The name of the zone, which is stored. */
  value: string;
  city: string;
  /** In the reader's language; empty where the platform does not know it. */
  country: string;
}

export interface ZoneGroup {
  label: string;
  zones: readonly ZoneChoice[];
}

/** Time zones by part of the world, in the order of their cities; `others` names the last group. */
export function zoneGroups(zones: readonly string[], locale: string, others: string): ZoneGroup[] {
  const names = new Intl.DisplayNames(formatLocale(locale), { type: 'region' });
  const groups = Map.groupBy(zones, (zone) => REGIONS[zone.split('/', 1)[0] ?? ''] ?? '');
  return [...groups]
    .map(([region, members]) => ({
      label: region === '' ? others : (names.of(region) ?? region),
      isRest: region === '',
      zones: members
        .map((value) => zoneChoice(value, names))
        .toSorted((one, other) => one.city.localeCompare(other.city, locale)),
    }))
    .toSorted(
      (one, other) =>
        Number(one.isRest) - Number(other.isRest) || one.label.localeCompare(other.label, locale),
    );
}

/** "Lisbon, Portugal" */
export function zoneLabel({ city, country }: ZoneChoice): string {
  return [city, country].filter(Boolean).join(', ');
}

/** "America/Indiana/Knox" is in Knox, Indiana. */
function zoneChoice(value: string, names: Intl.DisplayNames): ZoneChoice {
  const [city = value, ...states] = value.replaceAll('_', ' ').split('/').slice(1).toReversed();
  const place = [NEW_NAMES[city] ?? city, ...states.filter((state) => state !== 'Argentina')];
  const country = countries().get(value) ?? countries().get(usualName(value));
  return { value, city: place.join(', '), country: country ? (names.of(country) ?? '') : '' };
}

/** The name by which the platform lists a zone that has several. */
function usualName(zone: string): string {
  try {
    return new Intl.DateTimeFormat('en', { timeZone: zone }).resolvedOptions().timeZone;
  } catch {
    return zone;
  }
}

let known: ReadonlyMap<string, string> | undefined;

/** The country of each zone. No platform lists countries, but most name the zones of one. */
function countries(): ReadonlyMap<string, string> {
  known ??= new Map(
    COUNTRY_CODES.flatMap((code) => {
      const country = new Intl.Locale(`und-${code}`);
      const zones = 'getTimeZones' in country ? country.getTimeZones() : undefined;
      return (zones ?? []).map((zone) => [zone, country.region ?? code] as const);
    }),
  );
  return known;
}

const LETTERS = Array.from('ABCDEFGHIJKLMNOPQRSTUVWXYZ');
const COUNTRY_CODES = LETTERS.flatMap((first) => LETTERS.map((second) => first + second));
