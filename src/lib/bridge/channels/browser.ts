import * as v from 'valibot';
import { route } from './route.ts';

/** The keys that a person can press in a run's browser, beside typing. */
export const BROWSER_KEYS = [
  'Enter',
  'Tab',
  'Backspace',
  'Escape',
  'ArrowUp',
  'ArrowDown',
  'ArrowLeft',
  'ArrowRight',
] as const;

/** What a person does in the browser of a run. Points are in the page's own pixels. */
export const browserInputSchema = v.variant('kind', [
  v.object({ kind: v.literal('click'), x: v.number(), y: v.number() }),
  v.object({ kind: v.literal('wheel'), dy: v.number() }),
  v.object({ kind: v.literal('type'), text: v.pipe(v.string(), v.maxLength(10_000)) }),
  v.object({ kind: v.literal('key'), key: v.picklist(BROWSER_KEYS) }),
  v.object({ kind: v.literal('give_back') }),
]);
export type BrowserInput = v.InferOutput<typeof browserInputSchema>;

export const browserRoutes = {
  'browser:input': route<{ runId: string } & BrowserInput, object>()({
    method: 'POST',
    address: '/v1/run/:runId/browser-input',
    body: (input) => input,
  }),
};

/** The picture of a page as the run's browser showed it. */
export const BROWSER_FRAME_ADDRESS = '/v1/run/:runId/browser-frames/:frame';
