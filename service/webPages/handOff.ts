import { randomBytes } from 'node:crypto';
import type { Hono } from 'hono';
import { sign, verify } from 'hono/jwt';
import * as v from 'valibot';
import type { HandOff } from '#lib/artifacts/channels.ts';
import type { Account } from '../common/accounts.ts';
import { readText, refuseLarge } from '../common/body.ts';
import type { Env, Service } from '../common/service.ts';
import { sessionToken } from '../common/session.ts';

/** Leads a person on to an artefact by a token, whatever address they came from. */

const ACTION = '/auth/hand-off';
const SIGN_IN = '/native/sign-in';
const SECONDS = 60;
const ALGORITHM = 'HS256';

/** A token holds for a minute, so it need not outlive this process. */
const secret = randomBytes(32).toString('hex');

const claims = v.object({ sub: v.string(), artifact: v.string(), exp: v.number() });
const form = v.object({ jwt: v.string(), to: v.string() });

const pageOf = (artifactId: string) => `/artifact/${encodeURIComponent(artifactId)}`;

export async function signHandOff(
  { clock }: Service,
  { id: sub, locale: lang }: Account,
  artifact: string,
): Promise<HandOff> {
  const exp = Math.floor(clock.now() / 1000) + SECONDS;
  const token = await sign({ sub, artifact, exp }, secret, ALGORITHM);
  return { action: ACTION, token, to: pageOf(artifact), lang };
}

export function serveHandOff(app: Hono<Env>, service: Service): void {
  app.post(ACTION, async (c) => {
    const text = await readText(c.req.raw);
    if (text === undefined) return refuseLarge(c);
    const sent = v.safeParse(form, Object.fromEntries(new URLSearchParams(text)));
    const account = service.accounts.ofToken(sessionToken(c) ?? '');
    const artifact =
      sent.success && account && (await artifactIn(service, sent.output.jwt, account));
    const isRight = artifact && sent.output.to === pageOf(artifact);
    return c.redirect(isRight ? sent.output.to : SIGN_IN, 303);
  });
}

/** Undefined for a token that is wrong, too old, or another person's. */
async function artifactIn({ clock }: Service, token: string, { id }: Account) {
  // The library would look at a clock of its own.
  const payload = await verify(token, secret, { alg: ALGORITHM, exp: false }).catch(
    () => undefined,
  );
  const read = v.safeParse(claims, payload);
  const isRight = read.success && read.output.sub === id && read.output.exp * 1000 > clock.now();
  return isRight ? read.output.artifact : undefined;
}
