import { PageDoc } from '@dovrane/engines/pages/pageDoc.ts';
import { FROM_RELAY } from '#lib/bridge/wire/roomFrames.ts';
import { reachable } from '../artifacts/assets.ts';
import { enterRoom } from '../collab/enterRoom.ts';
import type { RunningService } from '../startService.ts';
import type { Person } from '../testService.ts';

/** A person in the room of a page, without a browser. */
export function openSeat({ service }: RunningService, { accountId }: Person, artifactId: string) {
  let page: PageDoc | undefined;
  let end = '';
  const found = reachable(service, accountId, artifactId);
  if (!found) throw new Error('The person may not see this page');
  const visit = enterRoom(service, found, {
    page: crypto.randomUUID(),
    author: { kind: 'person', id: accountId },
    tell(kind, _, bytes = new Uint8Array()) {
      if (kind === FROM_RELAY.copy && !page) page = PageDoc.open(bytes);
      else if (kind === FROM_RELAY.copy || kind === FROM_RELAY.piece) page?.importUpdates(bytes);
    },
    end: (_, reason) => void (end = reason),
  });
  if (!page) throw new Error('The room has no copy');
  let sent = 0;
  page.onLocalUpdate((piece) => visit?.piece((sent += 1), piece));
  return { page, leave: () => visit?.leave(), endedWith: () => end };
}
