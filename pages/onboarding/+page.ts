import { onboardingLoad } from '#lib/shell/onboarding/onboardingLoad.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = onboardingLoad;
