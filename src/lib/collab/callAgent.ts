import type { MentionOffer } from './comments/mentions.ts';

/** How people call the agent, in every language. */
export const AGENT = { name: 'Dovrane' };

/** For comments where no people are offered. */
export const agentAlone: MentionOffer = { search: () => [], people: [], opens: AGENT };
