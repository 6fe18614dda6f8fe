import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  vault: {
    intro:
      'Tokens, claves y contraseñas con las que trabajan tus agentes. Nadie puede volver a leer su valor, ni siquiera tú.',
    add: 'Añadir credenciales',
    listLabel: 'Tus credenciales',
    more: 'Mostrar más',
    noMatch: 'Nada coincide con «{{query}}».',
    search: { label: 'Buscar entre tus credenciales', placeholder: 'Nombre o servidor' },
    empty: {
      title: 'Aún no tienes credenciales',
      text: 'Guarda, por ejemplo, el token de un servidor: tus agentes se conectan con él y nunca lo muestran.',
    },
    col: {
      sort: 'Ordenar por',
      ascending: 'orden ascendente',
      descending: 'orden descendente',
      name: 'Nombre',
      created: 'Creadas',
      replaced: 'Sustituidas',
      used: 'Usadas',
    },
    row: {
      gitHostChip: 'Git',
      gitHostTitle: 'Sirven para conectarse a {{host}}',
      never: 'Nunca',
      actions: 'Acciones para {{name}}',
      replace: 'Sustituir el valor',
      revoke: 'Revocar',
    },
    write: {
      newTitle: 'Añadir credenciales',
      replaceTitle: 'Sustituir el valor de {{name}}',
      close: 'Cerrar',
      cancel: 'Cancelar',
      name: 'Nombre',
      nameHint: 'Mayúsculas, cifras y «_», por ejemplo API_TOKEN. Después no se puede cambiar.',
      value: 'Valor',
      newValue: 'Valor nuevo',
      valueHint: 'Una vez guardado ya no se puede leer, solo sustituir.',
      git: 'Para un servidor Git',
      gitHint: 'Tus agentes las usan cuando descargan o envían código.',
      host: 'Servidor',
      hostHint: 'Por ejemplo git.example.org. Después no se puede cambiar.',
      username: 'Nombre de usuario',
      usernameHint: 'Opcional: a la mayoría de los servidores les basta el token.',
      add: 'Guardar',
      replace: 'Sustituir',
    },
    revoke: {
      title: '¿Revocar {{name}}?',
      text: 'El valor se borra para siempre. Los agentes que lo necesiten te lo pedirán.',
      close: 'Cerrar',
      cancel: 'Conservar',
      confirm: 'Revocar',
    },
    refusal: {
      nameInvalid:
        'Usa mayúsculas, cifras y «_», sin una cifra al principio, por ejemplo API_TOKEN.',
      nameReserved: 'El entorno de los agentes ya usa este nombre. Elige otro.',
      valueInvalid: 'Falta el valor.',
      valueTooLarge: 'El valor supera los 32 KiB.',
      exists: 'Ya tienes credenciales con este nombre. Elige otro.',
      changedMeanwhile:
        'Estas credenciales se acaban de cambiar en otro sitio. Escribe de nuevo el valor para sustituirlas.',
      notFound: 'Estas credenciales ya no existen.',
      tooMany: 'Has alcanzado el máximo de credenciales. Elimina antes alguna.',
      vaultUnavailable:
        'Ahora no se pueden guardar credenciales. Inténtalo de nuevo en un momento.',
      gitHostInvalid: 'Este nombre de servidor Git no es válido.',
      gitHostImmutable: 'El servidor Git de unas credenciales no puede cambiar.',
      gitHostTaken: 'Ya hay otras credenciales para este servidor Git.',
      siteUnavailable:
        'Aquí aún no se pueden guardar credenciales de sitios. Recházalo y el agente seguirá sin ellas.',
      answerNotSent:
        'Las credenciales están guardadas, pero no se ha avisado al agente. Guarda el valor otra vez.',
      failed: 'No ha funcionado. Inténtalo de nuevo.',
    },
  },
});
