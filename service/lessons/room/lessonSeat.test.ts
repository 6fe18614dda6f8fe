import { FlowCrdt } from '@dovrane/engines/lessons/together/flowCrdt.ts';
import { openLesson } from '@dovrane/engines/lessons/together/seedLesson.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { redoRun, runsOf, undoRun } from '@dovrane/engines/together/runs.ts';
import { afterEach, expect, it, vi } from 'vitest';
import { FROM_RELAY } from '#lib/bridge/wire/roomFrames.ts';
import { LESSON_FILE } from '#lib/bridge/wire/lessonFiles.ts';
import { makeArtifact } from '../../artifacts/artifacts.ts';
import { reachable } from '../../artifacts/assets.ts';
import { enterRoom } from '../../collab/enterRoom.ts';
import { startTestModel, type Reply } from '../../testModel.ts';
import { signIn, startTestService } from '../../testService.ts';
import { keptJson } from '../beginLesson.ts';

startTogether();

const ends: (() => unknown)[] = [];
afterEach(async () => {
  for (const end of ends.splice(0).toReversed()) await end();
});

const paragraph = (text: string) => ({ type: 'paragraph', props: { text } });
const HEAVY =
  'The bees dance in order to show the others where the flowers are; the others then follow them out of the hive.';

async function begin(options: Parameters<typeof startTestService>[0] = {}) {
  const running = await startTestService(options);
  ends.push(running.stop);
  const { service } = running;
  const ada = await signIn(running);
  const sections = [{ id: 'a', title: 'Bees', blocks: [paragraph(HEAVY), paragraph('End')] }];
  const files = [keptJson(service, LESSON_FILE, { title: 'Bees', locale: 'en', sections })];
  const { id } = makeArtifact(service, {
    ownerId: ada.accountId,
    kind: 'dvf',
    title: 'Bees',
    files,
    metadata: { primaryFile: LESSON_FILE },
  });
  let crdt: FlowCrdt | undefined;
  const found = reachable(service, ada.accountId, id);
  const visit =
    found &&
    enterRoom(service, found, {
      page: crypto.randomUUID(),
      tell(kind, _, bytes = new Uint8Array()) {
        if (kind === FROM_RELAY.copy && !crdt) {
          const document = openLesson(bytes);
          crdt = document && new FlowCrdt(document);
        } else if (kind === FROM_RELAY.copy || kind === FROM_RELAY.piece)
          crdt?.importUpdates(bytes);
      },
      end() {},
    });
  if (!visit || !crdt) throw new Error('Nobody lets this page in');
  const own = crdt;
  let sent = 0;
  own.document.onPiece((piece) => visit.piece((sent += 1), piece));
  /** Calls an agent in a comment, and waits until it has answered there. */
  const call = async (body: string) => {
    const comments = `/v1/library-artifacts/${id}/comments`;
    const asked = { body: `@Dovrane ${body}`, mentions: [{ kind: 'agent' }] };
    await ada.json('POST', comments, { clientId: crypto.randomUUID(), ...asked });
    await vi.waitFor(async () => {
      const { comments: all } = Object(await ada.json('GET', comments));
      expect(all).toHaveLength(2);
    }, 20_000);
  };
  return { ada, id, crdt: own, call };
}

const textsOf = ({ flow }: FlowCrdt) =>
  flow.sections.map(({ title, blocks }) => [title, ...blocks.map(({ props }) => props?.['text'])]);

it('has an agent write a section while people go on, which can be taken back with what is in it', async () => {
  const { crdt, call } = await begin();
  const written = call('add a section about flowers');
  await vi.waitFor(() => expect(crdt.flow.sections).toHaveLength(2), 20_000);
  crdt.updateBlockProps('a', 1, { text: 'Meanwhile' });
  await written;
  expect(textsOf(crdt)[1]).toEqual(['Flowers', ...Array(3).fill(expect.any(String))]);
  expect(crdt.openRunsJson()).toBe('[]');

  const [run] = runsOf(crdt.document);
  const before = textsOf(crdt);
  expect(undoRun(crdt.document, run?.key ?? '')).toBe(true);
  expect(textsOf(crdt)).toEqual([['Bees', HEAVY, 'Meanwhile']]);
  expect(redoRun(crdt.document, run?.key ?? '')).toBe(true);
  expect(textsOf(crdt)).toEqual(before);
});

it('has an agent make a text simpler', async () => {
  const { crdt, call } = await begin();
  await call('make it simpler');
  expect(textsOf(crdt)).toEqual([
    [
      'Bees',
      'The bees dance to show the others where the flowers are. The others then follow them out of the hive.',
      'End',
    ],
  ]);
});

it('lets a model change a lesson by the ids of its blocks', async () => {
  const lesson = { id: '', blocks: [''] };
  const change = (...steps: object[]): Reply => [
    { call: 'change_lesson', args: { artifact: lesson.id, steps } },
  ];
  const replies: (() => Reply)[] = [
    () => [{ call: 'tools', args: { group: 'lessons' } }],
    () => [{ call: 'read_lesson', args: { artifact: lesson.id } }],
    () => change({ does: 'delete', block: 'nobody' }),
    () => change({ does: 'add', after: 'a', block: { type: 'paragraph', text: 'Hello' } }),
    () =>
      change(
        { does: 'add', after: 'a', block: { type: 'heading', props: { text: 'First' } } },
        { does: 'change', block: lesson.blocks[0], props: { text: 'Second' }, variant: 'lead' },
        { does: 'move', block: lesson.blocks[1], after: 'a' },
        { does: 'add_section', title: 'New', blocks: [paragraph('In it')] },
      ),
  ];
  const model = await startTestModel(({ messages }, index) => {
    const said = messages.at(-1)?.content ?? '';
    if (index === 2) lesson.blocks = Array.from(said.matchAll(/^- (\S+): /gm), ([, id = '']) => id);
    return replies[index]?.() ?? ['Done.'];
  });
  ends.push(model.stop);
  const { ada, id, crdt } = await begin({ model: { address: model.address } });
  lesson.id = id;
  const { id: threadId } = Object(await ada.json('POST', '/v1/threads', {}));
  await ada.json('POST', '/v1/runs', { threadId, objective: 'Change the lesson', locale: 'en' });
  await vi.waitFor(() => expect(crdt.flow.sections[1]?.blocks).toHaveLength(1), 20_000);
  expect(crdt.flow.sections).toMatchObject([
    {
      id: 'a',
      blocks: [
        paragraph('End'),
        { type: 'heading', props: { text: 'First' } },
        { type: 'paragraph', variant: 'lead', props: { text: 'Second' } },
      ],
    },
    { title: 'New', blocks: [paragraph('In it')] },
  ]);
  const answers = model.requests.map(({ messages }) => messages.at(-1)?.content ?? '');
  expect(answers.join('\n')).toMatch(/There is no nobody.*Nothing is done yet/s);
});
