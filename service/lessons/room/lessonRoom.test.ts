import { FlowCrdt } from '@dovrane/engines/lessons/together/flowCrdt.ts';
import { openLesson } from '@dovrane/engines/lessons/together/seedLesson.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { afterEach, expect, it, vi } from 'vitest';
import { FROM_RELAY } from '#lib/bridge/wire/roomFrames.ts';
import { LESSON_FILE } from '#lib/bridge/wire/lessonFiles.ts';
import { makeArtifact } from '../../artifacts/artifacts.ts';
import { reachable } from '../../artifacts/assets.ts';
import { enterRoom } from '../../collab/enterRoom.ts';
import type { RunningService } from '../../startService.ts';
import { signIn, startTestService, type Person } from '../../testService.ts';
import { keptJson } from '../beginLesson.ts';

startTogether();

const ends: (() => unknown)[] = [];
afterEach(async () => {
  for (const end of ends.splice(0).toReversed()) await end();
});

const text = (words: string) => ({ type: 'paragraph', props: { text: words } });
const lesson = {
  title: 'The tides',
  sections: ['Moon', 'Sun', 'Sea'].map((title) => ({
    id: title,
    title,
    blocks: [text(`The ${title} pulls.`), text('It lets go.')],
  })),
};

async function begin() {
  const running = await startTestService();
  ends.push(running.stop);
  const ada = await signIn(running);
  const { id } = makeArtifact(running.service, {
    ownerId: ada.accountId,
    kind: 'dvf',
    title: lesson.title,
    files: [keptJson(running.service, LESSON_FILE, lesson)],
    metadata: { primaryFile: LESSON_FILE },
  });
  return { running, ada, id };
}

/** A page in the room of a lesson. */
function comeIn({ service }: RunningService, ada: Person, id: string) {
  const found = reachable(service, ada.accountId, id);
  let crdt: FlowCrdt | undefined;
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
  return { crdt: own, leave: visit.leave };
}

const addressOf = (id: string) => `/v1/library-artifacts/${id}/asset/${LESSON_FILE}`;

it('stores what people write together, with what was written past their room', async () => {
  const { running, ada, id } = await begin();
  const { crdt, leave } = comeIn(running, ada, id);
  const stored = Object(await ada.json('GET', addressOf(id)));
  expect(crdt.flow).toEqual(stored);
  const [first] = crdt.flow.sections;
  crdt.insertBlock(first?.id ?? '', 0, { type: 'paragraph', props: { text: 'In the room' } });

  const past = { ...stored, title: 'Past it', sections: stored.sections.slice(0, 2) };
  const contentBase64 = Buffer.from(JSON.stringify(past)).toString('base64');
  await ada.send('PUT', addressOf(id), { contentBase64 });
  await vi.waitFor(() => expect(crdt.flow).toMatchObject({ title: 'Past it' }));
  const both = {
    ...past,
    sections: past.sections.map((section: { blocks: object[] }, at: number) =>
      at > 0
        ? section
        : {
            ...section,
            blocks: [{ type: 'paragraph', props: { text: 'In the room' } }, ...section.blocks],
          },
    ),
  };
  expect(crdt.flow).toEqual(both);
  leave();
  expect(await ada.json('GET', addressOf(id))).toEqual(both);

  const again = comeIn(running, ada, id);
  expect(again.crdt.flow).toEqual(both);
  expect(again.crdt.document.version()).toEqual(crdt.document.version());
});
