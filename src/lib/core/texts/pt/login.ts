import type { login as french } from '../fr/login.ts';
import { translationOf } from '../dictionary.ts';

export const login = translationOf<typeof french>()({
  title: 'Aprender e trabalhar com agentes',
  lead: 'Faça uma pergunta, confie um trabalho e guarde tudo o que daí nascer.',
  language: 'Idioma',
  finish: 'Concluir o registo',
  otherAccount: 'Utilizar outra conta',
  unreachable: 'O serviço não responde. Verifique a rede e tente novamente.',
  inBrowser: 'O início de sessão continua no navegador…',
  openAgain: 'Abrir novamente o navegador',
  check: 'Já concluí',
  notYet: 'A sessão ainda não foi iniciada. Conclua primeiro no navegador.',
  unconfigured:
    'Esta versão do Dovrane não sabe onde iniciar sessão. A versão completa está no site.',
  site: 'Site do Dovrane',
  madeBy: 'Criado por',
  local: {
    title: 'Iniciar sessão no Dovrane',
    explanation:
      'Este é um serviço local que funciona neste computador. Basta um endereço de e-mail: nada é enviado e a sua conta fica aqui.',
    email: 'Endereço de e-mail',
    submit: 'Continuar',
    invalidEmail: 'Introduza um endereço de e-mail completo, por exemplo nome@exemplo.pt.',
  },
});
