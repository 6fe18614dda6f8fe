/*
 * Supplies the English explanations shown when the text of a rule is refused, each saying how to
 * write it instead.
 */
import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

/**
 * The doubled backslash is an escape of the string literal: '\\(' in the source is the two
 * characters \( for the reader, which is what they have to type.
 */
export default translationOf<typeof french>()({
  interrupt: {
    ruleRefusal: {
      syntax: 'Write the tool’s name, then in parentheses what the rule applies to.',
      unescapedParenthesis:
        'A parenthesis that belongs to the text needs a backslash before it: \\( or \\).',
      emptyPrefix: 'Write at least one word before “:*”.',
      hostFormat: 'Write “domain:” and then a domain name, such as domain:example.org.',
      recipientFormat: 'Write “to:” and then an e-mail address, such as to:ada@example.org.',
      perCallTool: 'This action needs your approval every time. You can only refuse it in advance.',
      mailNeedsRecipient: 'Say who the agent may write to, such as (to:ada@example.org).',
      otherTool: 'Keep the name of the tool that this is about at the beginning.',
    },
  },
});
