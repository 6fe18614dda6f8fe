import type { onboarding as french } from '../fr/onboarding.ts';
import { translationOf } from '../dictionary.ts';

export const onboarding = translationOf<typeof french>()({
  title: 'Willkommen bei Dovrane',
  lead: 'Sagen Sie uns, wer Sie sind: Die Agenten berücksichtigen es, wenn sie Ihnen antworten. In den Einstellungen lässt sich später alles ändern.',
  email: 'E-Mail-Adresse',
});
