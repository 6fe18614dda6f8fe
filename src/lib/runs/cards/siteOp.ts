import { given, listAt, textAt } from '../events/payload.ts';
import { recordIn } from '../events/recordIn.ts';
import type { SiteBuild, SiteOpCard } from '../rules/opCard.ts';

/** The card of a site that an agent builds; a new site has no id before it is built. */
export function siteOpOf(
  toolName: string,
  argsJson: string,
  id: string,
  timestamp: number,
  runId?: string,
): SiteOpCard | null {
  const args = toolName === 'site_build' ? recordIn(argsJson) : undefined;
  if (!args) return null;
  return {
    kind: 'site',
    id,
    timestamp,
    status: 'action',
    runId: runId ?? null,
    siteId: textAt(args, 'siteId') ?? null,
  };
}

export function siteIdIn(output: string): string | undefined {
  const answer = recordIn(output);
  return answer && textAt(answer, 'siteId');
}

/** What came of building the site. */
export function siteBuildIn(output: string): SiteBuild | undefined {
  const answer = recordIn(output);
  if (!answer || textAt(answer, 'status') === undefined) return undefined;
  const details = listAt(answer, 'details').filter((line) => typeof line === 'string');
  return given({
    slug: textAt(answer, 'slug'),
    status: textAt(answer, 'status'),
    deploymentId: textAt(answer, 'deploymentId'),
    href: textAt(answer, 'href'),
    reason: textAt(answer, 'reason'),
    details: details.length > 0 ? details : undefined,
  });
}
