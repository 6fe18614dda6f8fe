import { translationOf } from '@dovrane/ui/languages/translation.ts';
import agents from './pt/agents.ts';
import attachments from './pt/attachments.ts';
import browser from './pt/browser.ts';
import cards from './pt/cards.ts';
import chain from './pt/chain.ts';
import consequences from './pt/consequences.ts';
import failures from './pt/failures.ts';
import lists from './pt/lists.ts';
import messages from './pt/messages.ts';
import questions from './pt/questions.ts';
import research from './pt/research.ts';
import secrets from './pt/secrets.ts';
import skills from './pt/skills.ts';
import steps from './pt/steps.ts';
import tools from './pt/tools.ts';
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
