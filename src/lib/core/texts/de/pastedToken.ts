import type { pastedToken as french } from '../fr/pastedToken.ts';
import { translationOf } from '../dictionary.ts';

export const pastedToken = translationOf<typeof french>()({
  title: 'Sie haben ein Geheimnis eingefügt: {{kind}}',
  what: 'Halten Sie es aus der Unterhaltung heraus:',
  itemVault: 'Der Wert kommt zu Ihren Geheimnissen, wo Ihre Agenten ihn verwenden können.',
  itemMessage: 'In der Nachricht steht nur sein Name.',
  name: 'Name des Geheimnisses',
  nameHint: 'Grossbuchstaben, Ziffern und «_».',
  keep: 'Als Geheimnis behalten',
  paste: 'Trotzdem einfügen',
  kind: {
    apiKey: 'API-Schlüssel',
    gitToken: 'Git-Zugriffstoken',
    cloudKey: 'Cloud-Zugriffsschlüssel',
    chatToken: 'Messaging-Token',
    paymentKey: 'Zahlungsschlüssel',
    webToken: 'Sitzungstoken',
    privateKey: 'privater Schlüssel',
  },
});
