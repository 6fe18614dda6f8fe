import { sectionContent } from '#lib/area/settingsSection.ts';
import { DEP_MAILBOXES } from '#lib/core/loadKeys.ts';
import { settleLoad } from '#lib/loading/settledLoad.ts';
import MailAccountsSection from './MailAccountsSection.svelte';

export const mailAccounts = sectionContent({
  keys: [DEP_MAILBOXES],
  read: (bridge) => settleLoad(bridge.invoke('email:list', {})),
  view: MailAccountsSection,
});
