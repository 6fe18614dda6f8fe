import { recordIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';

/** One opening of a course, which lasts until its tab is closed. */
export interface LaunchSession {
  token: string;
  /** The record store knows of it. */
  hasBegun: boolean;
}

const PATIENCE = 15_000;
const keyOf = (address: string) => `dovrane.launch.${address}`;

/** The address answers once, so whoever loads the page anew goes on with the token that it has. */
export async function readSession(address: string): Promise<LaunchSession> {
  const known = keptSession(address);
  if (typeof known['token'] === 'string')
    return { token: known['token'], hasBegun: known['hasBegun'] === true };
  const answer = await fetch(address, { method: 'POST', signal: AbortSignal.timeout(PATIENCE) });
  const token: unknown = recordIn(await answer.json())['auth-token'];
  if (typeof token !== 'string') throw new Error('The platform gives no token');
  const session = { token, hasBegun: false };
  keepSession(address, session);
  return session;
}

/** Browsers can refuse to keep anything. Then a course ends when its page is loaded anew. */
export function keepSession(address: string, session: LaunchSession): void {
  try {
    sessionStorage.setItem(keyOf(address), JSON.stringify(session));
  } catch (failure) {
    console.info('[course]', failure);
  }
}

function keptSession(address: string): Stored {
  try {
    return recordIn(JSON.parse(sessionStorage.getItem(keyOf(address)) ?? 'null'));
  } catch {
    return {};
  }
}
