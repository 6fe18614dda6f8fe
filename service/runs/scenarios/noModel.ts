/*
 * Answers a request with one fixed sentence, in six languages, saying that no language model is
 * connected and how to start the service with one. The start command is part of each sentence;
 * only its placeholder for the address is translated, so a change to the option has to be made six
 * times.
 */
import type { Scenario } from '../../area/scenario.ts';

/** For whatever no example is written for: says what it would take. */
export const noModel: Scenario = {
  name: 'noModel',
  title: 'Says that no language model is connected',
  // Turns nothing down, whatever it is given. It therefore only works as a last resort: where the
  // first suitable scenario wins, any that came after this one would not be reached.
  suits: () => true,
  aside: true,
  steps: [
    {
      does: 'say',
      words: {
        fr: 'Je vous aiderais volontiers, mais aucun modèle de langage n’est connecté : démarrez Dovrane avec l’adresse d’un modèle, `npm start -- --llm ADRESSE`, et reposez-moi la question.',
        en: 'I’d gladly help with that, but no language model is connected: start Dovrane with the address of one, `npm start -- --llm ADDRESS`, and ask me again.',
        de: 'Dabei würde ich Ihnen gern helfen, aber es ist kein Sprachmodell verbunden: Starten Sie Dovrane mit der Adresse eines Modells, `npm start -- --llm ADRESSE`, und fragen Sie mich noch einmal.',
        it: 'Ti aiuterei volentieri, ma non è collegato nessun modello linguistico: avvia Dovrane con l’indirizzo di un modello, `npm start -- --llm INDIRIZZO`, e chiedimelo di nuovo.',
        es: 'Te ayudaría con gusto, pero no hay ningún modelo de lenguaje conectado: inicia Dovrane con la dirección de uno, `npm start -- --llm DIRECCIÓN`, y pregúntamelo otra vez.',
        pt: 'Teria todo o gosto em ajudar, mas não há nenhum modelo de linguagem ligado: basta iniciar o Dovrane com o endereço de um, `npm start -- --llm ENDEREÇO`, e repetir a pergunta.',
      },
    },
  ],
};
