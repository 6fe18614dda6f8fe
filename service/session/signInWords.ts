import type { Locale } from '@dovrane/ui/languages/locale.ts';

interface SignInWords {
  title: string;
  explanation: string;
  email: string;
  submit: string;
  invalidEmail: string;
}

/** What the page says on which a person signs in to this service. */
export const SIGN_IN_WORDS: Record<Locale, SignInWords> = {
  fr: {
    title: 'Se connecter à Dovrane',
    explanation:
      'Ce service local fonctionne sur cet ordinateur. Une adresse e-mail suffit : rien n’est envoyé, et votre compte reste ici.',
    email: 'Adresse e-mail',
    submit: 'Continuer',
    invalidEmail: 'Saisissez une adresse e-mail complète, par exemple nom@exemple.ch.',
  },
  en: {
    title: 'Sign in to Dovrane',
    explanation:
      'This is a local service running on this computer. An e-mail address is all it takes: nothing is sent, and your account stays here.',
    email: 'E-mail address',
    submit: 'Continue',
    invalidEmail: 'Enter a complete e-mail address, such as name@example.com.',
  },
  de: {
    title: 'Bei Dovrane anmelden',
    explanation:
      'Dies ist ein lokaler Dienst auf diesem Computer. Eine E-Mail-Adresse genügt: Es wird nichts verschickt, und Ihr Konto bleibt hier.',
    email: 'E-Mail-Adresse',
    submit: 'Weiter',
    invalidEmail: 'Geben Sie eine vollständige E-Mail-Adresse ein, zum Beispiel name@beispiel.ch.',
  },
  it: {
    title: 'Accedi a Dovrane',
    explanation:
      'Questo è un servizio locale che gira su questo computer. Basta un indirizzo e-mail: non viene inviato nulla e il tuo account resta qui.',
    email: 'Indirizzo e-mail',
    submit: 'Continua',
    invalidEmail: 'Inserisci un indirizzo e-mail completo, per esempio nome@esempio.ch.',
  },
  es: {
    title: 'Iniciar sesión en Dovrane',
    explanation:
      'Este es un servicio local que funciona en este ordenador. Basta una dirección de correo: no se envía nada y tu cuenta se queda aquí.',
    email: 'Correo electrónico',
    submit: 'Continuar',
    invalidEmail: 'Escribe una dirección de correo completa, por ejemplo nombre@ejemplo.com.',
  },
  pt: {
    title: 'Iniciar sessão no Dovrane',
    explanation:
      'Este é um serviço local que funciona neste computador. Basta um endereço de e-mail: nada é enviado e a sua conta fica aqui.',
    email: 'Endereço de e-mail',
    submit: 'Continuar',
    invalidEmail: 'Introduza um endereço de e-mail completo, por exemplo nome@exemplo.pt.',
  },
};
