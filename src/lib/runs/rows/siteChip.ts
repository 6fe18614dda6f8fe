import type { StepChip } from '../rules/eventRecords.ts';

interface DeployedSite {
  slug: string;
  deployments: readonly { status: string; createdAt: number }[];
}

/** How the site stands to which a chip leads; undefined when the thread's sites don't say. */
export function siteChipDeployState(
  chip: StepChip,
  sites: readonly DeployedSite[] | undefined,
): string | undefined {
  if (chip.kind !== 'site' || /^[a-z][a-z\d+.-]*:|^\/\//i.test(chip.href)) return undefined;
  return sites
    ?.find(({ slug }) => slug === chip.title)
    ?.deployments.filter(({ status }) => status !== 'purged')
    .toSorted((one, other) => other.createdAt - one.createdAt)[0]?.status;
}
