import type { Hono } from 'hono';
import type { Env, Service } from '../../common/service.ts';
import { PLAYED_PAGES } from './addresses.ts';
import { playedFetch } from './graph/playedFetch.ts';
import { createLimits } from './limits.ts';
import { serveAccount } from './pages/accountPage.ts';
import { CONSENT_PAGE, serveConsent } from './pages/consentPage.ts';
import { serveFiles } from './pages/filePage.ts';
import { serveMailPage } from './pages/mailPage.ts';

/** Microsoft's side, as far as a program that looks after files and mails meets it. */
export interface PlayedMicrosoft {
  /** Stands in for the network. */
  fetch: typeof fetch;
  /** Where a person lets another program in, and where they look after their account. */
  consentPage: string;
  accountPage: string;
  serve(app: Hono<Env>): void;
}

export function playMicrosoft(service: Service): PlayedMicrosoft {
  const limits = createLimits(service.clock);
  return {
    fetch: playedFetch(service, limits),
    consentPage: CONSENT_PAGE,
    accountPage: PLAYED_PAGES,
    serve(app) {
      serveConsent(app, service);
      serveAccount(app, service, limits);
      serveFiles(app, service);
      serveMailPage(app, service);
    },
  };
}

/** The digests of what the played files and mails hold. */
export function playedContents({ database: { sql } }: Service): string[] {
  const rows = sql.all`SELECT sha256 FROM played_items WHERE sha256 IS NOT NULL
    UNION SELECT sha256 FROM played_versions WHERE sha256 IS NOT NULL
    UNION SELECT value ->> 'sha256' AS sha256
      FROM played_mails, json_each(played_mails.mail, '$.attachments')`;
  return rows.map(({ sha256 }) => String(sha256));
}
