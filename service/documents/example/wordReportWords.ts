import type { Words } from '../../area/scenario.ts';

export const TITLE: Words = {
  en: 'Report: {{about}}',
  fr: 'Rapport : {{about}}',
  de: 'Bericht: {{about}}',
  it: 'Relazione: {{about}}',
  es: 'Informe: {{about}}',
  pt: 'Relatório: {{about}}',
};

export const PICTURE = 'report-steps.svg';

/** A report that suits any subject: what only the person knows stands in brackets. */
export const TEXT: Words = {
  en: `## In brief

This report answers **one question** and says what follows from the answer. Whoever reads only this page knows the result.[^brief]

- **Question:** [what you want to know]
- **Answer:** [in one sentence]
- **Proposal:** [what should happen now]

[^brief]: Write this part last, when everything else is settled.

## How we went about it

Every statement can be traced back to where it comes from. We put the question in one sentence, looked for sources that know the subject at first hand, and compared what they say.

![Four steps: question, sources, comparison, conclusion](${PICTURE} "From the question to the conclusion")

## What we found

| Question | Finding | Source |
| --- | --- | --- |
| What is it about? | [two sentences that anybody understands] | [author, year] |
| Whom does it concern? | [groups, with numbers] | [author, year] |
| What has changed? | [before and today] | [author, year] |
| What is still open? | [what nobody could answer] | [whom we asked] |

Where two sources contradict each other, both stand here, each with its date. That helps more than a finding that looks certain and is not.

## What it means

### What speaks for the proposal

- [the strongest reason, with its figure]
- [what others have achieved with it]

### What speaks against it

- [cost, time or risk]
- [what we would have to give up for it]

On balance, *[one sentence with your judgement]*.

## Next steps

1. [Name] settles the open question by [date].
2. [Name] decides on the proposal by [date].
3. On [date], we look together at what has come of it.

## Sources

Complete enough for others to find them:

1. [Author: title. Publisher, year.]
2. [Author: title. Web address, day of the visit.]
3. [Name and position, conversation on (date).]
`,
  fr: `## En bref

Ce rapport répond à **une seule question** et dit ce qui découle de la réponse. Qui ne lit que cette page connaît le résultat.[^bref]

- **Question :** [ce que vous voulez savoir]
- **Réponse :** [en une phrase]
- **Proposition :** [ce qu’il faut faire maintenant]

[^bref]: Écrivez cette partie en dernier, quand tout le reste est réglé.

## Notre démarche

Pour chaque affirmation, on peut retrouver d’où elle vient. Nous avons posé la question en une phrase, cherché des sources qui connaissent le sujet de première main, puis comparé ce qu’elles disent.

![Quatre étapes : question, sources, comparaison, conclusion](${PICTURE} "De la question à la conclusion")

## Ce que nous avons trouvé

| Question | Résultat | Source |
| --- | --- | --- |
| De quoi s’agit-il ? | [deux phrases que tout le monde comprend] | [auteur, année] |
| Qui est concerné ? | [groupes, avec des chiffres] | [auteur, année] |
| Qu’est-ce qui a changé ? | [avant et aujourd’hui] | [auteur, année] |
| Que reste-t-il à éclaircir ? | [ce à quoi personne n’a pu répondre] | [à qui nous avons demandé] |

Quand deux sources se contredisent, les deux figurent ici, chacune avec sa date. C’est plus utile qu’un résultat qui paraît sûr sans l’être.

## Ce que cela signifie

### Ce qui parle pour la proposition

- [la raison la plus forte, avec son chiffre]
- [ce que d’autres ont obtenu ainsi]

### Ce qui parle contre

- [coût, temps ou risque]
- [ce à quoi il faudrait renoncer]

Tout bien pesé, *[votre avis en une phrase]*.

## La suite

1. [Nom] éclaircit la question ouverte d’ici au [date].
2. [Nom] se prononce sur la proposition d’ici au [date].
3. Le [date], nous regardons ensemble ce qui en est sorti.

## Sources

Assez complètes pour que d’autres les retrouvent :

1. [Auteur : titre. Éditeur, année.]
2. [Auteur : titre. Adresse web, jour de la visite.]
3. [Nom et fonction, entretien du (date).]
`,
  de: `## Das Wichtigste

Dieser Bericht beantwortet **eine einzige Frage** und sagt, was aus der Antwort folgt. Wer nur diese Seite liest, kennt das Ergebnis.[^kurz]

- **Frage:** [was Sie wissen möchten]
- **Antwort:** [in einem Satz]
- **Vorschlag:** [was jetzt geschehen soll]

[^kurz]: Schreiben Sie diesen Teil zuletzt, wenn alles andere steht.

## Wie wir vorgegangen sind

Bei jeder Aussage lässt sich nachprüfen, woher sie kommt. Wir haben die Frage in einem Satz gestellt, Quellen gesucht, die das Thema aus erster Hand kennen, und verglichen, was sie sagen.

![Vier Schritte: Frage, Quellen, Vergleich, Ergebnis](${PICTURE} "Von der Frage zum Ergebnis")

## Was wir herausgefunden haben

| Frage | Befund | Quelle |
| --- | --- | --- |
| Worum geht es? | [zwei Sätze, die alle verstehen] | [Name, Jahr] |
| Wen betrifft es? | [Gruppen, mit Zahlen] | [Name, Jahr] |
| Was hat sich verändert? | [früher und heute] | [Name, Jahr] |
| Was ist noch offen? | [was niemand beantworten konnte] | [wen wir gefragt haben] |

Wo sich zwei Quellen widersprechen, stehen hier beide, jede mit ihrem Datum. Das hilft mehr als ein Befund, der sicher aussieht und es nicht ist.

## Was das bedeutet

### Was für den Vorschlag spricht

- [der stärkste Grund, mit seiner Zahl]
- [was andere damit erreicht haben]

### Was dagegen spricht

- [Kosten, Zeit oder Risiko]
- [worauf wir dafür verzichten müssten]

Unter dem Strich: *[Ihr Urteil in einem Satz]*.

## Wie es weitergeht

1. [Name] klärt die offene Frage bis am [Datum].
2. [Name] entscheidet über den Vorschlag bis am [Datum].
3. Am [Datum] schauen wir gemeinsam, was daraus geworden ist.

## Quellen

So vollständig, dass andere sie finden:

1. [Name: Titel. Verlag, Jahr.]
2. [Name: Titel. Webadresse, Tag des Besuchs.]
3. [Name und Funktion, Gespräch vom (Datum).]
`,
  it: `## In breve

Questa relazione risponde a **una sola domanda** e dice che cosa ne consegue. Chi legge solo questa pagina conosce il risultato.[^breve]

- **Domanda:** [che cosa vuoi sapere]
- **Risposta:** [in una frase]
- **Proposta:** [che cosa bisogna fare ora]

[^breve]: Scrivi questa parte per ultima, quando tutto il resto è pronto.

## Come abbiamo proceduto

Di ogni affermazione si può verificare da dove viene. Abbiamo posto la domanda in una frase, cercato fonti che conoscono l’argomento di prima mano e confrontato quello che dicono.

![Quattro passi: domanda, fonti, confronto, conclusione](${PICTURE} "Dalla domanda alla conclusione")

## Che cosa abbiamo scoperto

| Domanda | Risultato | Fonte |
| --- | --- | --- |
| Di che cosa si tratta? | [due frasi che tutti capiscono] | [autore, anno] |
| Chi riguarda? | [gruppi, con le cifre] | [autore, anno] |
| Che cosa è cambiato? | [prima e oggi] | [autore, anno] |
| Che cosa resta aperto? | [a che cosa nessuno ha saputo rispondere] | [a chi abbiamo chiesto] |

Dove due fonti si contraddicono, qui ci sono entrambe, ciascuna con la sua data. Serve di più di un risultato che sembra certo e non lo è.

## Che cosa significa

### A favore della proposta

- [la ragione più forte, con la sua cifra]
- [che cosa hanno ottenuto altri]

### Contro la proposta

- [costi, tempo o rischi]
- [a che cosa dovremmo rinunciare]

Tutto considerato, *[il tuo giudizio in una frase]*.

## I prossimi passi

1. [Nome] chiarisce la domanda aperta entro il [data].
2. [Nome] decide sulla proposta entro il [data].
3. Il [data] guardiamo insieme che cosa ne è venuto.

## Fonti

Abbastanza complete perché altri le ritrovino:

1. [Autore: titolo. Editore, anno.]
2. [Autore: titolo. Indirizzo web, giorno della visita.]
3. [Nome e funzione, colloquio del (data).]
`,
  es: `## En resumen

Este informe responde a **una sola pregunta** y dice qué se sigue de la respuesta. Quien lea solo esta página conocerá el resultado.[^resumen]

- **Pregunta:** [qué quieres saber]
- **Respuesta:** [en una frase]
- **Propuesta:** [qué hay que hacer ahora]

[^resumen]: Escribe esta parte al final, cuando todo lo demás esté listo.

## Cómo hemos trabajado

De cada afirmación se puede comprobar de dónde viene. Planteamos la pregunta en una frase, buscamos fuentes que conocen el tema de primera mano y comparamos lo que dicen.

![Cuatro pasos: pregunta, fuentes, comparación, conclusión](${PICTURE} "De la pregunta a la conclusión")

## Qué hemos encontrado

| Pregunta | Resultado | Fuente |
| --- | --- | --- |
| ¿De qué se trata? | [dos frases que todos entiendan] | [autor, año] |
| ¿A quién afecta? | [grupos, con cifras] | [autor, año] |
| ¿Qué ha cambiado? | [antes y hoy] | [autor, año] |
| ¿Qué queda abierto? | [lo que nadie supo responder] | [a quién preguntamos] |

Donde dos fuentes se contradicen, aquí figuran las dos, cada una con su fecha. Ayuda más que un resultado que parece seguro y no lo es.

## Qué significa

### A favor de la propuesta

- [la razón más fuerte, con su cifra]
- [lo que otros han conseguido con ella]

### En contra

- [coste, tiempo o riesgo]
- [a qué tendríamos que renunciar]

En conjunto, *[tu valoración en una frase]*.

## Próximos pasos

1. [Nombre] aclara la pregunta abierta antes del [fecha].
2. [Nombre] decide sobre la propuesta antes del [fecha].
3. El [fecha] vemos juntos qué ha resultado.

## Fuentes

Lo bastante completas para que otros las encuentren:

1. [Autor: título. Editorial, año.]
2. [Autor: título. Dirección web, día de la visita.]
3. [Nombre y cargo, conversación del (fecha).]
`,
  pt: `## Em resumo

Este relatório responde a **uma só pergunta** e diz o que decorre da resposta. Quem ler apenas esta página fica a conhecer o resultado.[^resumo]

- **Pergunta:** [o que se quer saber]
- **Resposta:** [numa frase]
- **Proposta:** [o que deve acontecer agora]

[^resumo]: Esta parte escreve-se no fim, quando tudo o resto estiver pronto.

## Como trabalhámos

De cada afirmação pode verificar-se a origem. Fizemos a pergunta numa frase, procurámos fontes que conhecem o tema em primeira mão e comparámos o que dizem.

![Quatro passos: pergunta, fontes, comparação, conclusão](${PICTURE} "Da pergunta à conclusão")

## O que encontrámos

| Pergunta | Resultado | Fonte |
| --- | --- | --- |
| De que se trata? | [duas frases que todos entendam] | [autor, ano] |
| A quem diz respeito? | [grupos, com números] | [autor, ano] |
| O que mudou? | [antes e hoje] | [autor, ano] |
| O que continua em aberto? | [o que ninguém soube responder] | [a quem perguntámos] |

Quando duas fontes se contradizem, ficam aqui as duas, cada uma com a sua data. Ajuda mais do que um resultado que parece certo e não o é.

## O que significa

### A favor da proposta

- [a razão mais forte, com o seu número]
- [o que outros conseguiram com ela]

### Contra a proposta

- [custo, tempo ou risco]
- [aquilo de que teríamos de abdicar]

Feitas as contas, *[uma frase com a avaliação]*.

## Próximos passos

1. [Nome] esclarece a pergunta em aberto até [data].
2. [Nome] decide sobre a proposta até [data].
3. Em [data], vemos em conjunto o que daí resultou.

## Fontes

Completas o bastante para que outros as encontrem:

1. [Autor: título. Editora, ano.]
2. [Autor: título. Endereço web, dia da visita.]
3. [Nome e função, conversa de (data).]
`,
};
