import * as v from 'valibot';
import {
  DECAY_POLICIES,
  MEMORY_BODY_MAX,
  MEMORY_DESCRIPTION_MAX,
  MEMORY_KINDS,
  MEMORY_NAME,
  MEMORY_NAME_MAX,
} from '#lib/memory/channels.ts';

const said = (most: number) =>
  v.pipe(
    v.string(),
    v.check((text) => text.trim() !== '', 'Say something.'),
    v.maxLength(most),
  );

/** What can be written of a memory, whoever writes it. */
export const memoryFields = {
  type: v.picklist(MEMORY_KINDS),
  name: v.pipe(v.string(), v.maxLength(MEMORY_NAME_MAX), v.regex(MEMORY_NAME)),
  description: said(MEMORY_DESCRIPTION_MAX),
  body: said(MEMORY_BODY_MAX),
  decayPolicy: v.picklist(DECAY_POLICIES),
};

/** The same for an agent, which has to know what belongs where. */
export const notedSchema = v.object({
  type: v.pipe(
    memoryFields.type,
    v.description(
      '“user”: who they are; “feedback”: how they want you to work; “project”: about this one; “reference”: where something is found',
    ),
  ),
  name: v.pipe(memoryFields.name, v.description('Such as “my-class”')),
  description: v.pipe(memoryFields.description, v.description('What it is about, in a line')),
  body: v.pipe(memoryFields.body, v.description('Close to the person’s own words')),
  decayPolicy: v.optional(
    v.pipe(
      memoryFields.decayPolicy,
      v.description('How soon it is out of date: “volatile” in weeks, “medium” in a year'),
    ),
    'stable',
  ),
});
