import type { Request, Scenario, Words } from '../area/scenario.ts';

/** What people write in one of the languages that the examples practise, in plain letters. */
const writes = (italian: RegExp, spanish: RegExp) => (request: Request) =>
  !request.asks && (request.locale === 'it' ? spanish : italian).test(request.plain);

const BILL: Words = {
  fr: `Au comptoir, on dit :

> Il conto, per favore.

Avec *il conto*, tout le monde vous comprendra. C’est une réponse écrite d’avance : pour corriger la vôtre mot à mot, il faudrait un modèle de langage.`,
  en: `At the counter, people say:

> Il conto, per favore.

With *il conto*, everybody will understand you. This is a written answer: to correct yours word by word, it would take a language model.`,
  de: `An der Theke sagt man:

> Il conto, per favore.

Mit *il conto* verstehen Sie alle. Das ist eine geschriebene Antwort: Um Ihre Wort für Wort zu korrigieren, bräuchte es ein Sprachmodell.`,
  it: `Al banco si dice:

> La cuenta, por favor.

Con *la cuenta* ti capiscono tutti. Questa è una risposta già scritta: per correggere la tua parola per parola ci vorrebbe un modello linguistico.`,
  es: `En la barra se dice:

> Il conto, per favore.

Con *il conto* te entenderá todo el mundo. Esta es una respuesta ya escrita: para corregir la tuya palabra por palabra haría falta un modelo de lenguaje.`,
  pt: `Ao balcão diz-se:

> Il conto, per favore.

Com *il conto*, toda a gente percebe. Esta é uma resposta já escrita: para corrigir outra palavra a palavra, seria preciso um modelo de linguagem.`,
};

const ICE_CREAM: Words = {
  fr: `On dit :

> Sono a Roma e sto mangiando un gelato.

*Sono* pour le lieu, *sto* pour ce que l’on est en train de faire. C’est une réponse écrite d’avance : comparez-la avec la vôtre.`,
  en: `People say:

> Sono a Roma e sto mangiando un gelato.

*Sono* for the place, *sto* for what you are in the middle of. This is a written answer: compare it with yours.`,
  de: `Man sagt:

> Sono a Roma e sto mangiando un gelato.

*Sono* für den Ort, *sto* für das, was man gerade tut. Das ist eine geschriebene Antwort: Vergleichen Sie sie mit Ihrer.`,
  it: `Si dice:

> Estoy en Madrid y estoy comiendo un helado.

*Estoy* tutte e due le volte: per il luogo e per quello che stai facendo. Questa è una risposta già scritta: confrontala con la tua.`,
  es: `Se dice:

> Sono a Roma e sto mangiando un gelato.

*Sono* para el lugar, *sto* para lo que estás haciendo. Esta es una respuesta ya escrita: compárala con la tuya.`,
  pt: `Diz-se:

> Sono a Roma e sto mangiando un gelato.

*Sono* para o lugar, *sto* para o que se está a fazer. Esta é uma resposta já escrita, para comparar.`,
};

/** Answers the exercises with which the first conversations end. */
export const exercises: readonly Scenario[] = [
  {
    name: 'exerciseBill',
    title: 'Answers the exercise in a café',
    suits: writes(/\b(il|un) conto\b|\bconto,? (per favore|prego)/, /\bcuenta\b/),
    steps: [{ does: 'say', words: BILL }],
  },
  {
    name: 'exerciseIceCream',
    title: 'Answers the exercise with the ice cream',
    suits: writes(/\b(gelato|sono a roma|sto mangiando)\b/, /\b(helado|en madrid)\b/),
    steps: [{ does: 'say', words: ICE_CREAM }],
  },
];
