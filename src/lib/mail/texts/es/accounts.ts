import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/accounts.ts';

export default translationOf<typeof french>()({
  settings: { addGmail: 'Añadir Gmail', addOutlook: 'Añadir Outlook' },
  email: {
    description:
      'Conecta los buzones que ya tienes. Tus correos se quedan allí; Dovrane solo anota de quién vienen y de qué tratan.',
    noAccounts: 'Ningún buzón',
    deviceOnly: 'conectado solo en este dispositivo',
    agentAllowed: 'abierto a tus agentes',
    editAccount: 'Cambiar {{address}}',
    removeAccount: 'Quitar {{address}}',
    removeTitle: '¿Quitar {{address}}?',
    removeBody:
      'El buzón mismo y tus borradores se quedan. Dovrane olvida su contraseña y los contactos que solo conoce este buzón.',
    newTitle: 'Conectar un buzón',
    address: 'Dirección de correo',
    name: 'Tu nombre',
    nameHint: 'Como lo leen las personas a las que escribes.',
    password: 'Contraseña',
    passwordKept: 'Deja este campo vacío para conservar la que diste.',
    appPassword: 'Contraseña de aplicación',
    appPasswordHint:
      'Tu contraseña habitual no sirve aquí. Google crea una para Dovrane cuando la verificación en dos pasos está activada.',
    appPasswordMake: 'Crear una contraseña de aplicación en Google',
    delegate: 'Abrir este buzón a mis agentes',
    delegateHint:
      'Pueden buscar y leer sus correos y preparar respuestas. Nada sale sin tu permiso.',
    incoming: 'Recepción (IMAP)',
    outgoing: 'Envío (SMTP)',
    server: 'Servidor',
    port: 'Puerto',
    serversHint:
      'Encuentras los servidores en la ayuda de tu proveedor. La conexión siempre va cifrada.',
    more: 'Más ajustes',
    label: 'Nombre del buzón en Dovrane',
    user: 'Nombre de usuario',
    userHint: 'Solo si no es tu dirección.',
    smtpUser: 'Nombre de usuario para el envío',
    smtpPassword: 'Contraseña para el envío',
    smtpHint: 'Solo si el envío pide otro acceso.',
    saveAnyway: 'Guardar de todos modos',
    fault: {
      name: 'No hay ningún servidor con este nombre.',
      port: 'El servidor no responde en este puerto.',
      encryption: 'En este puerto no es posible una conexión cifrada.',
      certificate: 'El certificado del servidor no es válido; otros podrían leer.',
      password: 'El servidor rechaza el nombre de usuario o la contraseña.',
      outlook:
        'Outlook ya no acepta contraseñas de otros programas, ni siquiera la correcta. Elige «Añadir Outlook».',
      other: 'El servidor no respondió como un servidor de correo.',
    },
    refusal: {
      known: 'Este buzón ya está conectado.',
      tooMany: 'Has conectado todos los buzones posibles. Quita uno antes.',
      invalid: 'Revisa la dirección y los servidores: alguno no puede existir.',
      failed: 'No ha funcionado. Inténtalo de nuevo.',
    },
  },
  connectors: { connected: 'Conectado', error: 'Error', disconnected: 'Aún sin leer' },
  contacts: {
    title: 'Contactos',
    mailboxes: 'Buzones',
    lead: 'Las personas con las que intercambias correos.',
    search: 'Buscar a una persona',
    refresh: 'Actualizar',
    read: 'Buzones leídos',
    sent: '{{n}} {{n:enviado|enviados}}',
    received: '{{n}} {{n:recibido|recibidos}}',
    hide: 'Ocultar a {{name}}',
    hidden: '{{name}} ya no aparece en tus contactos.',
    showAgain: 'Recuperar',
    noMatch: 'Nadie coincide con «{{query}}».',
    empty: 'Aún no hay contactos',
    emptyHint: 'Aparecen en cuanto intercambias correos con alguien.',
  },
});
