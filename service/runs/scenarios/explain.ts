import type { Locale } from '@dovrane/ui/languages/locale.ts';
import type { FollowUp, Scenario, Words } from '../../area/scenario.ts';
import { FILE_HAS_CHANGED, tellsSomething } from './freeAnswer.ts';

/** Who wants to understand or learn something, in plain letters. */
const WANTS_TO_UNDERSTAND: Record<Locale, RegExp> = {
  en: /^how (?!are|old|much|many|long|far|often|big|tall)|^why (?!not)|\b(explain|learn|understand|overview|introduction)/,
  fr: /^(comment|pourquoi) (?!pas)|expliqu|apprendre|comprendre|\b(apercu|introduction)/,
  de: /^wie (?!alt|viel|lange|weit|oft|gross|spat|heiss)|^(warum|wieso|weshalb) (?!nicht)|erklar|\b(lerne|versteh|uberblick|einfuhrung)/,
  it: /^(come|perche) (?!no)|spieg|\b(impar|capire|panoramica|introduzione)/,
  es: /^(como|por que) (?!no)|expli[cq]|\b(aprend|entend|comprend|introduccion)/,
  pt: /^(como|porque|por que) (?!nao)|expli[cq]|\b(aprend|entend|compreend|perceb|introducao)/,
};

/** Questions about connecting a model have an answer of their own. */
const ABOUT_MODELS = /\b(llm|language model|modele|sprachmodell\w*|modello|modelo)\b/;

const NOTES: Words = {
  fr: 'notes-{{file}}.md',
  en: 'notes-{{file}}.md',
  de: 'notizen-{{file}}.md',
  it: 'appunti-{{file}}.md',
  es: 'apuntes-{{file}}.md',
  pt: 'apontamentos-{{file}}.md',
};

/** Begins the person's notes with what they know. */
const keepNotes: FollowUp = {
  name: 'keepNotes',
  hears: (answer, { sentences }) =>
    tellsSomething(answer) && sentences === undefined ? { sentences: answer.said } : undefined,
  steps: [
    {
      does: 'use',
      tool: 'write',
      hands: true,
      failure: FILE_HAS_CHANGED,
      words: {
        fr: 'Commence vos notes',
        en: 'Begins your notes',
        de: 'Beginnt Ihre Notizen',
        it: 'Comincia i tuoi appunti',
        es: 'Empieza tus apuntes',
        pt: 'Começa os apontamentos',
      },
      with: {
        path: NOTES,
        text: {
          fr: `# {{title}}

## Ce que je sais déjà

{{sentences}}

## Les trois parties qui comptent le plus

1. [partie], qui a besoin de [quoi]
2. [partie], qui a besoin de [quoi]
3. [partie], qui a besoin de [quoi]

## Un exemple de mon quotidien

[du début à la fin]

## Expliqué le lendemain, sans notes

[ce qui n’est pas venu tout seul]
`,
          en: `# {{title}}

## What I know already

{{sentences}}

## The three parts that matter most

1. [part], which needs [what]
2. [part], which needs [what]
3. [part], which needs [what]

## An example from my own days

[from beginning to end]

## Explained the next day, without notes

[what didn’t come by itself]
`,
          de: `# {{title}}

## Was ich schon weiss

{{sentences}}

## Die drei wichtigsten Teile

1. [Teil], braucht [was]
2. [Teil], braucht [was]
3. [Teil], braucht [was]

## Ein Beispiel aus meinem Alltag

[von Anfang bis Ende]

## Am nächsten Tag erklärt, ohne Notizen

[was nicht von selbst kam]
`,
          it: `# {{title}}

## Che cosa so già

{{sentences}}

## Le tre parti più importanti

1. [parte], che ha bisogno di [che cosa]
2. [parte], che ha bisogno di [che cosa]
3. [parte], che ha bisogno di [che cosa]

## Un esempio dalle mie giornate

[dall’inizio alla fine]

## Spiegato il giorno dopo, senza appunti

[quello che non è venuto da sé]
`,
          es: `# {{title}}

## Lo que ya sé

{{sentences}}

## Las tres partes que más importan

1. [parte], que necesita [qué]
2. [parte], que necesita [qué]
3. [parte], que necesita [qué]

## Un ejemplo de mi día a día

[de principio a fin]

## Explicado al día siguiente, sin apuntes

[lo que no salió solo]
`,
          pt: `# {{title}}

## O que já sei

{{sentences}}

## As três partes mais importantes

1. [parte], que precisa de [quê]
2. [parte], que precisa de [quê]
3. [parte], que precisa de [quê]

## Um exemplo do meu dia a dia

[do princípio ao fim]

## Explicado no dia seguinte, sem apontamentos

[o que não saiu naturalmente]
`,
        },
      },
    },
    {
      does: 'say',
      words: {
        fr: `Vos phrases ouvrent maintenant vos notes, dans \`notes-{{file}}.md\`. Les trois étapes suivantes y ont leur place.

Continuez par la deuxième : quel mot de vos phrases un débutant ne comprendrait-il pas ? C’est votre première partie.`,
        en: `Your sentences now open your notes, in \`notes-{{file}}.md\`. The next three steps have their place there.

Go on with the second: which word in your sentences would a beginner not understand? That is your first part.`,
        de: `Ihre Sätze eröffnen jetzt Ihre Notizen, in \`notizen-{{file}}.md\`. Die nächsten drei Schritte haben dort ihren Platz.

Machen Sie beim zweiten weiter: Welches Wort in Ihren Sätzen verstünde ein Neuling nicht? Das ist Ihr erster Teil.`,
        it: `Le tue frasi aprono ora i tuoi appunti, in \`appunti-{{file}}.md\`. I tre passi successivi hanno lì il loro posto.

Continua dal secondo: quale parola delle tue frasi non capirebbe chi comincia? È la tua prima parte.`,
        es: `Tus frases abren ahora tus apuntes, en \`apuntes-{{file}}.md\`. Los tres pasos siguientes tienen allí su sitio.

Continúa con el segundo: ¿qué palabra de tus frases no entendería quien empieza? Esa es tu primera parte.`,
        pt: `As frases abrem agora os apontamentos, em \`apontamentos-{{file}}.md\`. Os três passos seguintes têm lá o seu lugar.

O segundo é o próximo: que palavra dessas frases não seria clara para quem começa? É essa a primeira parte.`,
      },
    },
  ],
};

