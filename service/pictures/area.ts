import * as v from 'valibot';
import type { Area } from '../area/area.ts';
import { readBody } from '../common/body.ts';
import { problem } from '../common/refusal.ts';
import { fetchPicture } from './fetchPicture.ts';

const asked = v.object({ address: v.pipe(v.string(), v.maxLength(4096)) });

/** Fetches pictures from the web for texts that name them, when the person wants to see them. */
export const picturesArea: Area = {
  routes(app) {
    app.post('/v1/pictures', async (c) => {
      const read = await readBody(c, asked);
      if ('refused' in read) return read.refused;
      const picture = await fetchPicture(read.body.address);
      if (!picture.ok) return problem(c, picture);
      return c.body(new Uint8Array(picture.bytes), 200, { 'Content-Type': picture.type });
    });
  },
};
