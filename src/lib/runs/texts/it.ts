import { translationOf } from '@dovrane/ui/languages/translation.ts';
import agents from './it/agents.ts';
import attachments from './it/attachments.ts';
import browser from './it/browser.ts';
import cards from './it/cards.ts';
import chain from './it/chain.ts';
import consequences from './it/consequences.ts';
import failures from './it/failures.ts';
import lists from './it/lists.ts';
import messages from './it/messages.ts';
import questions from './it/questions.ts';
import research from './it/research.ts';
import secrets from './it/secrets.ts';
import skills from './it/skills.ts';
import steps from './it/steps.ts';
import tools from './it/tools.ts';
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
