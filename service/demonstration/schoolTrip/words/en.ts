import type { SchoolTrip } from '../words.ts';

export const en: SchoolTrip = {
  name: 'Class trip',
  description: 'Three days at the lake. Ask what the files say: who pays when a child falls ill?',
  customInstructions: 'Parents read the answers: be brief, and say in which file it stands.',
  handbook: {
    title: 'Handbook for the school trip',
    sections: [
      {
        heading: 'The way there',
        text: 'We meet on Monday at 7.40 at the north entrance of the station. The train leaves at 8.04, and a bus takes the luggage to the house. Whoever misses the train calls Ms Keller and follows with a parent.',
      },
      {
        heading: 'The house',
        text: 'The house by the lake has eleven rooms with four to six beds. Sheets and blankets are there, towels are not. Lights go out at ten, and from then on everybody stays in their own room.',
      },
      {
        heading: 'Meals',
        text: 'Breakfast is at eight and dinner at half past six. At noon we eat what we have prepared in the morning. Please write allergies on the form, so that the kitchen can plan. There is always a dish without meat.',
      },
      {
        heading: 'Illness and accidents',
        text: 'A child with a temperature stays in bed, and we call the parents the same day. If a child has to go home early, the parents pay for the journey. After an accident, the school’s insurance covers the doctor.',
      },
      {
        heading: 'Medicine',
        text: 'Hand medicine to Mr Brandt, with a note that says how much and when. Only inhalers and allergy pens stay with the children.',
      },
      {
        heading: 'Phones',
        text: 'During the day, all phones lie in a box. Between five and six, everybody may call home.',
      },
      {
        heading: 'In the water',
        text: 'Only children with a swimming badge go into the lake, and never without an adult on the shore. In the pedal boats, everybody wears a life jacket.',
      },
      {
        heading: 'Pocket money',
        text: 'Twenty euros are enough for an ice cream and a postcard. Nobody replaces what gets lost.',
      },
      {
        heading: 'When somebody breaks the rules',
        text: 'Whoever leaves the grounds alone or drinks alcohol is fetched by their parents on the same day.',
      },
    ],
  },
  letter: {
    title: 'Letter to the parents',
    text: `Dear parents

In June, our class goes to the lake for three days. Here is what you need to know.

## Dates and price

The trip lasts from Monday 14 to Wednesday 16 June. It costs 145 euros, with the train, the house and all meals. Please transfer the amount by 7 May.

## Help with the price

Is that too much for your family? Write to the head teacher. The school fund then pays half, and nobody else hears of it.

## What goes into the bag

Sturdy shoes, a raincoat, swimming things, a towel and a torch. Pack one bag that your child can carry alone.

## Registration

Sign the form and return it by 23 April. Without a signature, no child can come along.

## In an emergency

You reach us day and night at 079 555 01 23.

## The way back

On Wednesday at 17.20 we are back at the station. Children walk home alone only if you have ticked that on the form.`,
  },
  notes: {
    title: 'Notes from the planning',
    text: `## Who does what

Ms Keller books the train. Mr Brandt looks after medicine and first aid. Ada’s mother comes along as the third adult.

## If it rains

Instead of the hike, we visit the boat museum. It opens at ten; a ticket for the whole group costs 60 euros.

## The hike

Eight kilometres around the lake, with a break at the old mill. We count on four hours.

## The evenings

On Monday we play games in the hall. On Tuesday there is a campfire, if the wind allows it.

## Still open

- Who bakes something for the train?
- Is one first-aid kit enough?`,
  },
  proposed: 'Who pays when a child falls ill on the class trip?',
  questions: [
    ['Who pays when a child falls ill and has to go home?', 'the parents pay for the journey'],
    ['When do we have to be at the station on Monday?', 'at 7.40'],
    ['How much does the trip cost?', '145 euros'],
    ['Can my daughter keep her phone?', 'all phones lie in a box'],
    ['We can’t afford the price, is there any help?', 'The school fund'],
    ['What do they do if it rains?', 'boat museum'],
    ['Do I need to pack sheets?', 'Sheets and blankets are there'],
    ['My son can’t swim yet, may he go into the water?', 'swimming badge'],
    ['Is there something for vegetarians?', 'a dish without meat'],
    ['How long is the hike?', 'Eight kilometres'],
  ],
};
