import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/seeds.ts';

export default translationOf<typeof french>()({
  scheduler: {
    seedMailWatchName: 'Correio por ler',
    seedMailWatchObjective: 'Avise-me dos novos e-mails em «{{mailbox}}» que alguém me escreveu.',
  },
  exampleTask: {
    mailMorning: {
      name: 'O correio da manhã',
      objective:
        'Resuma os novos e-mails de «{{mailbox}}», prepare respostas a quem me escreveu e arrume as newsletters nas pastas permitidas.',
    },
    cardsToday: {
      name: 'Os cartões do dia',
      objective: 'Dizer-me que cartões esperam hoje, por baralho, e quantos minutos levam.',
    },
    dayAhead: {
      name: 'O dia que começa',
      objective:
        'Dizer-me o que o dia pede: cartões, testes e objetivos, primeiro o que está atrasado.',
    },
    yesterday: {
      name: 'O que aconteceu ontem',
      objective: 'Lembrar-me das conversas de ontem, e dos documentos novos ou alterados.',
    },
    projectWeek: {
      name: 'A semana de «{{project}}»',
      objective:
        'Resumir a semana do projeto «{{project}}»: as conversas, e os documentos novos ou alterados.',
    },
    goalsWeek: {
      name: 'Em que ponto estão os meus objetivos',
      objective: 'Dizer-me em que ponto estou em cada parte dos meus objetivos.',
    },
    missedCards: {
      name: 'Os cartões falhados',
      objective:
        'Reunir num documento os cartões falhados nos últimos sete dias, com as respostas.',
    },
    revisionMonth: {
      name: 'Um mês de revisões',
      objective:
        'Comparar os meus últimos 30 dias de revisões com os 30 anteriores: as respostas, e quanto retive.',
    },
    oldDocuments: {
      name: 'Arrumar',
      objective:
        'Listar os documentos da minha biblioteca que ninguém altera há três meses, para arrumar alguns.',
    },
    quietProjects: {
      name: 'Os projetos parados',
      objective: 'Dizer-me em que projetos nada aconteceu há um mês.',
    },
    oldFind: {
      name: 'Um achado',
      objective: 'Tirar à sorte um documento antigo da minha biblioteca.',
    },
    threeQuestions: {
      name: 'Três perguntas',
      objective:
        'Pôr num documento três perguntas dos meus cartões tiradas à sorte, com as respostas no fim.',
    },
    oneThing: {
      name: 'Uma só coisa',
      objective: 'Tirar à sorte uma coisa do meu dia, para fazer agora.',
    },
    projectNews: {
      name: 'Novidades em «{{project}}»?',
      objective: 'Avisar-me dos documentos novos ou alterados do projeto «{{project}}».',
    },
    quietDecks: {
      name: 'Os baralhos esquecidos',
      objective: 'Avisar-me dos baralhos com cartões à espera, e que não revejo há duas semanas.',
    },
    lateSteps: {
      name: 'Os passos atrasados',
      objective: 'Avisar-me dos passos dos meus objetivos cuja data passou.',
    },
  },
});
