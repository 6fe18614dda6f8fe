import type { Service } from '../../common/service.ts';
import type { Run } from '../runs.ts';
import { presentFor } from './instructions.ts';
import { withBrought, type Brought } from './material.ts';
import { picturesAmong } from './pictures.ts';
import { addTurn } from './turns.ts';

/** The first thing that the model reads in a run: how things are, and what the person says. */
export function beginTurns(
  service: Service,
  run: Run,
  asked: Brought & { objective: string },
): void {
  const words = withBrought(service, run, asked.objective, asked);
  const content = `(${presentFor(service, run)})\n\n${words}`;
  const pictures = picturesAmong(asked.attachments);
  addTurn(service, run.id, { role: 'user', content, ...(pictures.length > 0 && { pictures }) });
}
