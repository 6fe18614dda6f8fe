import type { SchoolTrip } from '../words.ts';

export const pt: SchoolTrip = {
  name: 'Visita de estudo',
  description:
    'Três dias no lago. Pergunte o que dizem os ficheiros: quem paga se uma criança adoecer?',
  customInstructions: 'As respostas são lidas pelos pais: seja breve e diga em que ficheiro está.',
  handbook: {
    title: 'Guia da visita de estudo',
    sections: [
      {
        heading: 'A ida',
        text: 'Encontramo-nos na segunda-feira às 7h40 na entrada norte da estação. O comboio parte às 8h04 e um autocarro leva a bagagem para a casa. Quem perder o comboio telefona à professora Keller e vem depois com o pai ou a mãe.',
      },
      {
        heading: 'A casa',
        text: 'A casa do lago tem onze quartos com quatro a seis camas. Há lençóis e cobertores, mas não há toalhas. Às dez apagam-se as luzes e cada um fica no seu quarto.',
      },
      {
        heading: 'As refeições',
        text: 'O pequeno-almoço é às oito e o jantar às seis e meia. Ao meio-dia comemos o que preparámos de manhã. Escrevam as alergias no formulário, para que a cozinha se possa organizar. Há sempre um prato sem carne.',
      },
      {
        heading: 'Doença e acidentes',
        text: 'Uma criança com febre fica na cama, e telefonamos aos pais no mesmo dia. Se uma criança doente tiver de voltar mais cedo, os pais pagam a viagem. Depois de um acidente, o seguro da escola cobre o médico.',
      },
      {
        heading: 'Medicamentos',
        text: 'Entreguem os medicamentos ao professor Brandt, com um papel que diga quanto e quando. Só os inaladores e as canetas para alergias ficam com as crianças.',
      },
      {
        heading: 'Telemóveis',
        text: 'Durante o dia, todos os telemóveis ficam numa caixa. Entre as cinco e as seis, todos podem telefonar para casa.',
      },
      {
        heading: 'Na água',
        text: 'Só entram no lago as crianças com diploma de natação, e nunca sem um adulto na margem. Nas gaivotas, todos usam colete.',
      },
      {
        heading: 'Dinheiro de bolso',
        text: 'Vinte euros chegam para um gelado e um postal. Ninguém repõe o que se perder.',
      },
      {
        heading: 'Quando alguém não cumpre as regras',
        text: 'Quem sair sozinho do recinto ou beber álcool é levado pelos pais no mesmo dia.',
      },
    ],
  },
  letter: {
    title: 'Carta aos pais',
    text: `Caros pais,

Em junho, a nossa turma vai passar três dias ao lago. Eis o que precisam de saber.

## Datas e preço

A visita dura de segunda-feira, 14, a quarta-feira, 16 de junho. Custa 145 euros, com o comboio, a casa e todas as refeições. Façam a transferência até 7 de maio.

## Ajuda com o preço

É demasiado para a vossa família? Escrevam à direção. O fundo da escola paga então metade, e mais ninguém fica a saber.

## O que pôr na mochila

Sapatos resistentes, um impermeável, fato de banho, uma toalha e uma lanterna. Preparem uma só mochila, que a criança consiga levar sozinha.

## Inscrição

Assinem o formulário e devolvam-no até 23 de abril. Sem assinatura, nenhuma criança pode ir.

## Em caso de emergência

Podem contactar-nos dia e noite pelo 079 555 01 23.

## O regresso

Na quarta-feira às 17h20 estamos de volta à estação. As crianças só vão sozinhas para casa se isso estiver assinalado no formulário.`,
  },
  notes: {
    title: 'Notas da preparação',
    text: `## Quem faz o quê

A professora Keller reserva o comboio. O professor Brandt trata dos medicamentos e dos primeiros socorros. A mãe da Ada vem como terceira adulta.

## Se chover

Em vez de caminhar, visitamos o museu dos barcos. Abre às dez; a entrada para todo o grupo custa 60 euros.

## A caminhada

Oito quilómetros à volta do lago, com uma pausa no velho moinho. Contamos com quatro horas.

## Os serões

Na segunda-feira jogamos na sala. Na terça-feira há uma fogueira, se o vento deixar.

## Ainda em aberto

- Quem faz um bolo para o comboio?
- Chega um estojo de primeiros socorros?`,
  },
  proposed: 'Quem paga se uma criança adoecer na visita de estudo?',
  questions: [
    ['Quem paga se uma criança adoecer e tiver de voltar?', 'os pais pagam a viagem'],
    ['Onde nos encontramos na segunda-feira?', 'entrada norte da estação'],
    ['Quanto custa a visita?', '145 euros'],
    ['A minha filha pode ficar com o telemóvel?', 'todos os telemóveis ficam numa caixa'],
    ['O preço é demasiado para nós, há alguma ajuda?', 'O fundo da escola'],
    ['A que horas é o jantar?', 'o jantar às seis e meia'],
    ['Tenho de levar lençóis?', 'Há lençóis e cobertores'],
    ['Ele precisa de colete no barco?', 'todos usam colete'],
    ['Que número devo ligar numa emergência?', '079 555 01 23'],
    ['Quem trata dos primeiros socorros?', 'O professor Brandt trata'],
  ],
};
