import { isWebOrMobile } from '#lib/core/platform.ts';
import type { PageLoad } from './$types.js';

/** The desktop shell has no address from which a browser could download. */
export const load: PageLoad = () => ({ servedHere: isWebOrMobile });
