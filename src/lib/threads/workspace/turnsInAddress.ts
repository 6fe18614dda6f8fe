import { DEFAULT_TURNS } from '../history/readThreadWindow.ts';

const TURNS = 'turns';

/** How many turns of a conversation the address asks for. */
export function turnsOf({ searchParams }: URL): number {
  const turns = Number(searchParams.get(TURNS));
  return Number.isSafeInteger(turns) && turns > DEFAULT_TURNS ? turns : DEFAULT_TURNS;
}

/** The address with which a reload shows as many turns; null when it does so already. */
export function addressWithTurns(address: URL, turns: number): URL | null {
  if (turns <= turnsOf(address)) return null;
  const wider = new URL(address);
  wider.searchParams.set(TURNS, String(turns));
  return wider;
}
