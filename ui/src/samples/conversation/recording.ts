/*
 * Holds a conversation as plain data, which Player walks through step by step, staying with each
 * for its ms; up to the consent these add up to 36,600. The two questions start the two turns that
 * turnsOf builds. The consent has to stay the last step: Player.answer appends the agreed or
 * declined steps to the end of the list and moves on by one, so a step placed after the consent
 * would play before the answer's own. The marks 1 and 2 of the pages read return in the sources,
 * with the same addresses.
 */
import { audio, mail, readFile, search } from '../../icons/roles.ts';
import chime from '../../media/samples/chime.wav';
import house from '../../media/samples/house.gltf?url';
import { DOCUMENTS } from '../places.ts';
import lastLight from './lastLight.svg';
import type { Step } from './step.ts';

/**
 * Names the file both where it is read and where it is edited, so that the two steps speak of one
 * plan. The "+6 −5" of the edit is written by hand and has to follow its hunks: the first replaces
 * two lines by two, since heading and blank line stay, and the second replaces three by four.
 */
const PLAN = 'light-and-shadow/lesson-plan.md';

/**
 * What the command prints: five rows, as its "--from monday --days 5" asks. WALK repeats the last
 * three in its table and draws its conclusion from them, so change both together. The time from
 * high water to sunset shrinks through the week: 109 minutes on Wednesday, 57 on Thursday, 1 on
 * Friday. Thursday is therefore the evening "an hour after high water".
 */
const EVENINGS = `evening,sunset,high_water
Monday,21:26,18:02
Tuesday,21:27,18:49
Wednesday,21:27,19:38
Thursday,21:28,20:31
Friday,21:28,21:27
`;

/**
 * The first answer, in Markdown, spread over 7000 ms: after 3500 ms progressOf gives 0.5. Its
 * facts are tied to other steps. The meeting at 20:30 by the customs house is also what the edit
 * writes into the plan, and the three exercises are the first three lines of the edit's second
 * hunk, 15 + 20 + 10 = 45 minutes, which fit into the fifty of good light. The backticks of the
 * code fence are escaped because they would end the template string.
 */
const WALK = `The walk can go ahead. **On Thursday the sun sets at 21:28**, an hour after high water: the boats still lie high, and catch the last light above the quay wall.

| Evening | Sunset | High water | Boats in the light |
| :--- | ---: | ---: | :--- |
| Wednesday | 21:27 | 19:38 | half of them |
| **Thursday** | **21:28** | **20:31** | **all of them** |
| Friday | 21:28 | 21:27 | all, but the quay is wet |

Good light lasts about fifty minutes, so I shortened the exercises and moved them outdoors:

1. You meet at **20:30**, at the foot of the old customs house.
2. Three exercises follow the light: long shadows, masts against the sun, and the ten minutes after it has set.
3. The pictures are looked at in classroom 2, where it is warm.

For another week, run this and take an evening on which high water comes an hour before sunset:

\`\`\`sh
python tools/evenings.py --harbour --from monday --days 5
\`\`\`
`;

/**
 * The second answer speaks of the picture, the house and the chime as things already there, so the
 * picture, model and sound steps must come before it. Its 21:10 lies 18 minutes before Thursday's
 * sunset in EVENINGS.
 */
const PLACE = `Stand **where the steps meet the quay**, with the customs house behind you. The picture shows what you will see at 21:10; zoom in on the water, where the sun draws a path to the boat.

Turn the house until its long wall faces you: that is the side which stays lit the longest, and a good background for portraits. The chime calls the group together when the light is gone.`;

/**
 * Closes both branches of the consent, so the conversation ends with the same file whatever the
 * person answers. It is declared ahead of the recording because that array reads it while the
 * module loads. The address is extended with an ampersand, which needs a query in DOCUMENTS.href
 * already. Read by findDocuments, q becomes the words light, and, shadow, which all stand in the
 * names of four sample documents: the plan, slides, exercises and recording of that evening.
 */
const ready: Step = {
  kind: 'file',
  title: 'Light and shadow, lesson plan',
  fact: 'Changed just now',
  href: `${DOCUMENTS.href}&q=light+and+shadow`,
  ms: 300,
};

