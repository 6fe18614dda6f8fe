import { feedKeyOf } from '../rules/feedKey.ts';
import type { ChipRow, FeedRow, RowOf } from '../rules/feedRow.ts';

export interface SiteCards {
  /** All calls of a site, by the key of the last one. */
  cards: ReadonlyMap<string, readonly RowOf<'site'>[]>;
  folded: ReadonlySet<string>;
  /** A card shows the site already to which the chip leads. */
  standsFor(chip: ChipRow): boolean;
}

/** A site has one card, where it was worked on last. */
export function siteCards(rows: readonly FeedRow[]): SiteCards {
  const calls = rows.filter((row) => row.kind === 'site');
  const slugs = new Set(calls.flatMap(({ built }) => built?.slug ?? []));
  const standsFor = ({ chip }: ChipRow) => chip.kind === 'site' && slugs.has(chip.title);
  const folded = new Set(
    rows.filter((row) => row.kind === 'chip' && standsFor(row)).map((row) => feedKeyOf(row)),
  );
  const cards = new Map<string, RowOf<'site'>[]>();
  const bySite = Map.groupBy(
    calls.filter(({ siteId }) => siteId !== null),
    ({ siteId }) => siteId,
  );
  for (const ofSite of bySite.values()) {
    const keys = ofSite.map(feedKeyOf);
    cards.set(keys.pop() ?? '', ofSite);
    for (const earlier of keys) folded.add(earlier);
  }
  return { cards, folded, standsFor };
}
