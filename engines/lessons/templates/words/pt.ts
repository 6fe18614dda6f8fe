import type { TemplateWords } from '../templates.ts';

export default {
  blank: {
    name: 'Página em branco',
    about: 'Um título e uma linha vazia.',
    sections: [['', '']],
  },
  explain: {
    name: 'Explicar algo',
    about: 'Um objetivo, uma ideia, um exemplo e o essencial.',
    sections: [
      [
        'De que se trata?',
        'Dizer em duas frases porque é que isto merece dez minutos.',
        'Depois desta lição, sabe-se…',
      ],
      [
        'A ideia',
        'Explicar a ideia com palavras do dia a dia.',
        'Um exemplo',
        'Contar um caso que acontece mesmo.',
      ],
      ['O essencial', 'O que deve ficar, numa frase.'],
    ],
  },
  howTo: {
    name: 'Instruções',
    about: 'O que preparar e, depois, um passo de cada vez.',
    sections: [
      ['Antes de começar', 'Dizer o que é preciso e quanto tempo demora.'],
      [
        'Passo a passo',
        'Primeiro passo',
        'Dizer o que fazer e como se vê que resultou.',
        'Segundo passo',
        'Uma só coisa por passo: segue-se melhor.',
      ],
      ['Se não resultar', 'O erro mais frequente e como o corrigir.'],
    ],
  },
  case: {
    name: 'Caso prático',
    about: 'Uma situação, uma pergunta e o que ensina.',
    sections: [
      ['O que aconteceu', 'Começar pela pessoa e pelo lugar.', 'Contar por ordem, sem julgar.'],
      ['O que faria neste caso?', 'Colocar aqui a pergunta que não tem resposta feita.'],
      [
        'O que isto ensina',
        'Dizer o que ajudou e o que se faria de outra forma.',
        'Uma frase de alguém que lá esteve.',
      ],
    ],
  },
  memo: {
    name: 'Folha de consulta',
    about: 'Um tema num relance, para reler em dois minutos.',
    sections: [
      ['Numa frase', 'Dizer o essencial como a um amigo.'],
      [
        'Palavras a conhecer',
        'Primeira palavra',
        'O que significa, numa linha.',
        'Segunda palavra',
        'O que significa, numa linha.',
      ],
      ['Para saber mais', 'Indicar um livro, uma página ou alguém a quem perguntar.'],
    ],
  },
} satisfies TemplateWords;
