import type { Service } from '../common/service.ts';
import { recentFiles } from './lists/opened.ts';

const MOST_LOOKED_AT = 20;

/** The artefacts of a kind that a person has opened since an instant, the last one first. */
export const openedSince = (
  service: Service,
  accountId: string,
  kind: string,
  since: number,
): { id: string; title: string }[] =>
  recentFiles(service, accountId, MOST_LOOKED_AT).filter(
    (one) => one.source === 'dovrane' && one.kind === kind && Date.parse(one.openedAt) > since,
  );
