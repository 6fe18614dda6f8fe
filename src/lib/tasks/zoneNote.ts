/** Where the clocks stand by which a time is told: " (New York)", and nothing for those of the reader. */
export const zoneNote = (zone: string, own: string): string =>
  zone === own ? '' : ` (${zone.split('/').at(-1)?.replaceAll('_', ' ')})`;
