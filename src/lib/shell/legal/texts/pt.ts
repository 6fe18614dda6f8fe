import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type { fr as french } from './fr.ts';

export const pt = translationOf<typeof french>()({
  notice: {
    kicker: 'Quem está por trás do Dovrane',
    lead: 'Quem explora este serviço, quem desenvolve o Dovrane e a quem escrever.',
    operator: {
      title: 'Operador',
      p1: 'Este serviço é explorado por:',
      i1: 'Nome | {{operator}}',
      i2: 'Morada | {{address}}',
      i3: 'E-mail | <a href="mailto:{{email}}">{{email}}</a>',
      i4: 'Registo | {{register}}',
      i5: 'Alojamento | {{hosting}}',
      a1: 'Se instalou o Dovrane por conta própria, por exemplo no seu computador, o operador é quem o instalou: os dados ficam consigo.',
    },
    software: {
      title: 'Software',
      p1: 'O Dovrane é concebido e desenvolvido por {{maker}}. Assenta em software livre, indicado na <a href="{{licences}}">lista de licenças</a>.',
    },
    content: {
      title: 'Conteúdos',
      p1: 'Pelos textos, imagens e documentos aqui criados respondem as pessoas que os criaram ou os pediram a um agente. O operador não os examina antes de serem partilhados ou publicados.',
      p2: 'Um conteúdo publicado com o Dovrane parece ilegal ou viola os seus direitos? Escreva ao operador, indicando o endereço da página e o motivo. O conteúdo será examinado e, se necessário, retirado.',
      p3: 'O Dovrane conduz também a sites explorados por terceiros. Só estes respondem pelo que lá se encontra.',
    },
  },
  privacy: {
    kicker: 'Os seus dados',
    lead: 'O Dovrane guarda o que lhe confia para que o reencontre. Aqui explicamos de que dados se trata, para que servem e o que pode decidir sobre eles.',
    responsible: {
      title: 'Quem responde por eles',
      p1: 'Pelos seus dados responde o operador indicado no <a href="{{notice}}">aviso legal</a>. Neste documento, «nós» designa o operador.',
      p2: 'Se o seu acesso foi dado por uma escola, um empregador ou um consultório, é essa organização que decide o que é tratado no seu espaço. Nesse caso, agimos por conta dela, e os seus pedidos devem ser-lhe dirigidos primeiro.',
    },
    data: {
      title: 'Que dados tratamos',
      i1: 'Conta | O endereço de e-mail, o nome, o idioma, o fuso horário e os espaços a que pertence.',
      i2: 'Conversas | As mensagens e os anexos, as respostas dos agentes e os passos do seu trabalho.',
      i3: 'Documentos | O que é criado, importado, partilhado ou publicado, com as versões e os comentários.',
      i4: 'Aprendizagem | Os cartões, as respostas, os resultados e os progressos.',
      i5: 'Processos de pacientes | Nos consultórios: identificação, consultas, cartas e faturas. Protege-os o sigilo profissional.',
      i6: 'Serviços ligados | O que decidir abrir aos agentes, por exemplo ficheiros do Microsoft 365.',
      i7: 'Dados técnicos | Datas de acesso, tipo de dispositivo e erros, para que o serviço funcione e se mantenha seguro.',
    },
    purposes: {
      title: 'Para que servem',
      p1: 'Estes dados servem para prestar o serviço pedido, para o proteger e para cumprir a lei. Não os vendemos, e no Dovrane não há publicidade nem rastreio.',
      p2: 'Onde se aplica o RGPD, baseamo-nos no contrato, no nosso interesse legítimo num serviço seguro, nas obrigações legais e, para o que é facultativo, no seu consentimento. Este pode ser retirado a qualquer momento.',
    },
    agents: {
      title: 'O que recebem os agentes',
      p1: 'Para responder, um agente transmite a um modelo de linguagem o que a tarefa exige: a pergunta, a conversa e os documentos que lhe foram abertos.',
      p2: 'Os seus conteúdos não servem para treinar modelos, salvo consentimento expresso.',
      p3: 'Nenhum agente toma a seu respeito decisões com efeitos jurídicos. O agente propõe, uma pessoa decide.',
    },
    recipients: {
      title: 'Quem mais os recebe',
      i1: 'As pessoas com quem partilha | Dentro das permissões que lhes der.',
      i2: 'Os nossos subcontratantes | Para o alojamento, os modelos de linguagem e o envio de mensagens. Seguem as nossas instruções.',
      i3: 'Os serviços que ligar ou abrir | Por exemplo o Microsoft 365, um vídeo ou um banco de imagens. Aplicam-se as regras deles.',
      i4: 'As autoridades | Quando a lei nos obriga.',
      a1: 'Alojamento: {{hosting}}.',
      a2: 'Se os dados seguirem para um país cuja proteção nem a Suíça nem a União Europeia reconhecem como adequada, protegem-nos cláusulas contratuais-tipo.',
    },
    device: {
      title: 'No seu dispositivo',
      p1: 'O Dovrane só utiliza os cookies de que precisa:',
      i1: 'dovrane_session | Mantém a sessão iniciada. Termina ao fim de 90 dias sem visitas.',
      i2: '__Host-dovrane_app_signed_in | Indica à página que existe uma sessão.',
      i3: 'dovrane.locale, dovrane_theme, dovrane_tz | Memorizam durante um ano o idioma, o tema e o fuso horário.',
      a1: 'O navegador guarda ainda as preferências, o que está por enviar e o ponto em que uma lição foi interrompida. Tudo isso desaparece quando os dados do site são apagados.',
    },
    retention: {
      title: 'Durante quanto tempo',
      p1: 'Guardamos os conteúdos enquanto a conta existir ou até serem eliminados. Depois, desaparecem também das cópias de segurança, à medida que estas são substituídas.',
      p2: 'A lei obriga a conservar alguns documentos por mais tempo, como as faturas e os processos de pacientes.',
    },
    security: {
      title: 'Como os protegemos',
      p1: 'Só acede aos dados quem deles precisa para o seu trabalho. Se um incidente representar um risco para si, informamos sem demora, tal como à autoridade competente.',
    },
    rights: {
      title: 'Os seus direitos',
      p1: 'A qualquer momento, pode:',
      i1: 'saber que dados temos a seu respeito e obter uma cópia;',
      i2: 'pedir que sejam corrigidos ou eliminados;',
      i3: 'levá-los num formato corrente;',
      i4: 'opor-se ao seu tratamento ou pedir que seja limitado.',
      a1: 'Escreva-nos para o endereço indicado no <a href="{{notice}}">aviso legal</a>. Respondemos no prazo de 30 dias.',
      a2: 'Pode também recorrer a uma autoridade: na Suíça, o Encarregado Federal da Proteção de Dados e da Transparência; na União Europeia, a autoridade do seu país.',
    },
    changes: {
      title: 'Se este documento mudar',
      p1: 'A data no topo é a da versão mais recente. Avisamos antes de qualquer alteração que seja importante para si.',
    },
  },
  terms: {
    kicker: 'As regras',
    lead: 'O que pode esperar do Dovrane e o que esperamos de si. Estes termos aplicam-se desde que começa a utilizar o serviço.',
    service: {
      title: 'O serviço',
      p1: 'O Dovrane é um espaço para aprender e trabalhar com agentes: faz-lhes perguntas, confia-lhes tarefas e guarda o que daí nasce. O serviço é prestado pelo operador indicado no <a href="{{notice}}">aviso legal</a>; «nós» designa o operador.',
      p2: 'Se o acesso foi dado por uma organização, aplicam-se também as regras dela.',
    },
    account: {
      title: 'A sua conta',
      p1: 'Indique um endereço de e-mail em que possa ser contactado e não ceda o acesso a ninguém. Avise-nos se suspeitar que outra pessoa o está a utilizar.',
      p2: 'Os menores precisam do consentimento de um dos pais ou da escola.',
    },
    conduct: {
      title: 'O que não é permitido',
      p1: 'Com o Dovrane pode fazer tudo o que a lei permite. É proibido:',
      i1: 'violar a lei ou os direitos de terceiros, ou encarregar disso um agente;',
      i2: 'enganar, assediar ou vigiar pessoas;',
      i3: 'introduzir dados de terceiros sem ter esse direito;',
      i4: 'contornar as proteções do serviço ou perturbar o seu funcionamento.',
      a1: 'Em caso de infração, podemos bloquear um conteúdo ou uma conta. Indicamos-lhe o motivo e, salvo urgência, damos-lhe a palavra antes de decidir.',
    },
    agents: {
      title: 'O trabalho dos agentes',
      p1: 'Um agente pode enganar-se, mesmo quando parece seguro. Verifique o que é importante antes de confiar.',
      p2: 'As suas respostas não substituem o conselho de um médico, de uma advogada ou de outro especialista. Num consultório, pelos cuidados e pelas faturas responde quem trata o paciente.',
      p3: 'Quando autoriza um agente a agir em seu nome, por exemplo a enviar uma mensagem, é como se agisse em pessoa.',
    },
    content: {
      title: 'Os seus conteúdos',
      p1: 'O que trouxer continua a ser seu, tal como, na medida em que a lei o permita, o que os agentes fizerem com isso para si. Só o utilizamos para prestar o serviço.',
      p2: 'Antes de partilhar ou publicar, certifique-se de que tem esse direito. Consoante as permissões dadas, outras pessoas poderão ler, copiar ou alterar os seus conteúdos.',
    },
    availability: {
      title: 'Disponibilidade',
      p1: 'Fazemos o possível para que o Dovrane funcione sempre, mas não o podemos garantir. Anunciamos os trabalhos previstos.',
      p2: 'O serviço evolui. Se uma função importante tiver de desaparecer, avisamos com tempo suficiente para que possa levar os seus conteúdos.',
    },
    price: {
      title: 'Preços',
      p1: 'Quando uma oferta é paga, vê o preço antes de a escolher. Nada é cobrado sem o seu acordo.',
    },
    end: {
      title: 'Fim do contrato',
      p1: 'Pode sair a qualquer momento e pedir a eliminação da conta. Pela nossa parte, podemos pôr fim ao serviço com um pré-aviso de 30 dias, ou sem pré-aviso em caso de infração grave.',
      p2: 'Leve primeiro os seus conteúdos: depois de eliminada a conta, ninguém os pode recuperar.',
    },
    liability: {
      title: 'Responsabilidade',
      p1: 'Respondemos sem limite pelos danos causados com dolo ou negligência grave e pelas lesões à vida ou à integridade física. No restante, a nossa responsabilidade é excluída na medida em que a lei o permita.',
    },
    law: {
      title: 'Lei aplicável e alterações',
      p1: 'Aplica-se a lei do país onde o operador tem sede, e são competentes os tribunais dessa sede. Os consumidores conservam a proteção e os tribunais que a lei do seu país lhes garante.',
      p2: 'Se alterarmos estes termos, avisamos com pelo menos 30 dias de antecedência. Se não concordar, pode sair antes de se aplicarem.',
    },
  },
});
