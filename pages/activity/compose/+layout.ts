import { bringTexts } from '#lib/core/translate.svelte.ts';
import { mail } from '#lib/mail/area.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = () => bringTexts(mail.texts);
