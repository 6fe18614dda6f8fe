import type { Hono } from 'hono';
import * as v from 'valibot';
import {
  browserInputSchema,
  browserRoutes,
  BROWSER_FRAME_ADDRESS,
} from '#lib/bridge/channels/browser.ts';
import type { CallingRun, ToldEvent } from '../../area/tool.ts';
import { answerChannels, endpoint, reply } from '../../common/endpoints.ts';
import { recordKind } from '../../common/records.ts';
import { notFound, problem, refuse } from '../../common/refusal.ts';
import type { Env, Service } from '../../common/service.ts';
import type { RunLog } from '../runLog.ts';
import { findRun, isActive } from '../runs.ts';
import { act, drawShop, shopPageSchema, type ShopPage } from './shopPage.ts';

/** All that the browser of a run has shown; a frame is named by its place, counted from 1. */
const browsers = recordKind('run-browser', v.object({ pages: v.array(shopPageSchema) }), () => []);

export const SHOP = { url: 'https://rope-and-sail.example/basket', title: 'Rope & Sail' };

export function pageOf(service: Service, run: CallingRun): ShopPage | undefined {
  return browsers.find(service, run.accountId, run.id)?.data.pages.at(-1);
}

/** Shows a page in the run's browser, and gives the event that tells of it. */
export function showPage(
  service: Service,
  run: CallingRun,
  page: ShopPage,
  phase: string,
): ToldEvent {
  const pages = [...(browsers.find(service, run.accountId, run.id)?.data.pages ?? []), page];
  browsers.put(service, run.accountId, run.id, { pages });
  const step = pages.length;
  const payload = { ...SHOP, step, frame: String(step), phase, mayTake: !page.ordered };
  return { type: 'skill.preview.browser', payload };
}

/** Also what was written on its pages. */
export function forgetBrowser(service: Service, accountId: string, runId: string): void {
  browsers.remove(service, accountId, runId);
}

/** What people do in the browsers of their runs. No event holds what they write there. */
export function browserChannels({ log }: { log: RunLog }) {
  return answerChannels(browserRoutes, {
    'browser:input': endpoint({
      body: browserInputSchema,
      handle({ service, account, params: { runId }, body: input }) {
        const run = findRun(service, account.id, runId);
        if (!run) return notFound('run');
        const page = pageOf(service, run);
        if (!page || page.ordered || !isActive(run)) return refuse(409, 'The browser is closed.');
        if (input.kind === 'give_back') return reply({});
        service.database.transaction(() => {
          const { type, payload } = showPage(service, run, act(page, input), 'taken_over');
          log.event(run, type, payload);
        });
        return reply({});
      },
    }),
  });
}

export function mountFrames(app: Hono<Env>, service: Service): void {
  app.get(BROWSER_FRAME_ADDRESS, (c) => {
    const { runId, frame } = c.req.param();
    const browser = browsers.find(service, c.get('account').id, runId);
    const page = browser?.data.pages[Number(frame) - 1];
    if (!page) return problem(c, notFound('frame'));
    return c.body(drawShop(page), 200, {
      'Content-Type': 'image/svg+xml',
      // What is written on a page may be nobody else's business.
      'Cache-Control': 'private, no-store',
    });
  });
}
