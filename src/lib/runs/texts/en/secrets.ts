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
