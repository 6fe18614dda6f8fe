import { browser } from './browser.ts';
import { ask_user_question } from './questions.ts';
import { bash } from './shell.ts';
import { todo_write } from './todos.ts';
import { webTools } from './web.ts';

/** What agents can do that belongs to no other area. */
export const tools = { ...webTools, bash, browser, todo_write, ask_user_question };
