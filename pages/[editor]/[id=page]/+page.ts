import { loadHandOff } from '#lib/artifacts/loadHandOff.ts';

export const load = loadHandOff;
