import type { Scenario } from '../../../area/scenario.ts';
import { REFUSED } from './closings.ts';

export const secretQuestion: Scenario = {
  name: 'askSecret',
  title: 'Asks for a secret',
  steps: [
    {
      does: 'ask',
      answer: 'given',
      words: {
        en: 'Asks for a secret',
        fr: 'Demande des identifiants',
        de: 'Fragt nach Zugangsdaten',
        it: 'Chiede delle credenziali',
        es: 'Pide credenciales',
        pt: 'Pede credenciais',
      },
      payload: {
        type: 'secret_request',
        name: 'HARBOUR_TOKEN',
        purpose: {
          en: 'With this token the agent reads the harbour’s tables, which are in a private Git repository.',
          fr: 'Avec ce jeton, l’agent lit les tables du port, qui sont dans un dépôt Git privé.',
          de: 'Mit diesem Token liest der Agent die Tafeln des Hafens, die in einem privaten Git-Repository liegen.',
          it: 'Con questo token l’agente legge le tavole del porto, che sono in un repository Git privato.',
          es: 'Con este token el agente lee las tablas del puerto, que están en un repositorio Git privado.',
          pt: 'Com este token o agente lê as tabelas do porto, que estão num repositório Git privado.',
        },
        target: { kind: 'me' },
        gitHost: 'git.harbour.example',
      },
    },
    {
      does: 'say',
      when: 'given',
      words: {
        en: 'The secret is there. All I know of it is its name: HARBOUR_TOKEN.',
        fr: 'Les identifiants sont là. Je n’en connais que le nom : HARBOUR_TOKEN.',
        de: 'Die Zugangsdaten sind da. Ich kenne davon nur den Namen: HARBOUR_TOKEN.',
        it: 'Le credenziali ci sono. Io ne conosco solo il nome: HARBOUR_TOKEN.',
        es: 'Las credenciales están ahí. Solo conozco su nombre: HARBOUR_TOKEN.',
        pt: 'As credenciais estão lá. Só lhes conheço o nome: HARBOUR_TOKEN.',
      },
    },
    { does: 'say', unless: 'given', words: REFUSED },
  ],
};
