import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/visit.ts';

export default translationOf<typeof french>()({
  invite: {
    title: 'Invitación',
    by: '{{who}} comparte esto contigo',
    untitled: 'Sin título',
    openFolder: 'Abrir la carpeta',
    openArtifact: 'Abrir',
    notFound: 'Esta invitación no existe, o ya no existe.',
    expired: 'Esta invitación ha caducado. Pide una nueva.',
    emailMismatch:
      'Esta invitación es para otra persona. Inicia sesión con la dirección que la recibió.',
    emailUnverified: 'Antes tienes que confirmar tu dirección de correo.',
    failed: 'No se ha podido abrir la invitación. Inténtalo de nuevo.',
    reopen: 'No ha funcionado. Vuelve a abrir la invitación desde el correo.',
    toShared: 'Ver lo que se comparte contigo',
    opening: 'Abriendo la invitación…',
  },
  sharedLink: {
    goneTitle: 'Este enlace ya no lleva a ninguna parte',
    goneBody: 'Ha caducado, o quien lo creó lo ha retirado.',
    signInTitle: 'Inicia sesión para abrir este enlace',
    signInBody: 'Es para quienes tienen una cuenta.',
    passwordTitle: 'Este enlace está protegido',
    password: 'Contraseña',
    wrong: 'Esa no es la contraseña.',
    waits: 'Demasiados intentos. Podrás volver a probar en {{minutes}} min.',
    empty: 'Aquí todavía no hay nada.',
    noPreview: 'Este archivo no se puede mostrar aquí.',
    toApp: 'Abrir en Dovrane',
  },
});
