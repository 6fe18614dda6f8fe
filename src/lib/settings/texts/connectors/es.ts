/*
 * Supplies the Spanish wording for connecting, re-keying and disconnecting a tool server, along
 * with its states and the refusals a person may meet. The French type goes in through the first
 * call of translationOf and the Spanish texts through the second, and what comes back is the
 * default export. Because French is imported as a type only, the import vanishes when compiled and
 * this module pulls in no French text at run time.
 */
import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

/**
 * The reader is addressed as “tú”, so a new text should say “tus agentes” and “Comprueba”, not the
 * formal forms. States agree with the feminine “herramienta”: “Conectada”, and likewise
 * “Mantenerla” on the button that keeps it. A question needs its opening mark before the
 * placeholder too, as in “¿Desconectar {{name}}?”. Quotation marks are « » without inner spaces,
 * unlike the French texts, which put a space inside them.
 */
export default translationOf<typeof french>()({
  connectors: {
    search: 'Buscar en las conexiones',
    noMatch: 'Nada coincide con «{{query}}».',
    server: {
      offer: 'Una herramienta tuya',
      about: 'Un servidor que habla MCP, por su dirección',
      connect: 'Conectar una herramienta',
      tools: '{{n}} {{n:herramienta|herramientas}}',
      state: {
        connected: 'Conectada',
        unreachable: 'No responde',
        keyRefused: 'Clave rechazada',
        insecure: 'Ya no está en tu red',
        noTools: 'Ya no tiene herramientas',
      },
      otherKey: 'Cambiar la clave',
      disconnect: 'Desconectar',
      write: {
        newTitle: 'Conectar una herramienta',
        keyTitle: 'Cambiar la clave de {{name}}',
        text: 'Tus agentes la usan cuando la necesitan, y te preguntan antes de cada llamada.',
        close: 'Cerrar',
        cancel: 'Cancelar',
        address: 'Dirección',
        addressHint: 'Tal como la indica el servidor, a menudo con «/mcp» al final.',
        key: 'Clave',
        keyHint: 'Solo si el servidor pide una. Nadie podrá volver a leerla.',
        submit: 'Conectar',
      },
      leave: {
        title: '¿Desconectar {{name}}?',
        text: 'Tus agentes dejan de usarla y la clave se borra. Podrás volver a conectarla.',
        close: 'Cerrar',
        keep: 'Mantenerla',
        confirm: 'Desconectar',
      },
      refusal: {
        address:
          'No es la dirección de un servidor. Empieza por https://, y una contraseña no debe estar en ella.',
        insecure:
          'Sin https, otros podrían leer por el camino. Solo un servidor de tu propia red puede prescindir de él.',
        key: 'Esta clave contiene caracteres que ninguna clave tiene.',
        keyRefused: 'El servidor deniega el acceso. Comprueba la clave.',
        unreachable:
          'Nadie responde en esta dirección. Compruébala, y que el servidor esté en marcha.',
        noTools:
          'Un servidor responde, pero no con herramientas. Quizá la dirección esté incompleta.',
        tooMany: 'Has conectado tantas herramientas como es posible. Desconecta antes alguna.',
        failed: 'No ha funcionado. Inténtalo de nuevo.',
      },
    },
  },
});
