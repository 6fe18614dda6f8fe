/*
 * Turns chosen items into the words shown before a deletion, and a reason for keeping an item into
 * the text that explains it. Both functions pick dictionary keys; `deletionSummary` translates
 * them at once, while `deletionWhy` hands the key back for its caller to translate.
 */
import { m365ItemKey } from '#lib/bridge/wire/m365ItemKey.ts';
import type { PlainTextKey, Translate } from '#lib/core/texts/dictionary.ts';
import { holdsText } from '../itemRow.ts';
import type { ListedItem } from '../../m365Sharing.ts';

/**
 * All texts in here are translated already, so a change of language needs a new summary.
 */
export interface DeletionSummary {
  title: string;
  /**
   * Shared items come first; `holds` is null where the number of children is not known.
   */
  names: readonly { key: string; name: string; holds: string | null; shared: boolean }[];
  /** What becomes of them, and who loses them. */
  outcome: readonly string[];
}

/** What is said before items are deleted. */
export function deletionSummary(
  items: readonly ListedItem[],
  { inSite, t }: { inSite: boolean; t: Translate },
): DeletionSummary {
  // `only` is undefined for an empty list, which is why the title tests it as well as `isMany`;
  // such a list gets the `many` title with n = 0.
  const [only, ...others] = items;
  const isMany = others.length > 0;
  const names = items.map((item) => ({
    key: m365ItemKey(item),
    name: item.name,
    holds: holdsText(item.childCount, t),
    shared: item.shared,
  }));
  // The keys are written out whole, not joined from parts, so the compiler can check each against
  // the dictionary.
  const ofSite = isMany
    ? 'artifacts.microsoft.deletion.says.binSiteMany'
    : 'artifacts.microsoft.deletion.says.binSite';
  const ofDrive = isMany
    ? 'artifacts.microsoft.deletion.says.binMany'
    : 'artifacts.microsoft.deletion.says.bin';
  // Said once if at least one item is shared, however many are; singular or plural follows the
  // whole choice, not the shared part of it.
  const loses = isMany
    ? 'artifacts.microsoft.deletion.says.sharedLosesMany'
    : 'artifacts.microsoft.deletion.says.sharedLoses';
  // The title of a single item depends on its `kind`, so each kind needs a key of its own under
  // `says`. The two filters keep the given order within the shared and the unshared: of 1, 2
  // (shared), 3 the names run 2, 1, 3.
  return {
    title:
      only && !isMany
        ? t(`artifacts.microsoft.deletion.says.${only.kind}`, { name: only.name })
        : t('artifacts.microsoft.deletion.says.many', { n: items.length }),
    names: [...names.filter(({ shared }) => shared), ...names.filter(({ shared }) => !shared)],
    outcome: [
      t(inSite ? ofSite : ofDrive),
      ...(items.some(({ shared }) => shared) ? [t(loses)] : []),
    ],
  };
}

/**
 * Several reasons share one text where the same thing helps. `satisfies` checks that each value is
 * a key of the dictionary.
 */
const WHY = {
  reconnect: 'artifacts.microsoft.deletion.why.connection',
  not_connected: 'artifacts.microsoft.deletion.why.connection',
  reauthorize: 'artifacts.microsoft.deletion.why.connection',
  organization_forbids_service: 'artifacts.microsoft.deletion.why.organization',
  organization_tenant_only: 'artifacts.microsoft.deletion.why.organization',
  changed: 'artifacts.microsoft.deletion.why.changed',
  locked: 'artifacts.microsoft.deletion.why.locked',
  retained: 'artifacts.microsoft.deletion.why.retained',
  forbidden: 'artifacts.microsoft.deletion.why.forbidden',
  throttled: 'artifacts.microsoft.deletion.why.throttled',
  unconfigured: 'artifacts.microsoft.deletion.why.unconfigured',
  not_found: 'artifacts.microsoft.deletion.why.not_found',
  sign_in: 'artifacts.microsoft.deletion.why.sign_in',
} satisfies Record<string, PlainTextKey>;

/** Why an item was not deleted, and what helps. */
export function deletionWhy(reason: string): PlainTextKey {
  // Widened so that an arbitrary string can be looked up and a miss is typed as undefined; a
  // reason not listed above, such as `unavailable` itself, gets the general text.
  const known: Readonly<Record<string, PlainTextKey | undefined>> = WHY;
  return known[reason] ?? 'artifacts.microsoft.deletion.why.unavailable';
}
