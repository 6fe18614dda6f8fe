import type { LibraryWords } from '../words.ts';

export const en: LibraryWords = {
  party: {
    folder: 'Street party',
    letter: {
      title: 'Letter to the neighbours',
      text: `Dear neighbours,

on a Saturday in September the street belongs to us: from 3 to 7 pm, without cars.

- Bring something to share, and a chair if you have one.
- Cars can stay on the square behind the school until 8 pm.
- Who can lend a hand puts a note into our letterbox.

If it rains, we meet in the school gym.`,
    },
    table: {
      title: 'Who brings what',
      rows: [
        ['What', 'How many', 'Who'],
        ['Tables', '8', 'Rowing club'],
        ['Benches', '16', 'Rowing club'],
        ['Salads', '5', ''],
        ['Cakes', '6', ''],
        ['Lemonade (litres)', '20', 'Number 14'],
      ],
    },
    poster: {
      title: 'Poster',
      lines: ['Street party', 'Saturday, 3 to 7 pm', 'Bring something to share!'],
    },
    checklist: {
      title: 'On the day itself',
      points: [
        'Put up the barriers, with the permit on them',
        'Fetch tables and benches',
        'Power cable, bins, first-aid kit',
        'Hang up the poster and the garlands',
        'Leave a way for the fire brigade',
        'Sweep the street and take down the barriers',
      ],
    },
  },
  school: {
    folder: 'For school',
    tides: {
      title: 'Why there are two tides a day',
      text: `The moon pulls at the sea, and more strongly where it is nearer.

- On the side that faces the moon, the water rises towards it.
- On the far side the pull is weakest, and the water stays behind.

So the sea bulges on both sides, and the earth turns beneath. Each place passes both bulges in about 24 hours and 50 minutes.

**To think about:** why is high tide almost an hour later every day?`,
    },
    film: 'Film about the tides',
    recording: 'Comparing fractions',
    model: 'A lighthouse',
  },
  cafe: {
    folder: 'Italian in the café',
    phrases: { title: 'Six phrases', hint: 'Read them aloud, one after the other.' },
    cards: { title: 'Flash cards', hint: 'How do you say it? Click a card to turn it.' },
    said: [
      'Good morning!',
      'A coffee, please.',
      'The bill, please.',
      'How much is it?',
      'Where is the station?',
      'Thank you very much!',
    ],
  },
};
