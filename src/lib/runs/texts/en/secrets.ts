import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/secrets.ts';

export default translationOf<typeof french>()({
  interrupt: {
    secretRequest: 'The agent needs a secret',
    secretRequestSite: 'This secret will belong to the site',
    secretRequestSiteLink: 'Open the site’s page',
    secretRequestHost: 'It is used to sign in to {{host}}.',
    secretRequestValue: 'Value',
    secretRequestReplace: 'New value',
    secretRequestHint:
      'The value is kept with your secrets and appears nowhere in the conversation. Your agents can use it.',
    secretRequestSiteHint:
      'The value is kept with the site’s secrets and appears nowhere in the conversation.',
    secretRequestDecline: 'Don’t give it',
    secretRequestKeep: 'The agent uses the value that you have already saved.',
    secretRequestSave: 'Saves the value with your secrets; then the agent goes on.',
    secretRequestSiteSave: 'Saves the value with the site’s secrets; then the agent goes on.',
  },
  vault: {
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
      failed: 'That didn’t go through. Try again.',
    },
  },
  chat: {
    pastedToken: {
      title: 'You pasted a secret: {{kind}}',
      what: 'Keep it out of the conversation:',
      itemVault: 'The value is kept with your secrets, where your agents can use it.',
      itemMessage: 'The message only holds its name.',
      name: 'Name of the secret',
      nameHint: 'Capital letters, digits and “_”.',
      keep: 'Keep as a secret',
      paste: 'Paste it anyway',
      kind: {
        apiKey: 'API key',
        gitToken: 'Git access token',
        cloudKey: 'cloud access key',
        chatToken: 'messaging token',
        paymentKey: 'payment key',
        webToken: 'session token',
        privateKey: 'private key',
      },
    },
  },
});
