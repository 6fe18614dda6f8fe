import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { MINOR_READ, sourceIn } from '@dovrane/engines/deck/edit/save/dvo.ts';
import { holdSource, sourceWith } from '@dovrane/engines/deck/edit/save/sources.ts';
import { openDvo } from '@dovrane/engines/deck/edit/save/storeDeck.ts';
import { loadTogether } from '@dovrane/engines/together/loroInPage.ts';
import { sourceFile } from '#lib/bridge/wire/deckFiles.ts';

/** Reads a file of an artefact; null for one that is not there. */
export type ReadFile = (path: string) => Promise<Uint8Array | null>;

/** Why a stored deck is not shown: another program is newer, or it is damaged. */
export class ThumbnailsRefused extends Error {
  readonly reason: 'newer-minor' | 'unreadable';

  constructor(reason: ThumbnailsRefused['reason'], detail: string) {
    super(`thumbnails refused (${reason}): ${detail}`);
    this.name = 'ThumbnailsRefused';
    this.reason = reason;
  }
}

/** The sixth byte says what was added to the form since its first version. */
const MINOR_AT = 5;

/** Opens a stored deck, to be read alone. Rejects with `ThumbnailsRefused`. */
export async function openStored(dvo: Uint8Array, read?: ReadFile): Promise<OpenDeck> {
  const [minor = 0, known] = [dvo[MINOR_AT], MINOR_READ];
  if (minor > known) {
    const detail = `the deck is at minor ${minor}, this core reads ${known}`;
    throw new ThumbnailsRefused('newer-minor', detail);
  }
  await loadTogether();
  const sha256 = sourceIn(dvo);
  if (sha256 !== '' && !sourceWith(sha256)) {
    const source = await read?.(sourceFile(sha256));
    if (source) await holdSource(source);
  }
  try {
    return openDvo(dvo);
  } catch (error) {
    throw new ThumbnailsRefused('unreadable', String(error));
  }
}
