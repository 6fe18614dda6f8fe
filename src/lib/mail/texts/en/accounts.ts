import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/accounts.ts';

export default translationOf<typeof french>()({
  settings: { addGmail: 'Add Gmail', addOutlook: 'Add Outlook' },
  email: {
    description:
      'Connect the mailboxes that you have. Your mails stay there; Dovrane only notes whom they are from and what they are about.',
    noAccounts: 'No mailboxes',
    deviceOnly: 'connected on this device only',
    agentAllowed: 'open to your agents',
    editAccount: 'Change {{address}}',
    removeAccount: 'Remove {{address}}',
    removeTitle: 'Remove {{address}}?',
    removeBody:
      'The mailbox itself and your drafts stay. Dovrane forgets its password, and the contacts that it alone knows.',
    newTitle: 'Connect a mailbox',
    address: 'Email address',
    name: 'Your name',
    nameHint: 'As those you write to read it.',
    password: 'Password',
    passwordKept: 'Leave this empty to keep the one you gave.',
    appPassword: 'App password',
    appPasswordHint:
      'Your usual password doesn’t work here. Google makes one for Dovrane once 2-Step Verification is on.',
    appPasswordMake: 'Make an app password at Google',
    delegate: 'Open this mailbox to my agents',
    delegateHint:
      'They can search and read its mails, and prepare answers. Nothing leaves without your word.',
    incoming: 'Incoming mail (IMAP)',
    outgoing: 'Outgoing mail (SMTP)',
    server: 'Server',
    port: 'Port',
    serversHint:
      'Your mail provider’s help pages name the servers. The connection is always encrypted.',
    more: 'More settings',
    label: 'Name of the mailbox in Dovrane',
    user: 'Username',
    userHint: 'Only if it isn’t your address.',
    smtpUser: 'Username for sending',
    smtpPassword: 'Password for sending',
    smtpHint: 'Only if sending needs another one.',
    saveAnyway: 'Save anyway',
    fault: {
      name: 'There is no server of this name.',
      port: 'The server doesn’t answer on this port.',
      encryption: 'No encrypted connection is possible on this port.',
      certificate: 'The server’s certificate is not valid; others could read along.',
      password: 'The server refuses the username or the password.',
      outlook:
        'Outlook no longer takes passwords from other programs, not even the right one. Choose “Add Outlook” instead.',
      other: 'The server didn’t answer like a mail server.',
    },
    refusal: {
      known: 'This mailbox is connected already.',
      tooMany: 'You have connected as many mailboxes as possible. Remove one first.',
      invalid: 'Check the address and the servers: one of them can’t exist.',
      failed: 'That didn’t work. Try again.',
    },
  },
  connectors: { connected: 'Connected', error: 'Error', disconnected: 'Not read yet' },
  contacts: {
    title: 'Contacts',
    mailboxes: 'Mailboxes',
    lead: 'The people you exchange mails with.',
    search: 'Search for a person',
    refresh: 'Refresh',
    read: 'Mailboxes read',
    sent: '{{n}} sent',
    received: '{{n}} received',
    hide: 'Hide {{name}}',
    hidden: '{{name}} no longer appears in your contacts.',
    showAgain: 'Put back',
    noMatch: 'Nobody matches “{{query}}”.',
    empty: 'No contacts yet',
    emptyHint: 'They appear as soon as you exchange mails with somebody.',
  },
});
