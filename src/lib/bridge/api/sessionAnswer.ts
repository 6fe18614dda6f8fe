import * as v from 'valibot';

export const sessionAnswerSchema = v.object({
  user: v.object({
    userId: v.string(),
    email: v.string(),
    firstName: v.string(),
    lastName: v.string(),
  }),
  /** The workspaces that the person may work in, the one in use first. */
  availableMemberships: v.array(
    v.object({
      membershipId: v.string(),
      /** The workspace's name; null for the person's own. */
      instanceName: v.nullable(v.string()),
    }),
  ),
  /** The id of the newest live event when this was read: live updates go on after it. */
  livePosition: v.nullable(v.string()),
  /** The service runs on the person's own computer, and what it keeps stays there. */
  local: v.optional(v.boolean(), false),
  /** They may publish in the blog of the service. */
  blogAdmin: v.optional(v.boolean(), false),
});

/** The answer of GET /v1/session: who is signed in, and from where live events go on. */
export type SessionAnswer = v.InferOutput<typeof sessionAnswerSchema>;
export type SessionUser = SessionAnswer['user'];
export type Membership = SessionAnswer['availableMemberships'][number];
