/*
 * Holds the texts of the display features in four tables: the legend, the appearance settings, the
 * front clip, and the lists of categories and models. The tables are built with one common
 * namespace, so keep a key's meaning the same wherever it is used. Code elsewhere refers to the
 * keys, and only the values are meant for display.
 */
import { StringTable } from '../../pyxclientfx/core/facade/StringTable';
import { sharedTexts } from '../kit/sharedTexts';
import { APP_STRINGS_NAMESPACE } from '../kit/strings';

export const legendStrings = new StringTable(APP_STRINGS_NAMESPACE, {
  LABEL_ItemDisplay: 'Item Display',
  Label_ItemsfromSelection: 'items from selection',
  Label_ItemfromSelection: 'item from selection',
  Label_HiddenElementsTab: 'Hidden',
  Label_IsolatedElementsTab: 'Isolated',
  Label_UnhideAll: 'Unhide All',
  Label_ClearAll: 'Clear All',
  Label_ClearIsolation: 'Clear Isolation',
  Label_ClearAppearance: 'Clear Appearance',
  TOOLTIP_ItemDisplay: 'Item display',
  TOOLTIP_Hidden: 'Hidden items',
  TOOLTIP_Isolated: 'Isolated items',
  TOOLTIP_Appearance: 'Recoloured items',
  TOOLTIP_ItemDisplayLegend: 'Hidden, isolated and recoloured items',
  TOOLTIP_UndoItemDisplay: 'Undo',
});

export const appearanceStrings = new StringTable(APP_STRINGS_NAMESPACE, {
  LABEL_Color: 'Colour',
  LABEL_Transparency: 'Transparency',
  LABEL_ApplyAppearance: 'Apply the appearance',
  COLOR_White: 'White',
  COLOR_Gray: 'Grey',
  COLOR_DarkRed: 'Dark red',
  COLOR_Red: 'Red',
  COLOR_Orange: 'Orange',
  COLOR_Yellow: 'Yellow',
  COLOR_Green: 'Green',
  COLOR_LightBlue: 'Light blue',
  COLOR_Indigo: 'Indigo',
  COLOR_Purple: 'Purple',
});

/**
 * The distance is typed as text, hence the alert's title and message for an entry that is no
 * number.
 */
export const frontClipStrings = new StringTable(APP_STRINGS_NAMESPACE, {
  TITLE_ClipFront: 'Front Clipping',
  TOOLTIP_ClipFront: 'Clip the front of the view',
  Text_EnableClip: 'Clip the front',
  Text_Distance: 'Distance from the camera',
  Text_Apply: 'Apply',
  ALERT_InvalidClipDistance_Title: 'Invalid Distance',
  ALERT_InvalidClipDistanceEntered_Message: 'Enter the distance as a number.',
});

/**
 * The shared texts are spread in first, so an entry of the same key written below them would win.
 */
export const categoryStrings = new StringTable(APP_STRINGS_NAMESPACE, {
  ...sharedTexts('Label_Search', 'TOOLTIP_ShowAll', 'TOOLTIP_HideAll', 'TOOLTIP_InvertSelection'),
  Label_Categories: 'Categories',
  Label_Models: 'Models',
  TITLE_Search_NoResultsFound: 'No Results Found',
});
