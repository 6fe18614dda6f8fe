import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  vault: {
    intro:
      'Tokens, keys and passwords that your agents use. Nobody can read a value again, not even you.',
    add: 'Add a secret',
    listLabel: 'Your secrets',
    more: 'Show more',
    noMatch: 'Nothing matches “{{query}}”.',
    search: { label: 'Search your secrets', placeholder: 'Name or server' },
    empty: {
      title: 'You have no secrets yet',
      text: 'Keep the token of a server here, for example: your agents sign in with it and never show it.',
    },
    col: {
      sort: 'Sort by',
      ascending: 'ascending',
      descending: 'descending',
      name: 'Name',
      created: 'Created',
      replaced: 'Replaced',
      used: 'Used',
    },
    row: {
      gitHostChip: 'Git',
      gitHostTitle: 'Signs in to {{host}}',
      never: 'Never',
      actions: 'Actions for {{name}}',
      replace: 'Replace the value',
      revoke: 'Revoke',
    },
    write: {
      newTitle: 'Add a secret',
      replaceTitle: 'Replace the value of {{name}}',
      close: 'Close',
      cancel: 'Cancel',
      name: 'Name',
      nameHint: 'Capitals, digits and “_”, such as API_TOKEN. It can’t be changed later.',
      value: 'Value',
      newValue: 'New value',
      valueHint: 'Once saved, it can’t be read any more, only replaced.',
      git: 'For a Git server',
      gitHint: 'Your agents use it when they fetch or push code.',
      host: 'Server',
      hostHint: 'Such as git.example.org. It can’t be changed later.',
      username: 'User name',
      usernameHint: 'Optional: for most servers the token is enough.',
      add: 'Save',
      replace: 'Replace',
    },
    revoke: {
      title: 'Revoke {{name}}?',
      text: 'The value is erased for good. Agents that need it will ask you for it.',
      close: 'Close',
      cancel: 'Keep',
      confirm: 'Revoke',
    },
    refusal: {
      nameInvalid:
        'Use capital letters, digits and “_”, with no digit at the start, such as API_TOKEN.',
      nameReserved: 'The agents’ own environment uses this name. Choose another one.',
      valueInvalid: 'The value is missing.',
      valueTooLarge: 'The value is larger than 32 KiB.',
      exists: 'You already have a secret of this name. Choose another one.',
      changedMeanwhile:
        'This secret was just changed elsewhere. Write the value again to replace it.',
      notFound: 'This secret no longer exists.',
      tooMany: 'You have reached the limit of secrets. Delete one first.',
      vaultUnavailable: 'Secrets can’t be saved right now. Try again in a moment.',
      gitHostInvalid: 'This Git host name isn’t valid.',
      gitHostImmutable: 'The Git host of a secret can’t change.',
      gitHostTaken: 'Another secret is already used for this Git host.',
      siteUnavailable:
        'Secrets of sites can’t be saved here yet. Decline, and the agent goes on without it.',
      answerNotSent: 'The secret is saved, but the agent wasn’t told. Save the value once more.',
      failed: 'That didn’t work. Try again.',
    },
  },
});
