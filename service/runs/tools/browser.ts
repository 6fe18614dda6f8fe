import * as v from 'valibot';
import { tool } from '../../area/tool.ts';
import { pageOf, SHOP, showPage } from '../browser/runBrowser.ts';
import { openShop } from '../browser/shopPage.ts';
import { shopWords } from '../browser/shopWords.ts';

/** The browser of a run; it reaches the shop that comes with the service. */
export const browser = tool({
  does: 'Opens web pages, reads them and clicks in them.',
  played: true,
  args: v.object({
    action: v.picklist(['goto', 'click', 'read']),
    url: v.optional(v.string()),
  }),
  changes: ({ action }) => (action === 'click' ? 'outside' : 'nothing'),
  act({ service, run }, { action }) {
    const page = pageOf(service, run) ?? openShop(run.locale);
    if (action === 'read') return { ok: true, output: shopWords[run.locale][page.delivery] };
    const shown = action === 'goto' ? page : { ...page, ordered: true, pointer: null, scroll: 0 };
    return {
      ok: true,
      output: JSON.stringify({ page: SHOP }),
      store: () => [showPage(service, run, shown, 'acting')],
    };
  },
});
