import * as v from 'valibot';
import { letFollow } from '../../area/letFollow.ts';
import { tool } from '../../area/tool.ts';
import { wordFileOf } from '../../artifacts/artifacts.ts';
import { artifactArg, findMainFile } from '../../artifacts/findMainFile.ts';
import { UNREADABLE } from '../../common/officeFile.ts';
import { reviseWord } from './reviseWord.ts';
import { lookOverWord, readWord } from './wordFiles.ts';

const MISSING = 'There is no such Word document.';

const artifact = artifactArg('document');
const words = (most: number) => v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(most));

/** How agents read Word documents, and revise them as a colleague does. */
export const revisingTools = {
  read_word_document: tool({
    does: 'Reads the text of a Word document (.docx), line by line.',
    args: v.object({ artifact }),
    async act(call, { artifact: id }) {
      const found = findMainFile(call, id, wordFileOf);
      if (!found) return { ok: false, output: MISSING };
      const read = await readWord(call.stopped, found.lies);
      return read.ok ? { ok: true, output: read.answer } : { ok: false, output: UNREADABLE };
    },
  }),

  revise_word_document: tool({
    does: 'Revises a Word document (.docx) that is there: what you change is marked in it as a proposal, which the person accepts or rejects, and what you have to say about a passage becomes a comment. Read it first.',
    args: v.object({
      artifact,
      edits: v.optional(
        v.pipe(
          v.array(
            v.object({
              find: v.pipe(
                words(10_000),
                v.description('A passage of one paragraph, such as a sentence'),
              ),
              replace: v.pipe(
                v.string(),
                v.maxLength(10_000),
                v.description('The whole passage as it should read; empty to take it out'),
              ),
            }),
          ),
          v.maxLength(500),
        ),
        [],
      ),
      comments: v.optional(
        v.pipe(
          v.array(
            v.object({
              about: v.pipe(words(2000), v.description('The passage, as it reads now')),
              text: words(10_000),
            }),
          ),
          v.maxLength(100),
        ),
        [],
      ),
      summary: v.optional(
        v.pipe(
          v.string(),
          v.maxLength(300),
          v.description('What you propose, for the person, in a few words'),
        ),
        '',
      ),
    }),
    changes: 'files',
    async act(call, { artifact: id, ...revision }) {
      const found = findMainFile(call, id, wordFileOf);
      return found ? await reviseWord(call, found, revision) : { ok: false, output: MISSING };
    },
  }),

  look_over_word_document: tool({
    does: 'Proposes a few changes that suit most texts, and comments on two passages.',
    played: true,
    args: v.object({
      artifact,
      /** In seconds: the person can write meanwhile. */
      after: v.optional(v.number(), 0),
      summary: v.string(),
    }),
    changes: 'files',
    async act(call, { artifact: id, after, summary }) {
      const { stopped, run } = call;
      await letFollow(call, after * 1000);
      if (stopped.aborted) return { ok: false, output: 'It was stopped before the end.' };
      const found = findMainFile(call, id, wordFileOf);
      if (!found) return { ok: false, output: MISSING };
      const seen = await lookOverWord(stopped, found.lies, run.locale);
      if (!seen.ok) return { ok: false, output: UNREADABLE };
      return await reviseWord(call, found, { ...seen.answer, summary });
    },
  }),
};
