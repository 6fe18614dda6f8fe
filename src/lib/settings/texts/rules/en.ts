/*
 * Supplies the English wording for agents’ rules, from the list and its empty and failed states to
 * the dialogs, the refusals, the rules of this device and the judging of questions by a model. The
 * texts written here are merged with the English ruleRefusals, which can thus also be used apart
 * from the rules. The merged object then goes through translationOf, so it is the sum of both that
 * is held against the French type, not the permissions part alone.
 */
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import { translationOf } from '@dovrane/ui/languages/translation.ts';
import ruleRefusals from '../ruleRefusals/en.ts';
import type french from './fr.ts';

/**
 * The shadow texts tell why a rule has no effect, and {{rule}} in them is the other rule, the one
 * that wins. Say one rule allows a tool and a workspace rule denies it: deny wins, so the allowing
 * rule gets blocked, naming the denying rule and its scope. If the other rule asks, asked applies;
 * if it says the same, redundant. The write texts serve both adding and editing, with a title and
 * a submit label for each, while scopeHint warns that the place is fixed afterwards.
 */
export default translationOf<typeof french>()(
  joinTexts(
    {
      permissions: {
        title: 'What your agents may do',
        intro:
          'A rule that denies always wins, then one that asks. Without a rule, your agents ask before anything that reaches outside the conversation.',
        add: 'Add a rule',
        listLabel: 'Your agents’ rules',
        more: 'Show more',
        shownOf: '{{shown}} of {{total}}',
        filter: {
          label: 'Where the rules hold',
          all: 'All',
        },
        scope: {
          person: 'My conversations',
          workspace: 'Workspace',
          project: 'Project',
          thread: 'Conversation',
        },
        place: {
          project: 'Project: {{name}}',
          thread: 'Conversation: {{name}}',
        },
        behavior: {
          allow: 'Allow',
          ask: 'Ask',
          deny: 'Deny',
        },
        col: {
          rule: 'Rule',
          behavior: 'Effect',
          where: 'Where',
          actions: 'Actions',
        },
        row: {
          actions: 'Actions for {{rule}}',
          edit: 'Edit',
          remove: 'Remove',
          locked: 'Fixed',
          lockedTip: 'Only administrators of the workspace can change it.',
        },
        shadow: {
          blocked: 'No effect: denied by {{rule}} ({{scope}})',
          asked: 'No effect: {{rule}} asks first ({{scope}})',
          redundant: 'Not needed: {{rule}} already says the same ({{scope}})',
        },
        failed: {
          title: 'The rules couldn’t be loaded',
          text: 'They hold all the same. Try again in a moment.',
          retry: 'Try again',
        },
        empty: {
          filteredTitle: 'No rules here',
          filteredText: 'There may be rules that hold elsewhere.',
          reset: 'Show all rules',
          noneTitle: 'You have no rules yet',
          noneText:
            'Say, for example, what your agents may do without asking, or what they must never do.',
        },
        write: {
          text: 'Rule',
          textHint:
            'The tool, then in parentheses what the rule applies to. Denying a program doesn’t keep others from doing the same: “find -delete” erases too.',
          examples: 'Examples:',
          behavior: 'Effect',
          scope: 'Where it holds',
          scopeHint: 'This can’t be changed later.',
          newTitle: 'Add a rule',
          editTitle: 'Edit the rule',
          close: 'Close',
          cancel: 'Cancel',
          newSubmit: 'Add',
          editSubmit: 'Save',
        },
        remove: {
          title: 'Remove this rule?',
          text: 'It stops holding at once, also for agents at work.',
          close: 'Close',
          cancel: 'Keep',
          confirm: 'Remove',
        },
        refusal: {
          exists: 'This rule already exists here. Edit it to change its effect.',
          adminOnly: 'Only administrators decide for the whole workspace.',
          stale: 'This rule was changed elsewhere. Close this dialog to read it again.',
          gone: 'This rule, or what it belongs to, no longer exists.',
          unknown: 'That didn’t work. Try again.',
        },
        local: {
          title: 'On this device',
          intro: 'Rules that only this device keeps, and those of agents at work.',
          empty: 'No rules on this device',
          partlyRead: 'Some rules couldn’t be loaded.',
          removeRule: 'Remove {{rule}}',
          removeFailed: 'The rule couldn’t be removed.',
          where: {
            run: 'An agent at work',
            thread: 'A conversation',
            project: 'A project',
            person: 'This device',
            workspace: 'Workspace',
          },
        },
        judge: {
          title: 'Judged for you',
          intro:
            'Where an agent would ask you, a model decides whether it’s harmless. You’re still asked about anything final.',
          workspaceTitle: 'In the workspace',
          workspaceLabel: 'Let actions be judged',
          workspaceOnHint: 'Everyone chooses for their own agents.',
          workspaceOffHint: 'Agents always ask the person.',
          personTitle: 'For your agents',
          personLabel: 'Have your agents’ questions judged',
          onHint: 'You’re interrupted less often.',
          offHint: 'Your agents always ask you themselves.',
          notAllowedHint: 'Your workspace doesn’t allow it.',
        },
      },
    },
    ruleRefusals,
  ),
);
