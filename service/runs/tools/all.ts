import * as v from 'valibot';
import { tool } from '../../area/tool.ts';
import { browser } from './browser.ts';
import { bash } from './shell.ts';
import { webTools } from './web.ts';

/** What agents can do that belongs to no other area. */
export const tools = {
  ...webTools,
  bash,
  browser,
  /** The list is the call itself: whoever follows the run reads it there. */
  todo_write: tool(v.unknown(), () => ({ ok: true, output: 'The list is kept.' })),
};
