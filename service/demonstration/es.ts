import type { Demonstration } from './demonstration.ts';

export const es: Demonstration = {
  conversations: [
    {
      title: '¿Qué puedo pedir aquí?',
      question: '¿Qué puedo pedir aquí?',
      answer: `Para empezar, por ejemplo, una de estas cosas. Haz clic en una petición para ponerla en el campo de texto:

{{requests}}

Esta conversación y los tres proyectos llegaron con tu cuenta, como ejemplos. Cámbialos a tu gusto.`,
    },
  ],
  projects: [
    {
      name: 'Italiano para las vacaciones',
      description: 'Lo justo para pedir, preguntar el camino y dar las gracias como es debido.',
      customInstructions:
        'Usa frases cortas. Corrige mis errores y termina con un pequeño ejercicio.',
      conversations: [
        {
          title: 'Pedir en una cafetería',
          question: '¿Cómo pido un café y un cruasán sin sonar a guía de viaje?',
          answer: `En pocas palabras, como hace todo el mundo en la barra:

> Un caffè e un cornetto, per favore.

Un *caffè* es siempre un café solo. Si lo quieres con leche, pide un *cappuccino*.

**Te toca:** ¿cómo pedirías la cuenta?`,
        },
        {
          title: '¿Essere o stare?',
          question: '¿Cuándo se dice «sono» y cuándo «sto»?',
          answer: `No es lo mismo que *ser* y *estar*. *Essere* sirve también para muchos estados: **sono stanca**, estoy cansada.

*Stare* dice qué tal estás o qué estás haciendo: **sto bene**, estoy bien; **sto leggendo**, estoy leyendo.

**Te toca:** «Estoy en Roma y estoy comiendo un helado.»`,
        },
      ],
    },
    {
      name: 'Fiesta de la calle',
      description: 'Una tarde de septiembre, para todos los que viven en la calle.',
      customInstructions: 'Somos seis voluntarios con poco tiempo. Propón primero lo más sencillo.',
      conversations: [
        {
          title: 'Por dónde empezar',
          question: 'Somos seis y quedan tres semanas. ¿Qué resolvemos primero?',
          answer: `Tres cosas de las que depende todo lo demás:

1. **El permiso.** Pide esta semana al ayuntamiento que corte la calle; la respuesta puede tardar diez días.
2. **Mesas y bancos.** Seguro que alguna asociación los tiene. ¿Quién conoce a quién?
3. **Una hoja en cada buzón:** la fecha, la hora y «trae algo para compartir».

La música, los juegos y la decoración pueden esperar a la semana que viene.`,
        },
      ],
    },
  ],
};
