import type { Request } from '../request.ts';
import type { Scenario } from '../scenario.ts';
import { clarify } from './clarify.ts';
import { explain } from './explain.ts';
import { readPage } from './readPage.ts';

/** The first one that suits a request is played; the last one suits every request. */
const scenarios: readonly Scenario[] = [readPage, clarify, explain];

export function scenarioFor(request: Request): Scenario {
  return scenarios.find((scenario) => scenario.suits(request)) ?? explain;
}

/** Undefined for a scenario of another version. */
export function scenarioNamed(name: string): Scenario | undefined {
  return scenarios.find((scenario) => scenario.name === name);
}
