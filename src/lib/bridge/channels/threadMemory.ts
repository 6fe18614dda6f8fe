import * as v from 'valibot';
import { textOrNull } from './members.ts';
import { route } from './route.ts';

const memorySchema = v.object({
  memoryEnabled: v.boolean(),
  /** False when somebody else has switched memory off for the thread. */
  mayEnable: v.boolean(),
  /** Who switched it off. */
  offBy: textOrNull,
});

/** Whether the agents of a thread use and keep memories. */
export type ThreadMemory = v.InferOutput<typeof memorySchema>;

const address = '/v1/thread/:threadId/memory';
const transform = (memory: unknown) => v.parse(memorySchema, memory);

export const threadMemoryRoutes = {
  'thread:memory': route<{ threadId: string }, ThreadMemory>()({
    method: 'GET',
    address,
    transform,
  }),
  /** Refused with the reason "memory-off-held-by-another" where only somebody else may switch it on. */
  'thread:setMemory': route<{ threadId: string; enabled: boolean }, ThreadMemory>()({
    method: 'PUT',
    address,
    body: ({ enabled }) => ({ enabled }),
    transform,
  }),
};
