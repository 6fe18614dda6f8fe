import type { ApiFailure } from '../api/apiResult.ts';
import {
  failureReason,
  fileAccessReason,
  isRetryableFileReason,
  type FileAccessReason,
} from '../failures/failure.ts';

/** Why a file of a thread cannot be read. Pages that have a text for the reason show that. */
export interface ThreadFileFailure {
  ok: false;
  error: string;
  reason?: FileAccessReason;
  /** It is on its way. */
  pending?: true;
  /** A later try may give it. */
  retryable?: boolean;
}

const UNREADABLE = 'ce fichier est momentanément illisible — réessayez';
const NOT_YET =
  "ce fichier n'est pas encore accessible depuis cet appareil — son adresse arrive pendant";

const OF_REASON: Record<FileAccessReason, string> = {
  'not-kept-by-the-thread':
    "ce fichier reste dans le dossier de travail du run — un cache que le fil ne conserve pas, il ne s'ouvre pas depuis un autre appareil",
  'not-addressable-here': 'ce fichier est introuvable dans ce fil',
  'not-pushed-yet': `${NOT_YET} l'exécution`,
  'storage-unreachable': UNREADABLE,
};

const OF_KIND = new Map<string, string>([
  ['unauthorized', 'session expirée — reconnectez-vous pour ouvrir ce fichier'],
  ['forbidden', "ce fichier appartient à un fil auquel vous n'avez pas accès"],
  ['network', 'réseau indisponible — ce fichier est en ligne, pas sur cet appareil'],
  ['rate_limited', "trop de demandes d'un coup — réessayez dans un instant"],
]);

const RETRYABLE = new Set<string>(['network', 'server', 'rate_limited']);

/** What a run keeps for itself is not worth a request. */
export const notKept = (): ThreadFileFailure => ({
  ok: false,
  error: OF_REASON['not-kept-by-the-thread'],
});

export function refusedFile(reason: FileAccessReason): ThreadFileFailure {
  return {
    ok: false,
    reason,
    error: OF_REASON[reason],
    retryable: isRetryableFileReason(reason),
    ...(reason === 'not-pushed-yet' && { pending: true }),
  };
}

export function threadFileFailure(failure: ApiFailure): ThreadFileFailure {
  const { kind, status, message } = failure;
  const reason = fileAccessReason(failureReason(failure));
  if (reason) return refusedFile(reason);
  if (kind === 'not_found') {
    return { ok: false, error: `${NOT_YET} le run`, pending: true, retryable: true };
  }
  if (kind === 'server' && status === 502) return { ok: false, error: UNREADABLE, retryable: true };
  return {
    ok: false,
    error: OF_KIND.get(kind) ?? (message || kind),
    retryable: RETRYABLE.has(kind),
  };
}
