import type { Connectable } from '#lib/area/connectable.ts';
import { fetchFrom } from '#lib/area/fetchFrom.ts';
import { connectionTexts } from '../connectionTexts.ts';

export const microsoft: Connectable = {
  provider: 'microsoft',
  labelKey: 'library.microsoft',
  content: async () =>
    (await fetchFrom({ texts: connectionTexts }, () => import('./connectableContent.ts')))
      .microsoftContent,
};
