import { bringConversationTexts } from '#lib/threads/conversationTexts.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = bringConversationTexts;
