/** The engines that write what several people edit, with the versions that client and service speak. */
export const ENGINE_VERSIONS = { deck: 4, flow: 2, doc: 1 } as const;

export type Engine = keyof typeof ENGINE_VERSIONS;

/** Carries "deck/4" and the like. */
export const ENGINE_HEADER = 'Dovrane-Engine';

/** Why a client is refused that is older than what others write by now. */
export const ENGINE_OUTDATED = 'engine_outdated';
