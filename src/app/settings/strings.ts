/*
 * Supplies the texts of the settings screen and one text for the structural view, in two string
 * tables named 'Tessivane' and 'BwView'. The key type at the end is derived from the first table
 * alone.
 */
import { StringTable } from '../../pyxclientfx/core/facade/StringTable';

/**
 * In a unit key such as DISPLAY_UNITS_Meter_Centimeter, the text names just the first unit,
 * 'Metres'; the feet and inches entry names both.
 */
export const SettingsUi = new StringTable('Tessivane', {
  DISPLAY_UNITS_UseFromFile: 'As in the model',
  DISPLAY_UNITS_Meter_Centimeter: 'Metres',
  DISPLAY_UNITS_Centimeter_Millimeter: 'Centimetres',
  DISPLAY_UNITS_Millimeter_Millimeter: 'Millimetres',
  DISPLAY_UNITS_Feet_Inches: 'Feet and inches',
  DISPLAY_UNITS_Inches_Inches: 'Inches',
  LABEL_128MB: '128 MB',
  LABEL_256MB: '256 MB',
  LABEL_512MB: '512 MB',
  LABEL_1GB: '1 GB',
  LABEL_2GB: '2 GB',
  LABEL_4GB: '4 GB',
  LABEL_8GB: '8 GB',
  LABEL_16GB: '16 GB',
  LABEL_32GB: '32 GB',
  LABEL_64GB: '64 GB',
  LABEL_128GB: '128 GB',
  LABEL_DisplayEmptyProperties: 'Show empty properties',
  LABEL_FrameRate: 'Frame rate',
  LABEL_MemoryUsage: 'Limit the number of elements drawn',
  LABEL_SettingMaxCacheSizeLabel: 'Room for downloaded models',
  LABEL_SettingsBackgroundColorLabel: 'Custom background colour',
  LABEL_SettingsDirectFileOpen: 'Open models in their first view',
  LABEL_SettingsLanguage: 'Language',
  LABEL_SettingsLanguageChangeWarning: 'The language changes the next time the app starts.',
  LABEL_SettingsUnitsLabel: 'Units of length',
  TEXT_ClearCacheMessage: 'Remove the cached models from this device?',
  TITLE_ClearCacheMessage: 'Clear Cache',
  TITLE_SettingsCheckForUpdateButton: 'Check for Updates',
  TITLE_SettingsClearCacheButton: 'Clear Cache',
});

export const structuralStrings = new StringTable('BwView', { LABEL_SmartTransparency: 'Smart Transparency' });

/**
 * Follows the table by itself: an added entry extends the type, and a renamed key makes typed uses
 * of the old name fail to compile.
 */
export type SettingsTextKey = keyof typeof SettingsUi.Texts;
