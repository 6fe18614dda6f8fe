import type { onboarding as french } from '../fr/onboarding.ts';
import { translationOf } from '../dictionary.ts';

export const onboarding = translationOf<typeof french>()({
  title: 'Boas-vindas ao Dovrane',
  lead: 'Algumas palavras para os agentes terem em conta nas respostas. Tudo pode ser alterado mais tarde nas definições.',
  email: 'Endereço de e-mail',
});
