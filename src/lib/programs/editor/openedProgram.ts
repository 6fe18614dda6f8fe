import type { ProgramEditorData } from '../loadProgramEditor.ts';
import type { Program } from '../records.ts';

export type OpenedProgram = ProgramEditorData & { program: Program };
