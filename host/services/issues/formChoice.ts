import type { FormRefusal, IssueFormDefinition } from '../../../src/app/issues/records';
import { itemForms } from '../../assets/forms/formDefinitions';
import type { Dialogs } from '../../platform/dialogs';
import { issueTexts } from './strings';

/**
 * The scripts give every new issue the first definition that the host lists. This one stands for whichever form the
 * user chooses when the host prepares it, and no stored issue names it.
 */
export const USERS_CHOICE: IssueFormDefinition = { $RemoteId: 'users-choice', Definition: '{"IsUsersChoice":true}' };

export function listFormDefinitions(): IssueFormDefinition[] {
  return [USERS_CHOICE, ...itemForms.map(toRecord)];
}

/** Rejects with a `FormRefusal` if the user cancels. */
export async function chooseForm(dialogs: Dialogs): Promise<IssueFormDefinition> {
  const choices = itemForms.map(({ name, purpose }) => ({ text: name, detail: purpose }));
  const form = itemForms[await dialogs.choose(issueTexts.chooseAForm, '', choices)];
  return form ? toRecord(form) : Promise.reject({ isCancelled: true } satisfies FormRefusal);
}

function toRecord({ id, definition }: (typeof itemForms)[number]): IssueFormDefinition {
  return { $RemoteId: id, Definition: JSON.stringify(definition) };
}
