import * as v from 'valibot';
import { imagePromptSchema, imageSizeSchema } from '#lib/editors/graphics/channels.ts';
import { tool } from '../../area/tool.ts';
import { readContent } from '../../common/contents.ts';
import { wordsOf } from '../../common/searchText.ts';
import { storeFile } from '../../threads/keptFile.ts';
import { findFile } from '../../threads/threadFiles.ts';
import { engineOf, makePicture } from './makePicture.ts';

const MOST_SOURCES = 5;
const USUAL_SIZE = '1024x1024';

// Limits are checked without a word in the schema, which models read with each question.
const args = v.object({
  prompt: v.pipe(
    v.string(),
    v.check((prompt) => v.is(imagePromptSchema, prompt), '1 to 4000 letters'),
    v.description('What it shows, or what changes in one'),
  ),
  size: v.optional(
    v.pipe(
      v.string(),
      v.check((size) => v.is(imageSizeSchema, size), 'Sides from 256 to 1536, in steps of 32'),
      v.description('"1536x1024"; sides in steps of 32'),
    ),
  ),
  pictures: v.optional(
    v.pipe(
      v.array(v.string()),
      v.check(({ length }) => length <= MOST_SOURCES, `At most ${MOST_SOURCES}`),
      v.description('Files of the conversation: the one to change first'),
    ),
  ),
});

/** How agents make pictures. */
export const pictureTools = {
  picture: tool({
    does: 'Makes a picture of words, or changes one, as a file of the conversation.',
    args,
    changes: 'files',
    async act(call, { prompt, size = USUAL_SIZE, pictures = [] }) {
      const { service, run, stopped } = call;
      const sources: Uint8Array[] = [];
      for (const path of pictures) {
        const file = findFile(service, run, path);
        const bytes = file && readContent(service, file.sha256);
        if (!bytes) return { ok: false, output: `There is no picture “${path}”.` };
        sources.push(bytes);
      }
      const wanted = { prompt: prompt.trim(), size, sources, locale: run.locale };
      const made = await makePicture(service, wanted, stopped);
      if (!made.ok) return { ok: false, output: made.detail };
      const name = wordsOf(prompt).slice(0, 5).join('-').slice(0, 60) || 'picture';
      let path = `${name}.png`;
      for (let next = 2; findFile(service, run, path); next += 1) path = `${name}-${next}.png`;
      const isExample = engineOf(service) === 'examples' && sources.length === 0;
      const note = isExample && 'A simple example: nothing here makes other pictures.';
      return {
        ok: true,
        output: JSON.stringify({ path, ...(note && { note }) }),
        store: () => storeFile(call, path, made.bytes),
      };
    },
  }),
};
