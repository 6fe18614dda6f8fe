/*
 * Supplies the Spanish wording of three legal documents: the notice, the privacy statement and the
 * terms. The object follows the French one key by key, down from document to section to numbered
 * text, and passes through `translationOf` with the French type as its measure. Nothing is
 * computed here: the strings carry markup, "Label | text" bars and double-brace placeholders that
 * have to be filled in before a reader sees them. The French module is imported as a type, so the
 * import is erased and its texts are not loaded from here. A change to a French key therefore has
 * to be followed here by hand.
 */
import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type { fr as french } from './fr.ts';

/**
 * The empty first call takes the French type, the second takes the object: TypeScript cannot infer
 * one type argument of a call while another is written out. Translate the words but keep the
 * placeholder names, the link tags, the bar and the cookie names as they are. A placeholder may
 * move within its text: `software.p1` opens with `{{maker}}`, where French has it at the end of
 * the sentence. Figures are part of the promise and must agree with French: 90 days without a
 * visit for the session, one year for the preferences, 30 days for an answer or for notice.
 */
export const es = translationOf<typeof french>()({
  notice: {
    kicker: 'Quién está detrás de Dovrane',
    lead: 'Quién gestiona este servicio, quién desarrolla Dovrane y a quién puedes dirigirte.',
    operator: {
      title: 'Responsable del servicio',
      p1: 'Este servicio lo gestiona:',
      i1: 'Nombre | {{operator}}',
      i2: 'Dirección | {{address}}',
      i3: 'Correo electrónico | <a href="mailto:{{email}}">{{email}}</a>',
      i4: 'Registro | {{register}}',
      i5: 'Alojamiento | {{hosting}}',
      a1: 'Si has instalado Dovrane por tu cuenta, por ejemplo en tu ordenador, lo gestionas tú y tus datos se quedan contigo.',
    },
    software: {
      title: 'Software',
      p1: '{{maker}} diseña y desarrolla Dovrane. Se apoya en software libre, que figura en la <a href="{{licences}}">lista de licencias</a>.',
    },
    content: {
      title: 'Contenidos',
      p1: 'De los textos, las imágenes y los documentos creados aquí responden las personas que los crearon o los encargaron a un agente. Quien gestiona el servicio no los revisa antes de que se compartan o publiquen.',
      p2: '¿Un contenido publicado con Dovrane te parece ilegal o vulnera tus derechos? Escribe a quien gestiona el servicio e indica la dirección de la página y el motivo. Lo examinará y, si hace falta, lo retirará.',
      p3: 'Dovrane también lleva a sitios gestionados por terceros. Solo ellos responden de lo que contienen.',
    },
  },
  privacy: {
    kicker: 'Tus datos',
    lead: 'Dovrane guarda lo que le confías para que vuelvas a encontrarlo. Aquí verás de qué datos se trata, para qué sirven y qué puedes decidir sobre ellos.',
    responsible: {
      title: 'Quién responde de ellos',
      p1: 'De tus datos responde quien gestiona el servicio, según el <a href="{{notice}}">aviso legal</a>. En este documento, «nosotros» se refiere a esa persona u organización.',
      p2: 'Si tu centro de estudios, tu empresa o tu consulta te ha dado acceso, es esa organización la que decide qué se trata en su espacio. En ese caso actuamos por encargo suyo, y tus solicitudes se dirigen primero a ella.',
    },
    data: {
      title: 'Qué datos tratamos',
      i1: 'Cuenta | Tu correo electrónico, tu nombre, tu idioma, tu zona horaria y los espacios de los que formas parte.',
      i2: 'Conversaciones | Tus mensajes y archivos adjuntos, las respuestas de los agentes y los pasos de su trabajo.',
      i3: 'Documentos | Lo que creas, importas, compartes o publicas, con sus versiones y comentarios.',
      i4: 'Aprendizaje | Tus tarjetas, respuestas, resultados y avances.',
      i5: 'Historias de pacientes | En las consultas: identidad, visitas, cartas y facturas. Las ampara el secreto profesional.',
      i6: 'Servicios conectados | Lo que decides abrir a los agentes, por ejemplo archivos de Microsoft 365.',
      i7: 'Datos técnicos | Fechas de acceso, tipo de dispositivo y errores, para que el servicio funcione y siga siendo seguro.',
    },
    purposes: {
      title: 'Para qué sirven',
      p1: 'Usamos estos datos para prestarte el servicio que pides, protegerlo y cumplir la ley. No los vendemos, y en Dovrane no hay publicidad ni rastreo.',
      p2: 'Donde se aplica el RGPD, nos basamos en el contrato, en nuestro interés legítimo en un servicio seguro, en las obligaciones legales y, para lo opcional, en tu consentimiento. Puedes retirarlo en cualquier momento.',
    },
    agents: {
      title: 'Qué reciben los agentes',
      p1: 'Para responderte, un agente transmite a un modelo de lenguaje lo que la tarea requiere: tu pregunta, la conversación y los documentos que le has abierto.',
      p2: 'Tus contenidos no se usan para entrenar modelos, salvo que lo aceptes expresamente.',
      p3: 'Ningún agente toma decisiones sobre ti con efectos jurídicos. El agente propone; una persona decide.',
    },
    recipients: {
      title: 'Quién más los recibe',
      i1: 'Las personas con quienes compartes | Según los permisos que les das.',
      i2: 'Nuestros encargados del tratamiento | Para el alojamiento, los modelos de lenguaje y el envío de mensajes. Siguen nuestras instrucciones.',
      i3: 'Los servicios que conectas o abres | Por ejemplo Microsoft 365, un vídeo o un banco de imágenes. Se aplican sus propias normas.',
      i4: 'Las autoridades | Cuando la ley nos obliga.',
      a1: 'Alojamiento: {{hosting}}.',
      a2: 'Si los datos van a un país cuya protección no reconocen como adecuada ni Suiza ni la Unión Europea, los protegen cláusulas contractuales tipo.',
    },
    device: {
      title: 'En tu dispositivo',
      p1: 'Dovrane solo usa las cookies que necesita:',
      i1: 'dovrane_session | Mantiene tu sesión abierta. Termina tras 90 días sin visitas.',
      i2: '__Host-dovrane_app_signed_in | Indica a la página que hay una sesión.',
      i3: 'dovrane.locale, dovrane_theme, dovrane_tz | Recuerdan durante un año tu idioma, tu tema y tu zona horaria.',
      a1: 'El navegador guarda además tus preferencias, lo que aún no has enviado y el punto en que dejaste una lección. Todo ello desaparece cuando borras los datos del sitio.',
    },
    retention: {
      title: 'Cuánto tiempo los guardamos',
      p1: 'Guardamos tus contenidos mientras exista tu cuenta o hasta que los elimines. Después desaparecen también de las copias de seguridad, a medida que estas se sustituyen.',
      p2: 'La ley obliga a conservar algunos documentos más tiempo, como las facturas y las historias de pacientes.',
    },
    security: {
      title: 'Cómo los protegemos',
      p1: 'Solo accede a los datos quien los necesita para su trabajo. Si un incidente te pone en riesgo, te informamos sin demora, a ti y a la autoridad competente.',
    },
    rights: {
      title: 'Tus derechos',
      p1: 'En cualquier momento puedes:',
      i1: 'saber qué datos tenemos sobre ti y obtener una copia;',
      i2: 'pedir que se corrijan o se eliminen;',
      i3: 'llevártelos en un formato habitual;',
      i4: 'oponerte a su tratamiento o pedir que se limite.',
      a1: 'Escríbenos a la dirección que figura en el <a href="{{notice}}">aviso legal</a>. Respondemos en un plazo de 30 días.',
      a2: 'También puedes acudir a una autoridad: en Suiza, el Comisionado Federal de Protección de Datos y Transparencia; en la Unión Europea, la autoridad de tu país.',
    },
    changes: {
      title: 'Si este documento cambia',
      p1: 'La fecha de arriba es la de la última versión. Te avisamos antes de cualquier cambio que sea importante para ti.',
    },
  },
  terms: {
    kicker: 'Las reglas',
    lead: 'Qué puedes esperar de Dovrane y qué esperamos de ti. Estas condiciones se aplican desde que usas el servicio.',
    service: {
      title: 'El servicio',
      p1: 'Dovrane es un espacio para aprender y trabajar con agentes: les haces preguntas, les encargas tareas y conservas lo que sale de ahí. Presta el servicio quien figura en el <a href="{{notice}}">aviso legal</a>; a esa persona u organización se refiere «nosotros».',
      p2: 'Si una organización te ha dado acceso, también se aplican sus normas.',
    },
    account: {
      title: 'Tu cuenta',
      p1: 'Indica un correo electrónico en el que se te pueda localizar y no cedas tu acceso a nadie. Avísanos si crees que otra persona lo está usando.',
      p2: 'Los menores de edad necesitan el consentimiento de sus padres o de su centro de estudios.',
    },
    conduct: {
      title: 'Qué no está permitido',
      p1: 'Con Dovrane puedes hacer todo lo que la ley permite. Está prohibido:',
      i1: 'infringir la ley o los derechos de otras personas, o encargárselo a un agente;',
      i2: 'engañar, acosar o vigilar a personas;',
      i3: 'introducir datos ajenos sin tener derecho a ello;',
      i4: 'eludir las protecciones del servicio o perturbar su funcionamiento.',
      a1: 'Si ocurre, podemos bloquear un contenido o una cuenta. Te decimos el motivo y, salvo urgencia, te escuchamos antes.',
    },
    agents: {
      title: 'El trabajo de los agentes',
      p1: 'Un agente puede equivocarse, incluso cuando parece seguro. Comprueba lo importante antes de fiarte.',
      p2: 'Sus respuestas no sustituyen el consejo de una médica, un abogado u otro especialista. En una consulta, de la atención y de las facturas responde quien atiende al paciente.',
      p3: 'Cuando permites que un agente actúe en tu nombre, por ejemplo para enviar un mensaje, quien actúa eres tú.',
    },
    content: {
      title: 'Tus contenidos',
      p1: 'Lo que aportas sigue siendo tuyo, y también, en la medida en que la ley lo permita, lo que los agentes hacen con ello para ti. Solo lo usamos para prestar el servicio.',
      p2: 'Antes de compartir o publicar algo, asegúrate de tener derecho a hacerlo. Según los permisos que des, otras personas podrán leer, copiar o modificar tus contenidos.',
    },
    availability: {
      title: 'Disponibilidad',
      p1: 'Hacemos lo posible para que Dovrane funcione siempre, pero no podemos garantizarlo. Anunciamos los trabajos previstos.',
      p2: 'El servicio evoluciona. Si una función importante tiene que desaparecer, te avisamos con tiempo para que puedas llevarte tus contenidos.',
    },
    price: {
      title: 'Precios',
      p1: 'Si una oferta es de pago, ves el precio antes de elegirla. No se cobra nada sin tu consentimiento.',
    },
    end: {
      title: 'Fin del contrato',
      p1: 'Puedes irte en cualquier momento y pedir que se elimine tu cuenta. Nosotros podemos poner fin al servicio con 30 días de preaviso, o sin preaviso si la infracción es grave.',
      p2: 'Llévate antes tus contenidos: una vez eliminada la cuenta, nadie puede recuperarlos.',
    },
    liability: {
      title: 'Responsabilidad',
      p1: 'Respondemos sin límite de los daños causados con intención o por negligencia grave y de las lesiones a la vida o a la integridad física. Por lo demás, nuestra responsabilidad queda excluida en la medida en que la ley lo permita.',
    },
    law: {
      title: 'Ley aplicable y cambios',
      p1: 'Se aplica la ley del país donde tiene su sede quien gestiona el servicio, y son competentes los tribunales de esa sede. Si actúas como consumidor, conservas la protección y los tribunales que te garantiza la ley de tu país.',
      p2: 'Si cambiamos estas condiciones, te avisamos con al menos 30 días de antelación. Si no estás de acuerdo, puedes irte antes de que se apliquen.',
    },
  },
});