/** Lays out a way into what somebody wants to understand. It fits any subject, and says so. */
export const explain: Scenario = {
  name: 'explain',
  title: 'Lays out a way into a topic',
  suits: ({ plain, locale }) =>
    WANTS_TO_UNDERSTAND[locale].test(plain) && !ABOUT_MODELS.test(plain),
  next: [keepNotes],
  steps: [
    {
      does: 'think',
      words: {
        en: 'This is about “{{topic}}”. I look at what was said here before, then I lay out a way into it.',
        fr: 'Il s’agit de « {{topic}} ». Je relis ce qui a été dit ici, puis je trace un chemin.',
        de: 'Es geht um «{{topic}}». Ich sehe nach, was hier schon gesagt wurde, und lege dann einen Weg zurecht.',
        it: 'Si tratta di «{{topic}}». Rileggo che cosa è stato detto qui, poi traccio un percorso.',
        es: 'Se trata de «{{topic}}». Repaso lo que se ha dicho aquí y luego trazo un camino.',
        pt: 'Trata-se de «{{topic}}». Primeiro releio o que foi dito aqui, depois traço um caminho.',
      },
    },
    {
      does: 'use',
      tool: 'read_thread',
      words: {
        en: 'Reads what was said here before',
        fr: 'Relit ce qui a été dit ici',
        de: 'Liest nach, was hier gesagt wurde',
        it: 'Rilegge che cosa è stato detto qui',
        es: 'Repasa lo que se ha dicho aquí',
        pt: 'Relê o que foi dito aqui',
      },
      failure: {
        en: 'This conversation can’t be read.',
        fr: 'Cette conversation ne peut pas être lue.',
        de: 'Diese Unterhaltung kann nicht gelesen werden.',
        it: 'Questa conversazione non può essere letta.',
        es: 'Esta conversación no se puede leer.',
        pt: 'Não é possível ler esta conversa.',
      },
    },
    {
      does: 'say',
      words: {
        en: `**{{heading}}**

No language model is connected that could answer this itself. Four steps lead into it all the same, as into any subject:

1. **Begin with what you have.** Write down in two sentences what you already know. The gaps that you notice are your starting point.
2. **Take it apart.** Name the three parts that matter most, and what each of them needs from the others.
3. **Find an example.** Choose a case from your own days and follow it from beginning to end.
4. **Check yourself.** Explain it tomorrow without notes. What doesn’t come by itself is worth a second look.

Send me your two sentences from the first step, and we go on from there.`,
        fr: `**{{heading}}**

Aucun modèle de langage n’est connecté pour répondre lui-même. Quatre étapes y mènent tout de même, comme à n’importe quel sujet :

1. **Partez de ce que vous avez.** Écrivez en deux phrases ce que vous savez déjà. Les lacunes que vous remarquez sont votre point de départ.
2. **Décomposez.** Nommez les trois parties qui comptent le plus, et ce que chacune attend des autres.
3. **Trouvez un exemple.** Choisissez un cas de votre quotidien et suivez-le du début à la fin.
4. **Vérifiez.** Expliquez-le demain sans notes. Ce qui ne vient pas tout seul mérite d’être revu.

Envoyez-moi vos deux phrases de la première étape, et nous continuons à partir de là.`,
        de: `**{{heading}}**

Es ist kein Sprachmodell verbunden, das selbst antworten könnte. Vier Schritte führen trotzdem hinein, wie in jedes Thema:

1. **Beginnen Sie mit dem, was da ist.** Schreiben Sie in zwei Sätzen auf, was Sie schon wissen. Wo es stockt, fangen Sie an.
2. **Zerlegen Sie es.** Nennen Sie die drei wichtigsten Teile und was jeder von den anderen braucht.
3. **Suchen Sie ein Beispiel.** Wählen Sie einen Fall aus Ihrem Alltag und verfolgen Sie ihn von Anfang bis Ende.
4. **Prüfen Sie sich.** Erklären Sie es morgen ohne Notizen. Was nicht von selbst kommt, verdient einen zweiten Blick.

Schicken Sie mir Ihre zwei Sätze aus dem ersten Schritt, dann machen wir dort weiter.`,
        it: `**{{heading}}**

Non è collegato nessun modello linguistico che possa rispondere da sé. Quattro passi ti ci portano comunque, come in qualsiasi argomento:

1. **Parti da quello che hai.** Scrivi in due frasi che cosa sai già. Le lacune che noti sono il tuo punto di partenza.
2. **Scomponi.** Nomina le tre parti più importanti e di che cosa ciascuna ha bisogno dalle altre.
3. **Trova un esempio.** Scegli un caso dalle tue giornate e seguilo dall’inizio alla fine.
4. **Mettiti alla prova.** Domani spiegalo senza appunti. Quello che non viene da sé merita un secondo sguardo.

Mandami le due frasi del primo passo e proseguiamo da lì.`,
        es: `**{{heading}}**

No hay ningún modelo de lenguaje conectado que pueda responder por sí mismo. Cuatro pasos te llevan hasta ahí de todos modos, como en cualquier tema:

1. **Parte de lo que tienes.** Escribe en dos frases lo que ya sabes. Las lagunas que notes son tu punto de partida.
2. **Divídelo.** Nombra las tres partes que más importan y qué necesita cada una de las otras.
3. **Busca un ejemplo.** Elige un caso de tu día a día y síguelo de principio a fin.
4. **Ponte a prueba.** Explícalo mañana sin apuntes. Lo que no salga solo merece otra mirada.

Envíame tus dos frases del primer paso y seguimos desde ahí.`,
        pt: `**{{heading}}**

Não há nenhum modelo de linguagem ligado que possa responder por si. Quatro passos levam lá na mesma, como em qualquer tema:

1. **Parta do que já tem.** Escreva em duas frases o que já sabe. As lacunas que surgirem são o ponto de partida.
2. **Divida.** Nomeie as três partes mais importantes e o que cada uma precisa das outras.
3. **Encontre um exemplo.** Escolha um caso do seu dia a dia e siga-o do princípio ao fim.
4. **Ponha-se à prova.** Explique tudo amanhã sem apontamentos. O que não sair naturalmente merece um segundo olhar.

Com as duas frases do primeiro passo, continuamos a partir daí.`,
      },
    },
  ],
};
