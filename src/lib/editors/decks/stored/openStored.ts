import { CrdtPresentation } from '@dovrane/engines/deck/crdtPresentation.ts';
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
export async function openStored(dvo: Uint8Array, read?: ReadFile): Promise<CrdtPresentation> {
  const [minor = 0, known] = [dvo[MINOR_AT], CrdtPresentation.dvoMinorRead()];
  if (minor > known) {
    const detail = `the deck is at minor ${minor}, this core reads ${known}`;
    throw new ThumbnailsRefused('newer-minor', detail);
  }
  await loadTogether();
  const sha256 = CrdtPresentation.sourceNamedIn(dvo);
  if (sha256 !== '' && !CrdtPresentation.hasSource(sha256)) {
    const source = await read?.(sourceFile(sha256));
    if (source) await CrdtPresentation.addSource(source);
  }
  try {
    return CrdtPresentation.fromDvo(dvo);
  } catch (error) {
    throw new ThumbnailsRefused('unreadable', String(error));
  }
}
