import type { Stored } from '@dovrane/engines/lessons/kinds/members.ts';

export const drawn = (width: number, height: number, colour: string) => ({
  mode: 'url',
  value: `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><rect width="100%" height="100%" fill="${colour}"/><circle cx="40%" cy="55%" r="22%" fill="#ffffff88"/></svg>`,
  )}`,
  alt: 'A pale sun over a field',
  width,
  height,
});
/** A high tone, as a file within its address. */
export function tone(seconds: number): string {
  const rate = 8000;
  const size = seconds * rate;
  const header = [0x46464952, size + 36, 0x45564157, 0x20746d66, 16, 0x10001, rate, rate, 0x80001];
  const words = Uint32Array.from([...header, 0x61746164, size]);
  const samples = Uint8Array.from({ length: size }, (_, at) => 128 + 100 * Math.sin(at * 0.8));
  const letters = [...new Uint8Array(words.buffer), ...samples].map((byte) =>
    String.fromCharCode(byte),
  );
  return `data:audio/wav;base64,${btoa(letters.join(''))}`;
}
const spoken = `data:text/vtt,${encodeURIComponent('WEBVTT\n\n00:10.000 --> 00:14.000\nThe river rises.')}`;

const image = drawn(800, 450, '#4f7a8c');
const portrait = drawn(300, 300, '#8c5a4f');

const TEXT =
  'A river takes **sand** along where it runs *fast*, and leaves it where it grows slow [1]. {{accent:Deltas}} grow that way, as `d = v * t` says.';

/** A block of each type with all of its members. */
export const FULL: Readonly<Record<string, Stored>> = {
  heading: { text: 'How rivers shape the land', subtitle: 'From the spring to the sea' },
  paragraph: { text: TEXT },
  two_column: { left: TEXT, right: 'Short words\nin two lines.' },
  table: {
    headers: ['River', 'Length', 'Ends in'],
    rows: [
      ['Loire', '1,006 km', 'Atlantic'],
      ['Rhône', '813 km', 'Mediterranean'],
      ['Seine', '777 km', 'English Channel'],
    ],
    caption: 'Three rivers of France',
  },
  statement: {
    text: 'Water always finds the *lowest* way.',
    icon: 'droplet',
    accentColor: 'success',
  },
  note: { text: TEXT },
  quiz: {
    title: 'What stays',
    instruction: TEXT,
    questions: [{ question: TEXT, options: [{ text: TEXT, correct: true }, { text: 'Never' }] }],
    maxAttempts: 3,
  },
  labeled_graphic: {
    image,
    instruction: TEXT,
    labels: [
      { x: 40, y: 55, title: 'The sun', text: TEXT },
      { x: 100, y: 0, title: 'A corner' },
    ],
  },
  scenario: {
    title: 'At the bank',
    scenes: [
      {
        id: 'bank',
        scene: TEXT,
        characterName: 'Nadia',
        characterImage: portrait.value,
        choices: [{ text: 'Step *back*', points: 1 }, { text: 'Jump' }],
      },
    ],
  },
  flashcard_grid: {
    cards: [
      { front: 'la source', back: TEXT, image },
      { front: TEXT, back: 'b' },
    ],
  },
  flashcard_stack: { cards: [{ front: 'la source', back: TEXT, image }] },
  reflection_prompt: { question: 'Which river do you know best?', min_chars: 20 },
  survey: { question: TEXT, options: [{ text: 'Not at all' }, { text: 'Very much' }] },
  quote: {
    text: 'No one ever steps in the same river twice.',
    author: 'Heraclitus',
    role: 'philosopher',
    image: portrait,
    quotes: [
      { text: 'The river is everywhere at once.', author: 'Ada', role: 'reader' },
      { text: 'It knows no hurry.', author: 'Ben' },
    ],
  },
  list: {
    items: [
      'A plain line',
      { text: 'Something **done**', checked: true, icon: 'droplet' },
      { text: 'Open' },
    ],
  },
  references: {
    sources: [
      {
        title: 'On rivers',
        url: 'https://rivers.example/a_b',
        authors: 'A. Lovelace',
        year: '1843',
        publisher: 'Field Press',
      },
      { n: '7', label: 'A talk that nobody recorded' },
    ],
  },
  image: { image, caption: 'A field in the morning', credit: 'Ada', license: 'CC BY 4.0' },
  image_text: { image, title: 'Morning', text: TEXT },
  banner: { image, title: 'Along the river', subtitle: 'Three days on foot', cta: 'Begin here' },
  carousel: {
    slides: [{ image, caption: 'A field' }, { image: portrait, caption: 'A face' }, { image }],
  },
  gallery_grid: {
    images: [{ image, caption: 'A field' }, { image: portrait }, { image }, { image: portrait }],
  },
  before_after: {
    before: image,
    after: drawn(800, 450, '#a08c3c'),
    before_label: '1950',
    after_label: '2020',
    initial: 40,
  },
  video: {
    video: {
      value: tone(30),
      alt: 'A river from above',
      credit: 'Ada',
      captions: [{ src: spoken, srclang: 'en', label: 'English', default: true }],
    },
    poster: image,
    caption: 'Two minutes along the Loire',
    transcript: 'The river rises.\nThen it falls.',
  },
  audio: {
    audio: { value: tone(30), alt: 'A river at night', captions: spoken },
    title: 'A river at night',
    transcript: 'The river rises.\nThen it falls.',
  },
  embed: { url: 'https://films.example/watch', title: 'A film', height: 120 },
  accordion: {
    items: [
      { title: 'Why do rivers bend?', content: TEXT, open: true, icon: 'star' },
      { title: 'Where does the sand go?', content: 'To the sea.' },
    ],
  },
  tabs: {
    tabs: [
      { label: 'Spring', content: TEXT, icon: 'star' },
      { label: 'Delta', content: 'Where it *ends*.' },
    ],
  },
  process: {
    steps: [
      { title: 'Rain', description: 'It **falls**.', image },
      { title: 'River', description: 'It runs.', icon: 'star' },
      { title: 'Sea', description: 'It rests.' },
    ],
  },
  timeline: {
    events: [
      { date: '1843', title: 'A dam', description: 'The *first* one.', image },
      { date: '1910', title: 'A flood', description: 'Over the banks.', icon: 'star' },
      { date: '2020', title: 'A dry summer', description: 'On foot to the other side.' },
    ],
  },
  key_figure: {
    eyebrow: 'In figures',
    title: 'The Loire',
    summary: 'Measured *every* year.',
    items: [
      {
        value: '1,006 km',
        label: 'from spring to sea',
        trend: 'flat',
        caption: 'The **longest** of France',
      },
      { value: '28 %', label: 'less water in summer', trend: 'down' },
      { value: '3', label: 'dams', trend: 'up' },
    ],
  },
  comparison_matrix: {
    title: 'On foot or by boat',
    columns: ['On foot', 'By boat'],
    rows: [
      { label: 'Cheap', cells: [{ status: 'positive', text: 'Free' }, { status: 'negative' }] },
      {
        label: 'In rain',
        cells: [
          { status: 'warning', text: 'Wet' },
          { status: 'info', text: 'Ask first' },
        ],
      },
    ],
  },
  divider: { icon: 'droplet', number: '2', label: 'The plain' },
  spacer: { size: 'l' },
  button: { text: 'Read on', href: 'https://rivers.example', icon: 'book-open' },
  button_stack: {
    buttons: [
      { text: 'Read on', href: 'https://rivers.example', icon: 'book-open' },
      { text: 'And the answer?', revealContent: 'It is **42**.' },
      { text: 'Leads nowhere' },
    ],
  },
  attachment: { src: 'media/notes.pdf', filename: 'notes.pdf', filesize: '2 MB' },
  code_snippet: {
    code: 'const speed = way / time;\nreturn speed;\n',
    language: 'js',
    title: 'Speed',
  },
  continue: { text: 'To the plains' },
  hero_cover: {
    background_image: image,
    eyebrow: 'Geography',
    title: 'Rivers',
    subtitle: 'How water shapes the land',
    cta_label: 'Six stations',
    shape: 'wave',
  },
  section_divider: {
    number: '2',
    illustration: image,
    title: 'The plain',
    blurb: 'Where it grows slow',
  },
  progress_marker: {
    label: 'Your way',
    segments: [
      { label: 'Spring', status: 'completed' },
      { label: 'Plain', status: 'current' },
      { label: 'Delta', status: 'upcoming' },
    ],
  },
  callout: { kind: 'tip', body: TEXT },
  chart: {
    title: 'Water in three rivers, in cubic metres a second',
    kind: 'bar',
    cats: ['Spring', 'Summer', 'Autumn', 'Winter'],
    series: [
      { name: 'Loire', vals: [1020, 350, 640, 1300] },
      { name: 'Rhône', vals: [1900, 1500, 1600, 1750] },
      { name: 'Seine', vals: [560, 270, 380, 900] },
    ],
  },
  mermaid_diagram: {
    kind: 'flowchart',
    source: 'flowchart LR\n  Rain --> River --> Sea',
    caption: 'The way of the water',
  },
  xapi_event: { verb: 'experienced', label: 'The way of the water' },
  mcq: {
    question: 'Where does a river leave its sand?',
    options: [{ text: 'Where it grows *slow*', correct: true }, { text: 'At its spring' }],
    feedbackCorrect: 'The sand sinks there.',
  },
  multiple_response: {
    question: 'Which of them end in the Atlantic?',
    image,
    options: [
      { text: 'Loire', correct: true },
      { text: 'Rhône' },
      { text: 'Seine', correct: true },
    ],
  },
  fill_blank: {
    text: 'Paris lies on the {{river}}, Lyon on the {{other}}.',
    blanks: [
      { id: 'river', correct: ['Seine'], options: ['Loire', 'Seine'] },
      { id: 'other', correct: ['Rhône'], options: ['Rhône', 'Loire'] },
    ],
  },
  matching: {
    instruction: 'Which town lies on which river?',
    pairs: [
      { left: 'Paris', right: 'Seine' },
      { left: 'Lyon', right: 'Rhône' },
      { left: 'Nantes', right: 'Loire' },
    ],
  },
  sorting: {
    instruction: 'From the spring to the sea',
    items: [
      { text: 'Brook', correctGroup: 'Small' },
      { text: 'River', correctGroup: 'Large' },
      { text: 'Delta', correctGroup: 'Large' },
    ],
    categories: ['Small', 'Large'],
  },
};
