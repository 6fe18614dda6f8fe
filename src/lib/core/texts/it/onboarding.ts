import type { onboarding as french } from '../fr/onboarding.ts';
import { translationOf } from '../dictionary.ts';

export const onboarding = translationOf<typeof french>()({
  title: 'Ti diamo il benvenuto in Dovrane',
  lead: 'Dicci chi sei: gli agenti ne tengono conto quando ti rispondono. Puoi cambiare tutto più tardi nelle impostazioni.',
  email: 'Indirizzo e-mail',
});
