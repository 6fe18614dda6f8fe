import type { Scenario } from '../../area/scenario.ts';

/** Lays out a way into whatever was asked. */
export const explain: Scenario = {
  name: 'explain',
  title: 'Lays out a way into a topic',
  suits: () => true,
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

Four steps lead into it:

1. **Begin with what you have.** Write down in two sentences what you already know. The gaps that you notice are your starting point.
2. **Take it apart.** Name the three parts that matter most, and what each of them needs from the others.
3. **Find an example.** Choose a case from your own days and follow it from beginning to end.
4. **Check yourself.** Explain it tomorrow without notes. What doesn’t come by itself is worth a second look.

Send me your two sentences from the first step, and we go on from there.`,
        fr: `**{{heading}}**

Quatre étapes pour y entrer :

1. **Partez de ce que vous avez.** Écrivez en deux phrases ce que vous savez déjà. Les lacunes que vous remarquez sont votre point de départ.
2. **Décomposez.** Nommez les trois parties qui comptent le plus, et ce que chacune attend des autres.
3. **Trouvez un exemple.** Choisissez un cas de votre quotidien et suivez-le du début à la fin.
4. **Vérifiez.** Expliquez-le demain sans notes. Ce qui ne vient pas tout seul mérite d’être revu.

Envoyez-moi vos deux phrases de la première étape, et nous continuons à partir de là.`,
        de: `**{{heading}}**

Vier Schritte führen hinein:

1. **Beginnen Sie mit dem, was da ist.** Schreiben Sie in zwei Sätzen auf, was Sie schon wissen. Wo es stockt, fangen Sie an.
2. **Zerlegen Sie es.** Nennen Sie die drei wichtigsten Teile und was jeder von den anderen braucht.
3. **Suchen Sie ein Beispiel.** Wählen Sie einen Fall aus Ihrem Alltag und verfolgen Sie ihn von Anfang bis Ende.
4. **Prüfen Sie sich.** Erklären Sie es morgen ohne Notizen. Was nicht von selbst kommt, verdient einen zweiten Blick.

Schicken Sie mir Ihre zwei Sätze aus dem ersten Schritt, dann machen wir dort weiter.`,
        it: `**{{heading}}**

Quattro passi per cominciare:

1. **Parti da quello che hai.** Scrivi in due frasi che cosa sai già. Le lacune che noti sono il tuo punto di partenza.
2. **Scomponi.** Nomina le tre parti più importanti e di che cosa ciascuna ha bisogno dalle altre.
3. **Trova un esempio.** Scegli un caso dalle tue giornate e seguilo dall’inizio alla fine.
4. **Mettiti alla prova.** Domani spiegalo senza appunti. Quello che non viene da sé merita un secondo sguardo.

Mandami le due frasi del primo passo e proseguiamo da lì.`,
        es: `**{{heading}}**

Cuatro pasos para empezar:

1. **Parte de lo que tienes.** Escribe en dos frases lo que ya sabes. Las lagunas que notes son tu punto de partida.
2. **Divídelo.** Nombra las tres partes que más importan y qué necesita cada una de las otras.
3. **Busca un ejemplo.** Elige un caso de tu día a día y síguelo de principio a fin.
4. **Ponte a prueba.** Explícalo mañana sin apuntes. Lo que no salga solo merece otra mirada.

Envíame tus dos frases del primer paso y seguimos desde ahí.`,
        pt: `**{{heading}}**

Quatro passos para começar:

1. **Partir do que já existe.** Escrever em duas frases o que já se sabe. As lacunas que surgirem são o ponto de partida.
2. **Dividir.** Nomear as três partes mais importantes e o que cada uma precisa das outras.
3. **Encontrar um exemplo.** Escolher um caso do dia a dia e segui-lo do princípio ao fim.
4. **Pôr à prova.** Explicar tudo amanhã sem apontamentos. O que não sair naturalmente merece um segundo olhar.

Com as duas frases do primeiro passo, continuamos a partir daí.`,
      },
    },
  ],
};
