import { findOutline } from '@dovrane/engines/icons/iconsInNode.ts';
import { ICON_PROVIDERS } from '@dovrane/engines/icons/outlines.ts';
import type { Area } from '../area/area.ts';
import { lend } from '../common/guards.ts';
import { fontStyles } from './fontStyles.ts';

/** Lends pages the fonts and icons that a document names. */
export const looksArea: Area = {
  routes(app) {
    // "family=Open Sans:ital,wght@0,400": every face comes along, and a page fetches those that it shows.
    app.get('/css2', (c) => {
      const families = (c.req.queries('family') ?? []).flatMap((asked) => {
        const [name = ''] = asked.split(':');
        return name.trim() || [];
      });
      lend(c);
      // The names of the files change with the letters in them.
      return c.body(fontStyles(families), 200, {
        'Content-Type': 'text/css; charset=utf-8',
        'Cache-Control': 'no-cache',
      });
    });

    app.get('/native/icons/:provider/:name', (c) => {
      const provider = ICON_PROVIDERS.find((one) => one === c.req.param('provider'));
      const stroke = Number(c.req.query('stroke')) || undefined;
      const outline = provider && findOutline(provider, c.req.param('name'), stroke);
      if (!outline) return c.notFound();
      lend(c);
      return c.json(outline, 200, { 'Cache-Control': 'public, max-age=86400' });
    });
  },
};
