import type { vault as french } from '../fr/vault.ts';
import { translationOf } from '../dictionary.ts';

export const vault = translationOf<typeof french>()({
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
});
