import type { onboarding as french } from '../fr/onboarding.ts';
import { translationOf } from '../dictionary.ts';

export const onboarding = translationOf<typeof french>()({
  title: 'Te damos la bienvenida a Dovrane',
  lead: 'Cuéntanos quién eres: los agentes lo tienen en cuenta al responderte. Podrás cambiarlo todo más tarde en los ajustes.',
  email: 'Correo electrónico',
});
