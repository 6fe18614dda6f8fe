import * as v from 'valibot';
import { assistantRoutes } from '#lib/editors/lessons/channels.ts';
import { reachable } from '../../artifacts/assets.ts';
import { callAgentOn } from '../../collab/callAgentOn.ts';
import { answerChannels, endpoint, reply } from '../../common/endpoints.ts';
import { notFound, refuse } from '../../common/refusal.ts';
import { workInLesson } from '../example/workInLesson.ts';

const id = v.pipe(v.string(), v.maxLength(200));

/** Whoever writes a lesson asks their agent beside it, which then works in the lesson. */
export const assistantChannel = answerChannels(assistantRoutes, {
  'lesson:askAssistant': endpoint({
    body: v.object({
      message: v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(20_000)),
      sectionId: id,
      blockId: v.optional(id),
    }),
    handle({ service, account, params: { artifactId }, body: { message, sectionId, blockId } }) {
      const found = reachable(service, account.id, artifactId);
      if (found?.artifact.kind !== 'dvf') return notFound('lesson');
      const { artifact, access } = found;
      if (!access.canSuggest) return refuse(403, 'You may read this, and not change it.');
      const { id: lesson, title } = artifact;
      const called = callAgentOn(service, artifact, account.id, {
        words: message,
        ambient: [
          `The person writes the lesson “${title}” and asks this beside its text. Its id is ${lesson}.`,
          `They are in the section ${JSON.stringify(sectionId)}${blockId ? `, in its block ${JSON.stringify(blockId)}` : ''}.`,
          access.canWrite
            ? 'What they want written goes into the lesson, with the tools for lessons.'
            : 'They may not write in it: suggest what they want with suggest_in_lesson.',
          'Your answer stands in a narrow panel beside it: say in a sentence or two what you did, and repeat none of it.',
        ].join('\n'),
        metadata: { commentedOn: { artifactId: lesson, title } },
        plays: {
          scenario: workInLesson.name,
          known: {
            artifact: lesson,
            section: sectionId,
            ...(!access.canWrite && { suggests: 'yes' }),
          },
        },
      });
      return called ? reply(called) : refuse(503, 'No agent can be called.');
    },
  }),
});
