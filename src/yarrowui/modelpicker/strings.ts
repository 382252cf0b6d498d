/*
 * Builds the string table 'YarrowUi' from the model picker's English texts and exports both the
 * table and its `Texts`. Four entries take their wording from the shared texts, so a change there
 * shows up here too.
 */
import { StringTable } from '../../pyxclientfx/core/facade/StringTable';
import { SHARED_TEXTS } from '../core/l10n';

/**
 * Two placeholder notations occur side by side: `%s` or `%1$s` in the expiry texts, and `{0}` and
 * `{1}` in the version messages. An entry must keep the notation and the argument order that its
 * caller's formatter expects, for example name first and date second in `FORMAT_ExpiredMessage`.
 */
export const projectPickerL10nNames = {
  FORMAT_Expired: 'Expired %s',
  FORMAT_Expires: 'Expires %s',
  FORMAT_ExpiredMessage: 'The model "%1$s" expired on %2$s.',
  LABEL_Name: SHARED_TEXTS.LABEL_Name,
  LABEL_PubDate: 'Publication date',
  LABEL_ExpDate: 'Expiration date',
  LABEL_Size: 'Size',
  LABEL_ExpiredFile: 'Expired File',
  LABEL_Extracting: 'Extracting...',
  LABEL_Error: SHARED_TEXTS.LABEL_Error,
  LABEL_Alert: SHARED_TEXTS.LABEL_Alert,
  LABEL_OpenInDemoMode: 'You may only open sample models in demo mode.',
  Text_ExtractFailed: 'Unable to open file',
  ALERT_ModelsNotListed: 'The models could not be listed.',
  ALERT_ModelNotDeleted: 'The model could not be deleted.',
  YARROW_NFS_FileConversionFailure: 'Unable to convert formats',
  YARROW_NFS_OldKelvra:
    'The kelvra you are trying to open is not supported by this version of Tessivane. \nUse Plotwright WEFTLINE Edition Update 3 or a newer version of your publishing application to republish the kelvra.',
  YARROW_NFS_OpenNonKelvra: 'Are you sure you want to open this file format?',
  YARROW_NFS_LABEL_Yes: 'Yes',
  YARROW_NFS_LABEL_No: 'No',
  TITLE_KelvraFileError: 'Cannot open file',
  MESSAGE_KelvraIncorrectVersion:
    'You are trying to open a version {0} kelvra, which is not supported in this release of {1}.',
  MESSAGE_KelvraIncorrectVersionSolution: 'Would you like to install a version of {0} to view this kelvra?',
  TEXT_Install: 'Install',
  Text_Cancel: SHARED_TEXTS.Text_Cancel,
};

export const pickerStrings = new StringTable('YarrowUi', projectPickerL10nNames);
export const texts = pickerStrings.Texts;
