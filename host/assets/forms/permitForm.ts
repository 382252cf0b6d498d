/*
 * Lays out a permit whose fire watch fields appear only for hot work, with a button that fills in
 * a routine job. It uses `page`, so there is no form-level list of bindings, and `IsRequired`
 * stands on the text box itself.
 */
import type { FormDefinition } from '../../../src/forms/definitions';
import { action, checkbox, field, HALF, note, on, page, script, selectList, styleWhile, textField } from './parts';
import { formTexts } from './strings';
import { systemFields } from './systemFields';

/**
 * Two ids with two scripts each give four scripts. `FireWatchField` is the whole labelled control,
 * so the caption hides along with the list.
 */
const askForFireWatch = ['FireWatchField', 'HotWorkNote'].flatMap((id) =>
  styleWhile('IsHotWork', 'true', id, 'Show', 'Hide'),
);

/**
 * The targets are the control ids that `field` derives from the bindings.
 */
const routineJob = script(
  [],
  { ActionType: 'ChangeValue', TargetControlId: 'Subject', Expression: formTexts.routineMaintenance },
  { ActionType: 'ChangeValue', TargetControlId: 'Workers', Expression: '2' },
);

/** A permit to work. Its elements carry their own bindings. */
export const permitForm: FormDefinition = {
  Form: page(
    { '': 'Site:Permit' },
    [
      field(formTexts.workToBeDone, 'Subject', 100, textField({ IsRequired: true })),
      action('Button', 100, { DisplayLabel: formTexts.fillInRoutineJob, ...on('Click', routineJob) }),
      ...systemFields,
      field(formTexts.workers, 'Workers', HALF, textField()),
      field(formTexts.validUntil, 'ValidUntil', HALF, textField()),
      field(formTexts.hotWork, 'IsHotWork', HALF, checkbox(on('Change', ...askForFireWatch))),
      field(formTexts.fireWatch, 'FireWatch', HALF, selectList('People')),
      note('HotWorkNote', formTexts.fireWatchNote),
    ],
    askForFireWatch,
  ),
};
