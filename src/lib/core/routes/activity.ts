export const activityHref = () => '/activity';
/** The mails among them. */
export const mailsHref = () => `${activityHref()}?filter=mail`;
export const approvalsHref = () => '/activity/approvals';
/** Where a mail is written; with an item, one that answers its mail or passes it on. */
export const composeHref = (answers?: string, mode?: 'reply' | 'replyAll' | 'forward') =>
  answers === undefined
    ? '/activity/compose'
    : `/activity/compose?${new URLSearchParams({ answers, ...(mode && { mode }) })}`;
export const impactHref = (impactId: string) => `/activity/impacts/${encodeURIComponent(impactId)}`;

/** The items of the activity list that belong to mail. */
export const ACTIVITY_MAIL_KINDS = ['mail', 'mail_draft', 'mail_moved', 'synthesis'] as const;
