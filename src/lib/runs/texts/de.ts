import { translationOf } from '@dovrane/ui/languages/translation.ts';
import agents from './de/agents.ts';
import attachments from './de/attachments.ts';
import browser from './de/browser.ts';
import cards from './de/cards.ts';
import chain from './de/chain.ts';
import consequences from './de/consequences.ts';
import failures from './de/failures.ts';
import lists from './de/lists.ts';
import messages from './de/messages.ts';
import questions from './de/questions.ts';
import research from './de/research.ts';
import secrets from './de/secrets.ts';
import skills from './de/skills.ts';
import steps from './de/steps.ts';
import tools from './de/tools.ts';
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
