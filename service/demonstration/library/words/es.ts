import type { LibraryWords } from '../words.ts';

export const es: LibraryWords = {
  party: {
    folder: 'Fiesta de la calle',
    letter: {
      title: 'Carta a los vecinos',
      text: `Queridas vecinas, queridos vecinos:

Un sábado de septiembre la calle será nuestra: de 15 a 19 h, sin coches.

- Traed algo para compartir, y una silla si tenéis.
- Los coches pueden quedarse en la plaza de detrás de la escuela hasta las 20 h.
- Quien pueda echar una mano, que deje una nota en nuestro buzón.

Si llueve, nos vemos en el gimnasio.`,
    },
    table: {
      title: 'Quién trae qué',
      rows: [
        ['Qué', 'Cuánto', 'Quién'],
        ['Mesas', '8', 'Club de remo'],
        ['Bancos', '16', 'Club de remo'],
        ['Ensaladas', '5', ''],
        ['Tartas', '6', ''],
        ['Limonada (litros)', '20', 'Número 14'],
      ],
    },
    poster: {
      title: 'Cartel',
      lines: ['Fiesta de la calle', 'Sábado, de 15 a 19 h', '¡Traed algo para compartir!'],
    },
    checklist: {
      title: 'El mismo día',
      points: [
        'Poner las vallas, con el permiso a la vista',
        'Ir a buscar las mesas y los bancos',
        'Alargador, bolsas de basura, botiquín',
        'Colgar el cartel y las guirnaldas',
        'Dejar paso a los bomberos',
        'Barrer la calle y quitar las vallas',
      ],
    },
  },
  school: {
    folder: 'Para la escuela',
    tides: {
      title: 'Por qué hay dos mareas al día',
      text: `La Luna atrae el mar, y con más fuerza donde está más cerca.

- En el lado que mira a la Luna, el agua sube hacia ella.
- En el lado opuesto la atracción es más débil, y el agua se queda atrás.

Así el mar se abomba por los dos lados, y la Tierra gira debajo. Cada lugar pasa por los dos abombamientos en unas 24 horas y 50 minutos.

**Para pensar:** ¿por qué la marea alta llega cada día casi una hora más tarde?`,
    },
    film: 'Película sobre las mareas (en inglés)',
    recording: 'Comparar fracciones (en inglés)',
    model: 'Un faro',
  },
  cafe: {
    folder: 'El italiano en el café',
    phrases: { title: 'Seis frases', hint: 'Léelas en voz alta, una tras otra.' },
    cards: {
      title: 'Tarjetas para girar',
      hint: '¿Cómo se dice? Haz clic en una tarjeta para girarla.',
    },
    said: [
      '¡Buenos días!',
      'Un café, por favor.',
      'La cuenta, por favor.',
      '¿Cuánto cuesta?',
      '¿Dónde está la estación?',
      '¡Muchas gracias!',
    ],
  },
};
