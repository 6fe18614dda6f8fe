import type { LibraryWords } from '../words.ts';

export const pt: LibraryWords = {
  party: {
    folder: 'Festa da rua',
    letter: {
      title: 'Carta aos vizinhos',
      text: `Caras vizinhas, caros vizinhos,

num sábado de setembro, a rua vai ser nossa: das 15h às 19h, sem carros.

- Tragam alguma coisa para partilhar, e uma cadeira, se tiverem.
- Os carros podem ficar no largo atrás da escola até às 20h.
- Quem puder ajudar deixa um bilhete na nossa caixa do correio.

Se chover, encontramo-nos no ginásio.`,
    },
    table: {
      title: 'Quem traz o quê',
      rows: [
        ['O quê', 'Quanto', 'Quem'],
        ['Mesas', '8', 'Clube de remo'],
        ['Bancos', '16', 'Clube de remo'],
        ['Saladas', '5', ''],
        ['Bolos', '6', ''],
        ['Limonada (litros)', '20', 'Número 14'],
      ],
    },
    poster: {
      title: 'Cartaz',
      lines: ['Festa da rua', 'Sábado, das 15h às 19h', 'Tragam alguma coisa para partilhar!'],
    },
    checklist: {
      title: 'No próprio dia',
      points: [
        'Pôr as barreiras, com a licença à vista',
        'Ir buscar as mesas e os bancos',
        'Extensão, sacos do lixo, primeiros socorros',
        'Pendurar o cartaz e as grinaldas',
        'Deixar passagem para os bombeiros',
        'Varrer a rua e tirar as barreiras',
      ],
    },
  },
  school: {
    folder: 'Para a escola',
    tides: {
      title: 'Porque há duas marés por dia',
      text: `A Lua atrai o mar, e com mais força onde está mais perto.

- Do lado virado para a Lua, a água sobe na direção dela.
- Do lado oposto a atração é mais fraca, e a água fica para trás.

Assim, o mar arqueia-se dos dois lados, e a Terra gira por baixo. Cada lugar passa pelas duas elevações em cerca de 24 horas e 50 minutos.

**Para pensar:** porque chega a maré alta quase uma hora mais tarde em cada dia?`,
    },
    film: 'Filme sobre as marés (em inglês)',
    recording: 'Comparar frações (em inglês)',
    model: 'Um farol',
  },
  cafe: {
    folder: 'Italiano no café',
    phrases: { title: 'Seis frases', hint: 'Para ler em voz alta, uma a seguir à outra.' },
    cards: {
      title: 'Cartões para virar',
      hint: 'Como se diz? Um clique vira o cartão.',
    },
    said: [
      'Bom dia!',
      'Um café, por favor.',
      'A conta, por favor.',
      'Quanto custa?',
      'Onde fica a estação?',
      'Muito obrigado!',
    ],
  },
};
