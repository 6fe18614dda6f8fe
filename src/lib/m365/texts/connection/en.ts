import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  connectors: {
    microsoft: {
      about: 'Files of OneDrive and SharePoint beside your own',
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
        'Dovrane no longer reads its files, and links among your files no longer open here. At Microsoft nothing changes, and copies stay.',
      result: {
        connected: 'Your Microsoft account is connected.',
        scope_declined:
          'The account is connected, but without access to its files. Connect it again and allow all that is asked.',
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
    },
  },
});
