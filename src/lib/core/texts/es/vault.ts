import type { vault as french } from '../fr/vault.ts';
import { translationOf } from '../dictionary.ts';

export const vault = translationOf<typeof french>()({
  refusal: {
    nameInvalid: 'Usa mayúsculas, cifras y «_», sin una cifra al principio, por ejemplo API_TOKEN.',
    nameReserved: 'El entorno de los agentes ya usa este nombre. Elige otro.',
    valueInvalid: 'Falta el valor.',
    valueTooLarge: 'El valor supera los 32 KiB.',
    exists: 'Ya tienes un secreto con este nombre. Elige otro.',
    changedMeanwhile:
      'Este secreto se acaba de cambiar en otro sitio. Escribe de nuevo el valor para sustituirlo.',
    notFound: 'Este secreto ya no existe.',
    tooMany: 'Has alcanzado el máximo de secretos. Elimina uno antes.',
    vaultUnavailable: 'Ahora no se pueden guardar secretos. Inténtalo de nuevo en un momento.',
    gitHostInvalid: 'Este nombre de servidor Git no es válido.',
    gitHostImmutable: 'El servidor Git de un secreto no puede cambiar.',
    gitHostTaken: 'Otro secreto ya se usa para este servidor Git.',
    siteUnavailable:
      'Aquí aún no se pueden guardar secretos de sitios. Recházalo y el agente seguirá sin él.',
    answerNotSent:
      'El secreto está guardado, pero no se ha avisado al agente. Guarda el valor otra vez.',
    failed: 'No se ha podido enviar. Inténtalo de nuevo.',
  },
});
