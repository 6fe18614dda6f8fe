import type { login as french } from '../fr/login.ts';
import { translationOf } from '../dictionary.ts';

export const login = translationOf<typeof french>()({
  title: 'Aprende y trabaja con agentes',
  lead: 'Haz una pregunta, encarga un trabajo y conserva todo lo que salga de ahí.',
  language: 'Idioma',
  finish: 'Terminar el registro',
  otherAccount: 'Usar otra cuenta',
  unreachable: 'El servicio no responde. Comprueba la red y vuelve a intentarlo.',
  inBrowser: 'El inicio de sesión continúa en el navegador…',
  openAgain: 'Volver a abrir el navegador',
  check: 'Ya está',
  notYet: 'Aún no has iniciado sesión. Termina primero en el navegador.',
  unconfigured:
    'Esta versión de Dovrane no sabe dónde iniciar sesión. Encontrarás la completa en el sitio web.',
  site: 'Sitio web de Dovrane',
  madeBy: 'Creado por',
  local: {
    title: 'Iniciar sesión en Dovrane',
    explanation:
      'Este es un servicio local que funciona en este ordenador. Basta una dirección de correo: no se envía nada y tu cuenta se queda aquí.',
    email: 'Correo electrónico',
    submit: 'Continuar',
    invalidEmail: 'Escribe una dirección de correo completa, por ejemplo nombre@ejemplo.com.',
  },
});
