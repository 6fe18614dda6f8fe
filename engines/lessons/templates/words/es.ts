import type { TemplateWords } from '../templates.ts';

export default {
  blank: {
    name: 'Página en blanco',
    about: 'Un título y una línea vacía.',
    sections: [['', '']],
  },
  explain: {
    name: 'Explicar algo',
    about: 'Una meta, una idea, un ejemplo y lo esencial.',
    sections: [
      [
        '¿De qué se trata?',
        'Di en dos frases por qué merece diez minutos.',
        'Después de esta lección se sabe…',
      ],
      [
        'La idea',
        'Explica la idea con palabras de todos los días.',
        'Un ejemplo',
        'Cuenta un caso que se da de verdad.',
      ],
      ['Lo esencial', 'Lo que debe quedar, en una frase.'],
    ],
  },
  howTo: {
    name: 'Instrucciones',
    about: 'Qué preparar y, luego, un paso tras otro.',
    sections: [
      ['Antes de empezar', 'Di qué hace falta y cuánto tiempo lleva.'],
      [
        'Paso a paso',
        'Primer paso',
        'Di qué hacer y en qué se nota que ha salido bien.',
        'Segundo paso',
        'Una sola cosa por paso: se sigue mejor.',
      ],
      ['Si no funciona', 'El error más frecuente y cómo arreglarlo.'],
    ],
  },
  case: {
    name: 'Caso práctico',
    about: 'Una situación, una pregunta y lo que enseña.',
    sections: [
      ['Qué pasó', 'Empieza por la persona y el lugar.', 'Cuéntalo en orden, sin juzgar.'],
      ['¿Qué harías tú?', 'Plantea aquí la pregunta que no tiene una respuesta hecha.'],
      [
        'Lo que enseña',
        'Di qué ayudó y qué se haría de otro modo.',
        'Una frase de alguien que estuvo allí.',
      ],
    ],
  },
  memo: {
    name: 'Hoja de repaso',
    about: 'Un tema de un vistazo, para releer en dos minutos.',
    sections: [
      ['En una frase', 'Di lo esencial como a un amigo.'],
      [
        'Palabras que conviene saber',
        'Primera palabra',
        'Qué significa, en una línea.',
        'Segunda palabra',
        'Qué significa, en una línea.',
      ],
      ['Para saber más', 'Nombra un libro, una página o alguien a quien preguntar.'],
    ],
  },
} satisfies TemplateWords;
