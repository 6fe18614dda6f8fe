import { translationOf } from '@dovrane/ui/languages/translation.ts';
import agents from './es/agents.ts';
import attachments from './es/attachments.ts';
import browser from './es/browser.ts';
import cards from './es/cards.ts';
import chain from './es/chain.ts';
import consequences from './es/consequences.ts';
import failures from './es/failures.ts';
import lists from './es/lists.ts';
import messages from './es/messages.ts';
import questions from './es/questions.ts';
import research from './es/research.ts';
import secrets from './es/secrets.ts';
import skills from './es/skills.ts';
import steps from './es/steps.ts';
import tools from './es/tools.ts';
import type french from './fr.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';

export default translationOf<typeof french>()(
  joinTexts(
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
  ),
);
