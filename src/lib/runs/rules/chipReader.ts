import { safeAddress } from '@dovrane/ui/links/safeAddress.ts';
import type { StepChip } from './eventRecords.ts';
import type { ChipRow } from './feedRow.ts';

/** The link that a step's event carries, if it leads somewhere safe. */
export function chipOf(payload: Readonly<Record<string, unknown>>): StepChip | undefined {
  const chip = payload['chip'];
  if (typeof chip !== 'object' || chip === null) return undefined;
  const { kind, title, titleKey, href, state }: { [name: string]: unknown } = { ...chip };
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

/** What a chip is known by, whichever step announces it. */
export function chipKeyOf({ kind, href }: StepChip): string {
  return `${kind}:${href}`;
}

/** The artefact that a chip leads to, on its own page or beside a conversation. */
export function artifactOfChip({ href }: StepChip): string | undefined {
  const id = /^(?:\/thread\/[^/?#]+)?\/artifact\/([^/?#]+)/.exec(href)?.[1];
  // The same id is written bare and with a prefix.
  return id?.replace(/^art_/, '');
}

/** The older first; the id decides between chips of one moment. */
export function compareChips(one: ChipRow, other: ChipRow): number {
  return one.timestamp - other.timestamp || (one.id < other.id ? -1 : Number(one.id > other.id));
}
