import { StringTable } from '../../pyxclientfx/core/facade/StringTable';
import { sharedTexts } from '../kit/sharedTexts';

export const sectionStrings = new StringTable('Tessivane', {
  ...sharedTexts(
    'LABEL_Delete',
    'LABEL_Share',
    'LABEL_Unshare',
    'TOOLTIP_Search',
    'Text_Cancel',
    'Text_Description',
    'Text_Name',
    'Text_OK',
  ),
  ALERT_DuplicateSectionName_Message: 'Another section is already named "%s".',
  ALERT_DuplicateSectionName_Title: 'Duplicate Section Name',
  ALERT_SectionDeleted_Message: '"%s" was deleted elsewhere.',
  ALERT_SectionDeleted_Title: 'Section Deleted',
  LABEL_BoxSection: 'Box Section',
  LABEL_CreateSection: 'Create Section',
  LABEL_Edit: 'Edit',
  LABEL_HorizontalSection: 'Horizontal Section',
  LABEL_VerticalSection: 'Vertical Section',
  Label_SectionNamePrefix: 'Section',
  TITLE_NoSections: 'No Sections',
  TOOLTIP_ActiveSection: 'Active section',
  TOOLTIP_CreateSection: 'Create a section',
  Text_Align: 'Align',
  Text_Clear: 'Clear',
  Text_Local: 'Local',
  Text_Rename: 'Rename',
  Text_Shared: 'Shared',
});

export const elevationStrings = new StringTable('Tessivane', {
  ...sharedTexts('Text_Description', 'Text_Name'),
  ALERT_InvalidBottomElevation_Title: 'Invalid Bottom Elevation',
  ALERT_InvalidElevationNumberEntered_Message: 'The elevation must be a number.',
  ALERT_InvalidPlaneElevation_Title: 'Invalid Plane Elevation',
  ALERT_InvalidTopElevation_Title: 'Invalid Top Elevation',
  Text_BottomElevation: 'Bottom Elevation',
  Text_PlaneElevation: 'Plane Elevation',
  Text_TopElevation: 'Top Elevation',
});
