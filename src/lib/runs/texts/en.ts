import { translationOf } from '@dovrane/ui/languages/translation.ts';
import agents from './en/agents.ts';
import attachments from './en/attachments.ts';
import browser from './en/browser.ts';
import cards from './en/cards.ts';
import chain from './en/chain.ts';
import consequences from './en/consequences.ts';
import failures from './en/failures.ts';
import lists from './en/lists.ts';
import messages from './en/messages.ts';
import questions from './en/questions.ts';
import research from './en/research.ts';
import secrets from './en/secrets.ts';
import skills from './en/skills.ts';
import steps from './en/steps.ts';
import tools from './en/tools.ts';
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
