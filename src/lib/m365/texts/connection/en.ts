import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  connectors: {
    microsoft: {
      about: 'Files of OneDrive and SharePoint beside your own, and your Outlook mails',
      state: {
        connected: 'Connected',
        reconnect: 'Access has ended',
        none: 'Not connected',
      },
      unread: 'It isn’t known right now which accounts are connected.',
      openFiles: 'See the files',
      withdraw: 'Disconnect',
      withdrawTitle: 'Disconnect the Microsoft account?',
      withdrawCancel: 'Keep it',
      withdrawBody:
        'Dovrane no longer reads its files and mails, and links among your files no longer open here. At Microsoft nothing changes, and copies stay.',
      result: {
        connected: 'Your Microsoft account is connected.',
        scope_declined:
          'Not all that was asked for was allowed, so nothing has changed. Try again and allow everything.',
        other_account:
          'This was another account than the one that is connected. Disconnect that one first.',
        consent_denied: 'Nothing was connected: access was refused. You can try again at any time.',
        session_ended: 'Connecting took too long. Start again.',
        provider_unavailable: 'Microsoft isn’t answering. Try again later.',
        connection_failed: 'The account couldn’t be connected. Try again in a moment.',
        resource_not_allowed_by_organization:
          'Your organisation doesn’t allow this access. Its administrators can change that.',
        account_not_of_the_organization_tenant:
          'This account isn’t one of your organisation. Take the one that it gave you.',
        resource_not_for_personal_accounts: 'This only works with an account of work or school.',
        withdrawn: 'The Microsoft account is disconnected.',
        withdraw_cancelled: 'The Microsoft account stays connected.',
        withdraw_failed: 'The account couldn’t be disconnected. Try again in a moment.',
      },
      mailbox: {
        label: 'Outlook mailbox',
        about: 'Read and write its mails in Dovrane',
        waits: 'Its account is no longer connected',
        add: 'Add mailbox',
        write: 'Allow moving and large mails',
        writeHint: 'Can’t move mails or send large ones yet',
        added: 'Added',
        none: 'Not added',
      },
      runs: {
        label: 'Your agents',
        about: 'Access to its files and mails; they ask before they change anything',
        allow: 'Allow',
        stop: 'Stop allowing',
        yes: 'Allowed',
        files: 'Files only',
        no: 'Not allowed',
      },
      outlook: {
        added: 'The mailbox of your Microsoft account is connected.',
        unconfigured: 'Mailboxes of Microsoft accounts can’t be added here.',
        not_lent:
          'The mailbox wasn’t added: reading and sending mails wasn’t allowed. Try again and allow both.',
        reconnect: 'Connect the Microsoft account again before you add its mailbox.',
        expired: 'That took too long. Add the mailbox again.',
        denied: 'The mailbox wasn’t added: access was refused. You can try again at any time.',
        choose_organization:
          'The account belongs to several organisations, and none was chosen for the mailbox.',
        failed: 'The mailbox couldn’t be added. Try again in a moment.',
      },
      grant: {
        granted: 'Your agents may use your Microsoft account from now on.',
        unconfigured: 'Agents can’t use Microsoft accounts here.',
        expired: 'You were signed out meanwhile. Allow it again.',
        denied: 'Your agents still may not use the account: access was refused.',
        other_account:
          'That was another account than the one that is connected. Your agents may use neither.',
        choose_organization:
          'The account belongs to several organisations, and none was chosen for your agents.',
        failed: 'That couldn’t be saved. Try again in a moment.',
      },
    },
  },
});
