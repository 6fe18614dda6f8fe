import type { Service } from '../common/service.ts';

/** What can be deleted for good, and takes things of other areas along. */
type Owner = 'thread' | 'project' | 'artifact' | 'folder' | 'goal';

/** Removes what an area keeps of something that is about to be deleted. */
export type GoesWith = Readonly<
  Partial<Record<Owner, (service: Service, accountId: string, id: string) => void>>
>;

/**
 * For whoever deletes something, before it goes. Each area acts by itself, so this belongs in no
 * transaction: who follows a run, for instance, hears of its end before the run is forgotten.
 */
export function removeAlong(service: Service, owner: Owner, accountId: string, id: string): void {
  // What works on things of an earlier area is opened after it, and ends first.
  for (const { goesWith } of service.handedIn.toReversed()) {
    goesWith?.[owner]?.(service, accountId, id);
  }
}
