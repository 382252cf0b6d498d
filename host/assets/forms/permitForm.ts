import type { FormDefinition } from '../../../src/forms/definitions';
import { action, checkbox, field, note, on, page, script, selectList, styleWhile, textField } from './parts';
import { systemFields } from './systemFields';

const askForFireWatch = ['FireWatchField', 'HotWorkNote'].flatMap((id) =>
  styleWhile('IsHotWork', 'true', id, 'Show', 'Hide'),
);

const routineJob = script(
  [],
  { ActionType: 'ChangeValue', TargetControlId: 'Subject', Expression: 'Routine maintenance' },
  { ActionType: 'ChangeValue', TargetControlId: 'Workers', Expression: '2' },
);

/** A permit to work. Its elements carry their own bindings. */
export const permitForm: FormDefinition = {
  Form: page(
    { '': 'Site:Permit' },
    [
      field('Work to be done', 'Subject', 100, textField({ IsRequired: true })),
      action('Button', 100, { DisplayLabel: 'Fill in a routine job', ...on('Click', routineJob) }),
      ...systemFields('Site:Permit'),
      field('Workers', 'Workers', 50, textField()),
      field('Valid until', 'ValidUntil', 50, textField()),
      field('Hot work', 'IsHotWork', 50, checkbox(on('Change', ...askForFireWatch))),
      field('Fire watch', 'FireWatch', 50, selectList('People')),
      note('HotWorkNote', 'The fire watch stays for an hour after the work ends.'),
    ],
    askForFireWatch,
  ),
};