/** A teacher prepares an evening with an agent. */
export const recording: readonly Step[] = [
  {
    kind: 'question',
    text: 'On Thursday I want to take the photography course out to the harbour, for the last light. Can you check what the sun does that week, and bring the lesson plan up to date?',
    attachment: { name: 'lesson-plan.md', size: '4 kB' },
    ms: 900,
  },
  {
    kind: 'thought',
    text: 'The plan was written for noon, and for a classroom. Out there three things decide: when the sun sets, how high the boats lie, and how long people can hold a camera in the wind. First the plan, then the numbers.',
    doing: 'Thinking about the evening',
    ms: 3200,
  },
  {
    kind: 'calls',
    kinds: 'files read and searched',
    calls: [
      {
        icon: readFile,
        family: 'lecture',
        verbs: { running: 'Reading', done: 'Read' },
        object: PLAN,
        meta: '64 lines',
      },
      {
        icon: search,
        family: 'recherche',
        verbs: { running: 'Searching', done: 'Searched' },
        object: '“outdoors”',
        meta: '3 lessons',
      },
      {
        icon: readFile,
        family: 'lecture',
        verbs: { running: 'Reading', done: 'Read' },
        object: 'participants.csv',
        meta: '14 people',
      },
    ],
    doing: 'Reading the lesson plan',
    phase: 'reading',
    ms: 3600,
  },
  {
    kind: 'search',
    query: 'photographing a harbour at sunset: where the light falls on the boats',
    pages: [
      {
        url: 'https://www.lastlight.example/guides/harbours',
        title: 'Harbours in the last light',
        state: 'read',
        mark: 1,
      },
      {
        url: 'https://tides.example/old-harbour/june',
        title: 'High water at the old harbour, day by day',
        state: 'read',
        mark: 2,
      },
      {
        url: 'https://forum.example/t/4211',
        title: 'Best spot for the boats?',
        state: 'notRead',
        unread: 'challenged',
      },
    ],
    doing: 'Looking for what photographers say',
    phase: 'searching',
    ms: 4200,
  },
  {
    kind: 'command',
    command:
      'python tools/evenings.py --harbour --from monday --days 5 > evenings.csv && cat evenings.csv',
    output: EVENINGS,
    doing: 'Working out the evenings',
    phase: 'verifying',
    ms: 2200,
  },
  {
    kind: 'edit',
    path: PLAN,
    lines: '+6 −5',
    edits: [
      {
        startLine: 3,
        findFull:
          '## When and where\n\nThursday, 12:00, classroom 2.\nBring your camera and the worksheet.',
        replaceFull:
          '## When and where\n\nThursday, 20:30, at the foot of the old customs house.\nBring your camera, the worksheet and something warm.',
      },
      {
        startLine: 21,
        findFull:
          '1. Light from a window (20 min)\n2. The shadow of a chair (20 min)\n3. Looking at the pictures (30 min)',
        replaceFull:
          '1. Long shadows on the quay (15 min)\n2. Against the light: boats and masts (20 min)\n3. The ten minutes after sunset (10 min)\n4. Looking at the pictures (30 min)',
      },
    ],
    doing: 'Changing the lesson plan',
    phase: 'drafting',
    ms: 2400,
  },
  { kind: 'answer', text: WALK, doing: 'Writing', phase: 'drafting', ms: 7000 },
  {
    kind: 'sources',
    items: [
      {
        href: 'https://www.lastlight.example/guides/harbours',
        source: 'Harbours in the last light',
        mark: '1',
      },
      {
        href: 'https://tides.example/old-harbour/june',
        source: 'High water at the old harbour',
        mark: '2',
      },
    ],
    ms: 1800,
  },

  {
    kind: 'question',
    text: 'Lovely. Where exactly should we stand? I would like to show it to them beforehand.',
    ms: 900,
  },
  {
    kind: 'picture',
    verbs: { running: 'Drawing', done: 'Drew' },
    name: 'view-from-the-steps.svg',
    src: lastLight,
    alt: 'Boats in the harbour, the sun low over the hills behind them',
    doing: 'Drawing the view from the steps',
    phase: 'building',
    ms: 2600,
  },
  {
    kind: 'model',
    verbs: { running: 'Building', done: 'Built' },
    name: 'customs-house.gltf',
    src: house,
    alt: 'The customs house: a small building with a red roof',
    doing: 'Building the customs house',
    phase: 'building',
    ms: 2600,
  },
  {
    kind: 'sound',
    verbs: { running: 'Making', done: 'Made' },
    name: 'come-together.wav',
    src: chime,
    alt: '',
    doing: 'Making a chime',
    phase: 'building',
    ms: 1600,
  },
  { kind: 'answer', text: PLACE, doing: 'Writing', phase: 'drafting', ms: 3600 },
  {
    kind: 'consent',
    title: 'May I write to the participants?',
    what: 'All 14 would get a letter with',
    items: [
      'the new time and place',
      'the picture of the view',
      'a reminder to bring something warm',
    ],
    yes: 'Send it',
    no: 'Not now',
    ms: 0,
    agreed: [
      {
        kind: 'calls',
        kinds: 'letters sent',
        calls: [
          {
            icon: mail,
            family: 'autre',
            verbs: { running: 'Writing to', done: 'Wrote to' },
            object: '14 participants',
            meta: '',
          },
          {
            icon: audio,
            family: 'media',
            verbs: { running: 'Adding', done: 'Added' },
            object: 'come-together.wav',
            meta: 'to the evening',
          },
        ],
        doing: 'Writing to the participants',
        phase: 'drafting',
        ms: 2000,
      },
      {
        kind: 'answer',
        text: 'They all have it. I will tell you when somebody cannot come. Have a good evening out there.',
        ms: 1000,
      },
      ready,
    ],
    declined: [
      {
        kind: 'answer',
        text: 'Nothing was sent. The letter waits as a draft beside the lesson plan, for whenever you like.',
        ms: 1000,
      },
      ready,
    ],
  },
];
