import type { pastedToken as french } from '../fr/pastedToken.ts';
import { translationOf } from '../dictionary.ts';

export const pastedToken = translationOf<typeof french>()({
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
});
