import { browser } from './browser.ts';
import { joinTools } from './joinTools.ts';
import { ask_user_question } from './questions.ts';
import { todo_write } from './todos.ts';
import { webTools } from './web.ts';

/** What agents can do that belongs to no other area, beside what needs the service at work. */
export const tools = { ...webTools, browser, todo_write, ask_user_question, tools: joinTools };
