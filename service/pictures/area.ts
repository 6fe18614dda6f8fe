import * as v from 'valibot';
import type { Area } from '../area/area.ts';
import { readBody } from '../common/body.ts';
import { problem } from '../common/refusal.ts';
import { openMedia } from './openMedia.ts';

const asked = v.object({ address: v.pipe(v.string(), v.maxLength(4096)) });

/** Fetches pictures, films and sounds from the web for texts and lessons that name them, when the person wants them. */
export const picturesArea: Area = {
  routes(app) {
    app.post('/v1/pictures', async (c) => {
      const read = await readBody(c, asked);
      if ('refused' in read) return read.refused;
      const media = await openMedia(read.body.address);
      if (!media.ok) return problem(c, media);
      return c.body(media.body, 200, { 'Content-Type': media.type });
    });
  },
};
