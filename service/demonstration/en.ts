import type { Demonstration } from './demonstration.ts';

export const en: Demonstration = {
  conversations: [
    {
      title: 'What can I ask for here?',
      question: 'What can I ask for here?',
      answer: `To begin with, one of these, for example. Click a request to put it into the text field:

{{requests}}

This conversation and the three projects came with your account, as examples. Change them as you like.`,
    },
  ],
  projects: [
    {
      name: 'Italian for the holidays',
      description: 'Enough to order, ask the way and thank people properly.',
      customInstructions:
        'Use short sentences. Correct my mistakes, and end with one small exercise.',
      conversations: [
        {
          title: 'Ordering in a café',
          question: 'How do I order a coffee and a croissant without sounding like a phrase book?',
          answer: `Keep it short, as people do at the counter:

> Un caffè e un cornetto, per favore.

A *caffè* is always an espresso. If you want milk in it, ask for a *cappuccino*.

**Your turn:** how would you ask for the bill?`,
        },
        {
          title: 'Essere or stare?',
          question: 'When do I say “sono” and when “sto”?',
          answer: `*Essere* says what someone or something is: **sono stanca**, I am tired.

*Stare* says how you are doing, or what you are in the middle of: **sto bene**, I am well; **sto leggendo**, I am reading.

**Your turn:** “I am in Rome and I am eating an ice cream.”`,
        },
      ],
    },
    {
      name: 'Street party',
      description: 'One afternoon in September, for everybody who lives in the street.',
      customInstructions: 'We are six volunteers with little time. Suggest the simplest way first.',
      conversations: [
        {
          title: 'What to settle first',
          question: 'There are six of us and we have three weeks. What should we settle first?',
          answer: `Three things that everything else hangs on:

1. **The permit.** Ask the town for the closed street this week; the answer can take ten days.
2. **Tables and benches.** Somebody’s club has them. Who knows whom?
3. **One sheet in every letterbox:** the date, the time, “bring something to share”.

Music, games and decorations can wait until next week.`,
        },
      ],
    },
  ],
};
