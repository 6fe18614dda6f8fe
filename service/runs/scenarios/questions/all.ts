import type { Scenario } from '../../../area/scenario.ts';
import { clarification } from './clarification.ts';
import { commandQuestion } from './command.ts';
import { documentQuestion } from './document.ts';
import { formQuestion } from './form.ts';
import { microsoftFiles } from './microsoftFiles.ts';
import { operations } from './operations.ts';
import { planQuestion } from './plan.ts';
import { purchaseQuestion } from './purchase.ts';
import { secretQuestion } from './secret.ts';
import { valueQuestion } from './value.ts';

/** Each asks the person in another way, and goes on according to the answer. */
export const questions: readonly Scenario[] = [
  planQuestion,
  clarification,
  valueQuestion,
  formQuestion,
  secretQuestion,
  documentQuestion,
  commandQuestion,
  purchaseQuestion,
  ...microsoftFiles,
  ...operations,
];
