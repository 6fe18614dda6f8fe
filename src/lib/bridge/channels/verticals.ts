import * as v from 'valibot';
import { text, texts, trueOnly } from './members.ts';
import { route } from './route.ts';

const verticalSchema = v.object({
  slug: v.string(),
  label: text,
  /** Switched on for this workspace. */
  enabled: trueOnly,
  /** Offered by the service. */
  released: trueOnly,
  /** Why it cannot be switched on. */
  blocked: v.fallback(
    v.optional(v.picklist(['catalogue_unknown', 'not_carried', 'unreleased'])),
    undefined,
  ),
  /** With "not_carried": the skills that the workspace lacks. */
  missingSkills: texts,
});

const directorySchema = v.object({
  verticals: v.array(verticalSchema),
  canAdminister: trueOnly,
});

type WireVerticalDirectory = v.InferInput<typeof directorySchema>;
/** The modules for a trade, and whether this person may switch them. */
export type VerticalDirectory = v.InferOutput<typeof directorySchema>;
export type VerticalRow = VerticalDirectory['verticals'][number];

export const verticalsRoutes = {
  'verticals:list': route<object, WireVerticalDirectory>()({
    method: 'GET',
    address: '/v1/verticals',
    enveloped: true,
    transform: (answer) => v.parse(directorySchema, answer),
  }),
};
