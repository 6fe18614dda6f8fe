import type { Translate } from '#lib/core/texts/dictionary.ts';

/** What is said about comments on a web page. */
export const pageCommentWords = (t: Translate) => ({
  goto: t('artifactPanel.commentsGoto'),
  orphan: t('artifactPanel.commentsWhere'),
  hint: t('artifactPanel.commentsHint'),
  page: t('artifactPanel.pageCommentAboutPage'),
  tag: (tag: string) => t('artifactPanel.pageCommentAboutTag', { tag: `<${tag}>` }),
  quote: (text: string) => t('common.quoted', { text }),
  more: (first: string, n: number) => t('artifactPanel.pageCommentAboutMore', { first, n }),
  leftOut: (n: number) => t('artifactPanel.pageCommentLeftOut', { n }),
  version: (version: string) => t('artifactPanel.pageCommentOnVersion', { version }),
});

export type PageCommentWords = ReturnType<typeof pageCommentWords>;
