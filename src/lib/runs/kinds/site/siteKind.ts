import { given, listAt, type Payload, recordIn, textAt } from '#lib/bridge/runEvents/payload.ts';
import { callKind, type CallKind } from '../call.ts';
import { chipKind, type ChipRow } from '../chip/chipKind.ts';
import type { FeedRow, RowOf } from '../../feedRow.ts';
import type { CardBase } from '../opCard.ts';

/** The building of a site. */
export interface SiteOpCard extends CardBase {
  kind: 'site';
  runId?: string | null;
  /** Null while it is not known yet: a new site has no id before it is built. */
  siteId: string | null;
  built?: SiteBuild;
}

/** What came of building it. */
export interface SiteBuild {
  slug?: string;
  status?: string;
  deploymentId?: string;
  href?: string;
  reason?: string;
  details?: readonly string[];
}

export const siteKind: CallKind<RowOf<'site'>> = {
  ...callKind<RowOf<'site'>>({
    cardOf(toolName, argsJson, id, timestamp, runId) {
      const args = toolName === 'site_build' ? recordIn(argsJson) : undefined;
      if (!args) return null;
      const siteId = textAt(args, 'siteId') ?? null;
      return { kind: 'site', id, timestamp, status: 'action', runId: runId ?? null, siteId };
    },
    answered({ siteId }, { output, failed }) {
      if (failed) return {};
      const answer = recordIn(output) ?? {};
      if (siteId !== null) return given({ built: siteBuildIn(answer) });
      const newId = textAt(answer, 'siteId');
      return newId === undefined ? { status: 'error' } : { siteId: newId };
    },
    standing: () => 'apart',
  }),
  extras: (row, { sites }) => ({ siteCalls: sites.cards.get(keyOf(row)) ?? [row] }),
};

function siteBuildIn(answer: Payload): SiteBuild | undefined {
  const status = textAt(answer, 'status');
  if (status === undefined) return undefined;
  const details = listAt(answer, 'details').filter((line) => typeof line === 'string');
  return {
    status,
    ...given({
      slug: textAt(answer, 'slug'),
      deploymentId: textAt(answer, 'deploymentId'),
      href: textAt(answer, 'href'),
      reason: textAt(answer, 'reason'),
      details: details.length > 0 ? details : undefined,
    }),
  };
}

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
  const links = rows.filter((row) => row.kind === 'chip').filter(standsFor);
  const folded = new Set(links.map((row) => row.feedKey ?? chipKind.key(row)));
  const cards = new Map<string, RowOf<'site'>[]>();
  const bySite = Map.groupBy(
    calls.filter(({ siteId }) => siteId !== null),
    ({ siteId }) => siteId,
  );
  for (const ofSite of bySite.values()) {
    const keys = ofSite.map(keyOf);
    cards.set(keys.pop() ?? '', ofSite);
    for (const earlier of keys) folded.add(earlier);
  }
  return { cards, folded, standsFor };
}

function keyOf(row: RowOf<'site'>): string {
  return row.feedKey ?? siteKind.key(row);
}
