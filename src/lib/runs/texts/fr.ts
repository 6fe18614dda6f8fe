import agents from './fr/agents.ts';
import attachments from './fr/attachments.ts';
import browser from './fr/browser.ts';
import cards from './fr/cards.ts';
import chain from './fr/chain.ts';
import consequences from './fr/consequences.ts';
import failures from './fr/failures.ts';
import lists from './fr/lists.ts';
import messages from './fr/messages.ts';
import questions from './fr/questions.ts';
import research from './fr/research.ts';
import secrets from './fr/secrets.ts';
import skills from './fr/skills.ts';
import steps from './fr/steps.ts';
import tools from './fr/tools.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';

export default joinTexts(
  agents,
  attachments,
  browser,
  cards,
  chain,
  consequences,
  failures,
  lists,
  messages,
  questions,
  research,
  secrets,
  skills,
  steps,
  tools,
);
