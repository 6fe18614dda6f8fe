import type { Demonstration } from './demonstration.ts';

export const pt: Demonstration = {
  conversations: [
    {
      title: 'O que posso pedir aqui?',
      question: 'O que posso pedir aqui?',
      answer: `Para começar, por exemplo, uma destas coisas. Basta um clique para pôr um pedido no campo de texto:

{{requests}}

Esta conversa e os três projetos vieram com a sua conta, como exemplos. Altere-os à vontade.`,
    },
  ],
  projects: [
    {
      name: 'Italiano para as férias',
      description: 'O bastante para pedir, perguntar o caminho e agradecer como deve ser.',
      customInstructions:
        'Use frases curtas. Corrija os meus erros e termine com um pequeno exercício.',
      conversations: [
        {
          title: 'Pedir num café',
          question: 'Como peço um café e um croissant sem parecer um guia de viagem?',
          answer: `Em poucas palavras, como toda a gente faz ao balcão:

> Un caffè e un cornetto, per favore.

Um *caffè* é sempre um expresso. Com leite, chama-se *cappuccino*.

**É a sua vez:** como pediria a conta?`,
        },
        {
          title: 'Essere ou stare?',
          question: 'Quando se diz «sono» e quando se diz «sto»?',
          answer: `Não é o mesmo que *ser* e *estar*. *Essere* serve também para muitos estados: **sono stanca**, estou cansada.

*Stare* diz como se está ou o que se está a fazer: **sto bene**, estou bem; **sto leggendo**, estou a ler.

**É a sua vez:** «Estou em Roma e estou a comer um gelado.»`,
        },
      ],
    },
    {
      name: 'Festa da rua',
      description: 'Uma tarde de setembro, para toda a gente que mora na rua.',
      customInstructions:
        'Somos seis voluntários com pouco tempo. Proponha primeiro o mais simples.',
      conversations: [
        {
          title: 'Por onde começar',
          question: 'Somos seis e faltam três semanas. O que tratamos primeiro?',
          answer: `Três coisas de que depende tudo o resto:

1. **A licença.** Peça já esta semana à câmara que feche a rua; a resposta pode demorar dez dias.
2. **Mesas e bancos.** Alguma associação há de ter. Quem conhece quem?
3. **Uma folha em cada caixa de correio:** a data, a hora e «tragam algo para partilhar».

A música, os jogos e a decoração podem esperar até à próxima semana.`,
        },
      ],
    },
  ],
};
