import * as v from 'valibot';
import {
  ENGINE_HEADER,
  ENGINE_OUTDATED,
  ENGINE_VERSIONS,
  type Engine,
} from '#lib/bridge/wire/engineVersions.ts';

/** Raised on the window when the service has said that an engine of this page is outdated. */
export const ENGINE_OUTDATED_EVENT = 'dovrane:engine-outdated';
/** Raised on the window when a deck was written by somebody else since it was opened. */
export const DECK_SAVE_STALE_EVENT = 'dovrane:deck-save-stale';

/** Tells the service what wrote the contents that a request carries. */
export function engineHeader(engine?: Engine): Record<string, string> {
  return engine ? { [ENGINE_HEADER]: versionOf(engine) } : {};
}

/** All engines of this page: what it runs, for whoever has to tell one build from the next. */
export function engineVersionsHeader(): string {
  const engines: readonly Engine[] = ['deck', 'flow', 'doc'];
  return engines.map(versionOf).join(', ');
}

function versionOf(engine: Engine): string {
  return `${engine}/${ENGINE_VERSIONS[engine]}`;
}

const refusalSchema = v.union([
  v.object({ code: v.literal(ENGINE_OUTDATED) }),
  v.object({ reason: v.literal(ENGINE_OUTDATED) }),
]);

/** Whether a refusal says that this page is too old; the window is told then. */
export function checkEngineOutdated(status: number, body: unknown): boolean {
  if (status !== 400 || !v.is(refusalSchema, body)) return false;
  raise(ENGINE_OUTDATED_EVENT);
  return true;
}

export function announceDeckSaveStale(): void {
  raise(DECK_SAVE_STALE_EVENT);
}

function raise(type: string): void {
  try {
    globalThis.dispatchEvent(new Event(type));
  } catch {
    // Workers and programs have nobody to tell.
  }
}
