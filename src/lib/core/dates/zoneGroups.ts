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

export interface ZoneGroup {
  label: string;
  zones: { value: string; label: string }[];
}

/** Time zones by part of the world, each called by its city; `others` is the name of the last group. */
export function zoneGroups(zones: readonly string[], locale: string, others: string): ZoneGroup[] {
  const names = new Intl.DisplayNames(locale, { type: 'region' });
  const groups = Map.groupBy(zones, (zone) => REGIONS[zone.split('/', 1)[0] ?? ''] ?? '');
  return [...groups]
    .map(([region, members]) => ({
      label: region === '' ? others : (names.of(region) ?? region),
      isRest: region === '',
      zones: members.map((value) => ({ value, label: cityOf(value, region !== '') })),
    }))
    .toSorted(
      (one, other) =>
        Number(one.isRest) - Number(other.isRest) || one.label.localeCompare(other.label, locale),
    );
}

/** "America/Argentina/Buenos_Aires" reads as "Argentina, Buenos Aires". */
function cityOf(zone: string, hasRegion: boolean): string {
  const words = zone.replaceAll('_', ' ').split('/');
  return words.slice(hasRegion ? 1 : 0).join(', ');
}
