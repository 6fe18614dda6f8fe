import { SUPPORTED_LOCALES } from '@dovrane/ui/languages/locale.ts';
import * as v from 'valibot';
import { route } from '#lib/bridge/channels/route.ts';

/** What skills are for, in the order in which pages list it. */
export const SKILL_DOMAINS = [
  'engineering',
  'analysis',
  'production',
  'interaction',
  'ingestion',
] as const;
export type SkillDomain = (typeof SKILL_DOMAINS)[number];

/** In every language: the service doesn't know which one a page speaks. */
const wordsSchema = v.object(v.entriesFromList(SUPPORTED_LOCALES, v.string()));

const skillSchema = v.object({
  id: v.string(),
  domain: v.picklist(SKILL_DOMAINS),
  version: v.string(),
  enabled: v.boolean(),
  name: wordsSchema,
  description: wordsSchema,
  /** When agents use it. */
  use: wordsSchema,
  /** The names of those that it needs. */
  tools: v.pipe(v.array(v.string()), v.readonly()),
});
export type Skill = v.InferOutput<typeof skillSchema>;

export const skillRoutes = {
  'skill:list': route<object, readonly Skill[]>()({
    method: 'GET',
    address: '/v1/skills',
    transform: (skills) => v.parse(v.array(skillSchema), skills),
  }),
  'skill:set': route<{ id: string; enabled: boolean }, object>()({
    method: 'PUT',
    address: '/v1/skills/:id',
    body: ({ enabled }) => ({ enabled }),
  }),
};
