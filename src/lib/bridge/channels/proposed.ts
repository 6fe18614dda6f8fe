import * as v from 'valibot';
import { route } from './route.ts';

const proposedSchema = v.object({
  /** Null with a language model, which can be asked for anything. */
  requests: v.nullable(
    v.array(
      v.object({
        prompt: v.string(),
        /** The id of the project in which it is asked. */
        project: v.nullable(v.string()),
      }),
    ),
  ),
});
export type Proposed = v.InferOutput<typeof proposedSchema>;

export const proposedRoutes = {
  /** What agents can do as long as they have no language model. */
  'agent:proposed': route<{ locale: string }, Proposed>()({
    method: 'GET',
    address: '/v1/proposed-requests',
    query: ({ locale }) => ({ locale }),
    transform: (answer) => v.parse(proposedSchema, answer),
  }),
};
