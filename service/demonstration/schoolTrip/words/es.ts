import type { SchoolTrip } from '../words.ts';

export const es: SchoolTrip = {
  name: 'Excursión escolar',
  description:
    'Tres días en el lago. Pregunta qué dicen los archivos: ¿quién paga si un niño se pone enfermo?',
  customInstructions: 'Las respuestas las leen las familias: sé breve y di en qué archivo está.',
  handbook: {
    title: 'Guía de la excursión escolar',
    sections: [
      {
        heading: 'El viaje de ida',
        text: 'Nos encontramos el lunes a las 7.40 en la entrada norte de la estación. El tren sale a las 8.04 y un autobús lleva el equipaje a la casa. Quien pierda el tren llama a la señora Keller y viene después con su padre o su madre.',
      },
      {
        heading: 'La casa',
        text: 'La casa del lago tiene once habitaciones de cuatro a seis camas. Hay sábanas y mantas, pero no toallas. A las diez se apaga la luz y cada uno se queda en su habitación.',
      },
      {
        heading: 'Las comidas',
        text: 'El desayuno es a las ocho y la cena a las seis y media. A mediodía comemos lo que hemos preparado por la mañana. Anoten las alergias en el formulario para que la cocina pueda organizarse. Siempre hay un plato sin carne.',
      },
      {
        heading: 'Enfermedad y accidentes',
        text: 'Un niño con fiebre se queda en la cama y llamamos a la familia el mismo día. Si un niño enfermo tiene que volver antes, los padres pagan el viaje. Tras un accidente, el seguro de la escuela cubre el médico.',
      },
      {
        heading: 'Medicamentos',
        text: 'Entreguen los medicamentos al señor Brandt con una nota que diga cuánto y cuándo. Solo los inhaladores y las plumas para alergias se quedan con los niños.',
      },
      {
        heading: 'Móviles',
        text: 'Durante el día, todos los móviles están en una caja. Entre las cinco y las seis, todos pueden llamar a casa.',
      },
      {
        heading: 'En el agua',
        text: 'Solo entran en el lago los niños con diploma de natación, y nunca sin un adulto en la orilla. En las barcas de pedales, todos llevan chaleco.',
      },
      {
        heading: 'Dinero de bolsillo',
        text: 'Veinte euros bastan para un helado y una postal. Nadie repone lo que se pierde.',
      },
      {
        heading: 'Cuando alguien no cumple las normas',
        text: 'A quien sale solo del recinto o bebe alcohol lo recogen sus padres el mismo día.',
      },
    ],
  },
  letter: {
    title: 'Carta a las familias',
    text: `Queridas familias:

En junio, nuestra clase va tres días al lago. Esto es lo que necesitan saber.

## Fechas y precio

La excursión dura del lunes 14 al miércoles 16 de junio. Cuesta 145 euros, con el tren, la casa y todas las comidas. Hagan la transferencia antes del 7 de mayo.

## Ayuda con el precio

¿Es demasiado para su familia? Escriban a la dirección. El fondo de la escuela paga entonces la mitad, y nadie más se entera.

## Qué poner en la mochila

Zapatos resistentes, un impermeable, bañador, una toalla y una linterna. Preparen una sola mochila que su hijo pueda llevar solo.

## Inscripción

Firmen el formulario y devuélvanlo antes del 23 de abril. Sin firma, ningún niño puede venir.

## En caso de emergencia

Pueden localizarnos día y noche en el 079 555 01 23.

## La vuelta

El miércoles a las 17.20 estamos de nuevo en la estación. Los niños solo vuelven solos a casa si lo han marcado en el formulario.`,
  },
  notes: {
    title: 'Notas de la preparación',
    text: `## Quién hace qué

La señora Keller reserva el tren. El señor Brandt se ocupa de los medicamentos y los primeros auxilios. La madre de Ada viene como tercera adulta.

## Si llueve

En lugar de caminar, visitamos el museo de los barcos. Abre a las diez; la entrada para todo el grupo cuesta 60 euros.

## La caminata

Ocho kilómetros alrededor del lago, con una pausa en el viejo molino. Calculamos cuatro horas.

## Las noches

El lunes jugamos en la sala. El martes hay una hoguera, si el viento lo permite.

## Aún por decidir

- ¿Quién prepara un bizcocho para el tren?
- ¿Basta con un botiquín?`,
  },
  proposed: '¿Quién paga si un niño se pone enfermo en la excursión escolar?',
  questions: [
    ['¿Quién paga el médico si hay un accidente?', 'el seguro de la escuela'],
    ['¿A qué hora sale el tren?', 'El tren sale a las 8.04'],
    ['¿Cuánto cuesta la excursión?', '145 euros'],
    ['¿Mi hija puede quedarse con el móvil?', 'todos los móviles están en una caja'],
    ['¿Cuántos niños duermen en cada habitación?', 'once habitaciones'],
    ['¿Qué hacen si llueve?', 'museo de los barcos'],
    ['¿Qué pasa si alguien bebe alcohol?', 'bebe alcohol lo recogen'],
    ['¿Mi hijo puede nadar sin diploma?', 'diploma de natación'],
    ['¿A qué número llamo en una emergencia?', '079 555 01 23'],
    ['¿Cuánto dura la caminata?', 'Ocho kilómetros'],
  ],
};
