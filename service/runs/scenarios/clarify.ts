import type { Scenario } from '../../area/scenario.ts';

const PURPOSE = {
  en: 'What do you need “{{topic}}” for?',
  fr: 'À quoi doit vous servir « {{topic}} » ?',
  de: 'Wofür brauchen Sie «{{topic}}»?',
  it: 'Per che cosa ti serve «{{topic}}»?',
  es: '¿Para qué necesitas «{{topic}}»?',
  pt: 'Para que precisa de «{{topic}}»?',
};

/** Answers a question that nobody asked. */
const YES_OR_NO =
  /^(yes|no|yeah|yep|nope|maybe|oui|non|peut-etre|ja|nein|doch|vielleicht|si|forse|quizas|sim|nao|talvez)[.!]*$/;

/** A word or two say too little, so it asks what they are for. */
export const clarify: Scenario = {
  name: 'clarify',
  title: 'Asks what a word or two are for',
  suits: ({ plain, words, asks, changes }) =>
    words <= 2 && !asks && !changes && !YES_OR_NO.test(plain),
  steps: [
    {
      does: 'think',
      words: {
        en: '“{{topic}}” can lead to many places. It depends on what it is for.',
        fr: '« {{topic}} » peut mener à bien des endroits. Tout dépend de l’usage prévu.',
        de: '«{{topic}}» kann an viele Orte führen. Es kommt darauf an, wofür es ist.',
        it: '«{{topic}}» può portare in molti posti. Dipende da che cosa serve.',
        es: '«{{topic}}» puede llevar a muchos sitios. Depende de para qué sea.',
        pt: '«{{topic}}» pode levar a muitos lados. Depende da finalidade.',
      },
    },
    {
      does: 'ask',
      answer: 'purpose',
      words: PURPOSE,
      payload: {
        type: 'clarification',
        questions: [{ id: 'purpose', question: PURPOSE }],
      },
    },
    {
      does: 'say',
      when: 'purpose',
      words: {
        en: `**{{heading}}**, for this: {{purpose}}

This plan is a written example, and fits any subject:

- **Today:** collect for ten minutes what you know and what you have at hand. Mark what your purpose needs, and leave the rest.
- **Next:** take the largest gap first. One good source is enough; put it into your own words.
- **At the end:** hold the result against what it is for. What doesn’t help there can go.`,
        fr: `**{{heading}}**, dans ce but : {{purpose}}

Ce plan est un exemple écrit d’avance, valable pour n’importe quel sujet :

- **Aujourd’hui :** rassemblez pendant dix minutes ce que vous savez et ce que vous avez sous la main. Marquez ce qui sert votre but et laissez le reste.
- **Ensuite :** commencez par la plus grande lacune. Une bonne source suffit ; reformulez-la avec vos mots.
- **À la fin :** comparez le résultat à son but. Ce qui n’y aide pas peut partir.`,
        de: `**{{heading}}**, und zwar dafür: {{purpose}}

Dieser Plan ist ein geschriebenes Beispiel und passt zu jedem Thema:

- **Heute:** Sammeln Sie zehn Minuten lang, was Sie wissen und zur Hand haben. Markieren Sie, was Ihrem Zweck dient, und lassen Sie den Rest liegen.
- **Danach:** Nehmen Sie sich zuerst die grösste Lücke vor. Eine gute Quelle genügt; geben Sie sie in eigenen Worten wieder.
- **Am Schluss:** Halten Sie das Ergebnis gegen seinen Zweck. Was dort nicht hilft, kann weg.`,
        it: `**{{heading}}**, per questo scopo: {{purpose}}

Questo piano è un esempio già scritto e vale per qualsiasi argomento:

- **Oggi:** raccogli per dieci minuti quello che sai e quello che hai sottomano. Segna ciò che serve allo scopo e lascia il resto.
- **Poi:** comincia dalla lacuna più grande. Basta una buona fonte; riscrivila con parole tue.
- **Alla fine:** confronta il risultato con lo scopo. Quello che non aiuta può andare via.`,
        es: `**{{heading}}**, para esto: {{purpose}}

Este plan es un ejemplo ya escrito y sirve para cualquier tema:

- **Hoy:** reúne durante diez minutos lo que sabes y lo que tienes a mano. Marca lo que sirve a tu propósito y deja el resto.
- **Después:** empieza por la laguna más grande. Basta una buena fuente; exprésala con tus palabras.
- **Al final:** compara el resultado con su propósito. Lo que no ayude puede irse.`,
        pt: `**{{heading}}**, com esta finalidade: {{purpose}}

Este plano é um exemplo já escrito e serve para qualquer tema:

- **Hoje:** reunir durante dez minutos o que já se sabe e o que está à mão. Marcar o que serve a finalidade e deixar o resto.
- **Depois:** começar pela maior lacuna. Basta uma boa fonte, dita por outras palavras.
- **No fim:** comparar o resultado com a finalidade. O que não ajudar pode sair.`,
      },
    },
    {
      does: 'say',
      unless: 'purpose',
      words: {
        en: `**{{heading}}**

Then we keep it open. Which question about it would you most like to have answered? Write it down as one sentence: a question is easier to follow than a topic.`,
        fr: `**{{heading}}**

Alors restons ouverts. À quelle question sur ce sujet aimeriez-vous le plus avoir une réponse ? Écrivez-la en une phrase : une question se suit plus facilement qu’un thème.`,
        de: `**{{heading}}**

Dann lassen wir es offen. Welche Frage dazu möchten Sie am liebsten beantwortet haben? Schreiben Sie sie in einem Satz auf: Einer Frage folgt man leichter als einem Thema.`,
        it: `**{{heading}}**

Allora teniamolo aperto. A quale domanda vorresti soprattutto una risposta? Scrivila in una frase: una domanda si segue più facilmente di un tema.`,
        es: `**{{heading}}**

Entonces lo dejamos abierto. ¿Qué pregunta sobre esto te gustaría más ver respondida? Escríbela en una frase: una pregunta se sigue mejor que un tema.`,
        pt: `**{{heading}}**

Então fica em aberto. A que pergunta sobre o assunto gostaria mais de ter resposta? Escreva-a numa frase e envie-ma: uma pergunta é mais fácil de seguir do que um tema.`,
      },
    },
  ],
};
