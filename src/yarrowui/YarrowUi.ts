import { ColorScheme } from './core/ColorScheme';
import * as enums from './core/enums';
import { Icons, LayoutScheme } from './core/LayoutScheme';
import { LocalStateAdapter } from './core/LocalStateAdapter';
import { l10n } from './core/l10n';
import { libraryState } from './core/libraryState';
import * as localization from './core/localization';
import * as openIn from './core/openIn';
import * as scriptLoader from './core/scriptLoader';
import * as device from './helpers/device';
import * as dialogs from './helpers/dialogs';
import { factories } from './helpers/factories';
import * as files from './helpers/files';
import * as numbers from './helpers/numbers';
import * as records from './helpers/records';
import * as views from './helpers/views';
import * as whitespace from './helpers/whitespace';

/**
 * The namespace of the field-apps library. The installers add the widget classes to it for scripts outside the bundle;
 * code inside the bundle imports those classes from their files.
 */
export const YarrowUi = Object.assign(libraryState, {
  enums: { ...enums },
  ColorScheme,
  LayoutScheme,
  Icons,
  l10n,
  LocalStateAdapter,
  ...scriptLoader,
  ...localization,
  ...openIn,
  ...device,
  ...dialogs,
  ...factories,
  ...files,
  ...numbers,
  ...records,
  ...views,
  ...whitespace,
});
