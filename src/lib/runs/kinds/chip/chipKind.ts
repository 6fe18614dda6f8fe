import { safeAddress } from '@dovrane/ui/links/safeAddress.ts';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import {
  eventTimeOf,
  given,
  payloadOf,
  recordAt,
  textAt,
  type Payload,
} from '#lib/bridge/runEvents/payload.ts';
import type { RowBase } from '../../feedRow.ts';
import type { Kind } from '../kind.ts';

/** A link to something that an agent made. */
export interface ChipRow extends RowBase {
  kind: 'chip';
  chip: StepChip;
}

export interface StepChip {
  /** "artifact", "site", "file" … */
  kind: string;
  title: string;
  /** The key of its title's text, for titles that follow the language. */
  titleKey?: string;
  href: string;
  /** "building", "ready", "failed"; anything else is the service's word. */
  state?: string;
}

export const chipKind: Kind<ChipRow> = {
  look: 'card',
  key: ({ id }) => `msg:${id}`,
  isRunning: () => false,
  atRunEnd: (row) => row,
  standing: () => 'between',
  events: {
    'step.update'(feed, event) {
      const announced = stepChipOf(event);
      if (!announced) return;
      const { stepId, chip, at, runId = null } = announced;
      feed.upsert({ kind: 'chip', id: chipIdOf(stepId), timestamp: at, runId, chip });
    },
  },
};

/** A step has one link. */
export function chipIdOf(stepId: string): string {
  return `chip_${stepId}`;
}

export interface AnnouncedChip {
  stepId: string;
  chip: StepChip;
  at: number;
  runId?: string;
}

/** The links that steps announce, the newest of each step, without those that are shown already. */
export function stepChips(events: Iterable<RunEvent>, shown: ReadonlySet<string>): AnnouncedChip[] {
  const chips = new Map<string, AnnouncedChip>();
  for (const event of events) {
    const announced = stepChipOf(event);
    if (announced) chips.set(announced.stepId, announced);
  }
  return [...chips.values()].filter(({ chip }) => !shown.has(`${chip.kind}:${chip.href}`));
}

function stepChipOf(event: RunEvent): AnnouncedChip | undefined {
  if (event.eventType !== 'step.update') return undefined;
  const payload = payloadOf(event);
  const chip = chipOf(payload);
  const stepId = textAt(payload, 'stepId');
  const at = eventTimeOf(event);
  if (!chip || stepId === undefined || at === undefined) return undefined;
  return { stepId, chip, at, ...given({ runId: event.runId }) };
}

/** The link that a step's event carries, if it leads somewhere safe. */
export function chipOf(payload: Payload): StepChip | undefined {
  const { kind, title, titleKey, href, state } = recordAt(payload, 'chip');
  const address = typeof href === 'string' ? safeAddress(href) : null;
  if (typeof kind !== 'string' || typeof title !== 'string' || address === null) return undefined;
  return {
    kind,
    title,
    href: address,
    ...(typeof titleKey === 'string' && { titleKey }),
    ...(typeof state === 'string' && { state }),
  };
}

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
