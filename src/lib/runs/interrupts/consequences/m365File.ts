/*
 * Describes a file that an agent puts into Microsoft 365, as pairs of term and detail and as a
 * single sentence. isM365File narrows an operation to the three kinds handled here. m365FileFacts
 * then builds the pairs and leaves those about the location to placeFacts, which may add a notice.
 * For an operation that could not be read there are no facts, and the sentence itself becomes the
 * warning.
 */
import type {
  DrivePlace,
  M365FileOperation,
  Operation,
} from '#lib/bridge/interrupts/operations.ts';
import { formatBytes } from '#lib/core/numberTexts.ts';
import { drivePlaceText, ownDrive } from './places.ts';
import type { Reader } from './sentences.ts';

export interface Fact {
  term: string;
  detail: string;
}

interface FileFacts {
  facts: Fact[];
  notice?: { tone: 'neutral' | 'warn'; text: string };
}

export function isM365File(operation: Operation | undefined): operation is M365FileOperation {
  // Typed as unknown so that includes accepts whatever kind comes in; a missing operation gives
  // undefined, which is not in the list.
  const kinds: readonly unknown[] = ['m365_upload', 'm365_update', 'm365_unreadable'];
  return kinds.includes(operation?.kind);
}

/** What a person should know of a file that an agent puts into Microsoft 365. */
export function m365FileFacts(operation: M365FileOperation, reader: Reader): FileFacts {
  const { t, locale } = reader;
  if (operation.kind === 'm365_unreadable') {
    return { facts: [], notice: { tone: 'warn', text: m365FileSentence(operation, reader) } };
  }
  const file = { term: t('interrupt.m365.file'), detail: operation.name };
  const size = {
    term: t('interrupt.m365.size'),
    detail: formatBytes(operation.sizeBytes, locale),
  };
  if (operation.kind === 'm365_upload') {
    // What remains beside the facts is the notice, if there is one; spreading it leaves the key
    // out otherwise.
    const { facts, ...more } = placeFacts(operation.destination, 'destination', reader);
    return { facts: [file, size, ...facts], ...more };
  }
  const { facts, ...more } = placeFacts(operation.location, 'location', reader);
  const change = { term: t('interrupt.m365.change'), detail: operation.changeSummary };
  return { facts: [file, ...facts, size, change], ...more };
}

export function m365FileSentence(operation: M365FileOperation, { t, standing }: Reader): string {
  if (operation.kind === 'm365_unreadable') {
    return t('interrupt.m365.unreadable', { reason: operation.reason });
  }
  const uploads = operation.kind === 'm365_upload';
  const { driveName } = uploads ? operation.destination : operation.location;
  // Null stands for the drive of the person who launched the run, which is worded differently for
  // that person and for others.
  const place =
    driveName === null ? ownDrive(t, standing) : t('common.quoted', { text: driveName });
  return t(`interrupt.m365.${uploads ? 'sentenceUpload' : 'sentenceUpdate'}`, { place });
}

function placeFacts(
  place: DrivePlace,
  term: 'destination' | 'location',
  reader: Reader,
): FileFacts {
  const { t, standing } = reader;
  const { siteName, readers } = place;
  const where = { term: t(`interrupt.m365.${term}`), detail: drivePlaceText(place, t, standing) };
  const site = siteName === null ? [] : [{ term: t('interrupt.m365.site'), detail: siteName }];
  // A reader count of 0 gives no notice, just like a missing one.
  return {
    facts: [where, ...site],
    ...(readers && {
      notice: { tone: 'neutral', text: t('interrupt.m365.readers', { n: readers }) },
    }),
  };
}
