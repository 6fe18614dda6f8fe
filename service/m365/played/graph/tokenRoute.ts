import { createHash } from 'node:crypto';
import type { Hono } from 'hono';
import * as v from 'valibot';
import { readForm, refuseLarge } from '../../../common/body.ts';
import type { Service } from '../../../common/service.ts';
import { findAccount, type Door } from '../accounts.ts';
import { ACCESS_SECONDS, endToken, giveToken, readToken } from '../tokens.ts';
import type { GraphEnv } from './answers.ts';

/** What a code was given for; whoever redeems it has to know the word behind the challenge. */
export const codeSchema = v.pipe(
  v.string(),
  v.parseJson(),
  v.object({ scope: v.string(), challenge: v.string(), redirectUri: v.string() }),
);
export type CodeGrant = v.InferOutput<typeof codeSchema>;

/** The number by which the sign-in server names each of its reasons. */
const REFUSED: Readonly<Record<Exclude<Door, 'open'> | 'ended', number>> = {
  ended: 50173,
  factor: 50076,
  blocked: 53003,
  tenant: 50020,
};

/** Hands out tokens for a code from the sign-in page, or for the token that came with the last ones. */
export function serveTokens(app: Hono<GraphEnv>, service: Service): void {
  app.post('/common/oauth2/v2.0/token', async (c) => {
    const form = await readForm(c.req.raw);
    if (!form) return refuseLarge(c);
    const refused = (reason: keyof typeof REFUSED) => {
      const code = REFUSED[reason];
      const error = reason === 'factor' ? 'interaction_required' : 'invalid_grant';
      return c.json({ error, error_codes: [code], error_description: `AADSTS${code}` }, 400);
    };

    const isCode = form['grant_type'] === 'authorization_code';
    const kind = isCode ? 'code' : 'refresh';
    const token = (isCode ? form['code'] : form['refresh_token']) ?? '';
    const given = readToken(service, kind, token);
    const account = given && findAccount(service, given.email);
    if (!account) return refused('ended');
    if (account.door !== 'open') return refused(account.door);
    endToken(service, token);
    const { email } = account;
    const grant = isCode ? v.parse(codeSchema, given.about) : undefined;
    if (grant && !isRedeemedBy(grant, form)) return refused('ended');
    const scope = grant?.scope ?? given.about;
    return c.json({
      token_type: 'Bearer',
      scope,
      expires_in: ACCESS_SECONDS,
      access_token: giveToken(service, 'access', email, scope),
      refresh_token: giveToken(service, 'refresh', email, scope),
    });
  });
}

function isRedeemedBy(
  { challenge, redirectUri }: CodeGrant,
  form: Partial<Record<string, string>>,
) {
  const verifier = form['code_verifier'] ?? '';
  const hash = createHash('sha256').update(verifier).digest('base64url');
  return hash === challenge && form['redirect_uri'] === redirectUri;
}
