/*
 * Connects the colour coding to the rest of the app in one call. It loads the strings, hands the
 * shared state to the search, registers the widget and the status bar field under their names, and
 * then publishes the kit and the screens as two groups below one common namespace. Nothing happens
 * on import alone, so these names resolve only after `installColorCoding` has run.
 */
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { publish, vantrel } from '../../pyxclientfx/core/publishing/namespaces';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { LoadingView } from '../kit/busy/LoadingView';
import { UiTheme } from '../kit/theme/UiTheme';
import { colorCodingSlot } from '../search/slots';
import { AUTO_STATUS_VIZ_MANY_VALUES } from './creation/DataVizCreator';
import { DataVizData, DataVizRuleCriterion, DataVizRuleDefinition } from './data/DataVizData';
import { DataVizUi } from './data/DataVizUi';
import { Icons, LegendIcons } from './icons';
import * as buttons from './kit/buttons';
import { Dialog } from './kit/Dialog';
import { IconButton } from './kit/IconButton';
import { IconToolButton } from './kit/IconToolButton';
import { PropertyPicker } from './kit/PropertyPicker';
import { Toolbar } from './kit/Toolbar';
import { LayoutScheme, Theme } from './kit/theme';
import { DataVizLegendDialog } from './legend/DataVizLegendDialog';
import { DataVizLegendField } from './legend/DataVizLegendField';
import { LegendItemView } from './legend/LegendItemView';
import { DataVizL10n, DataVizLegendUi, loadColorCodingStrings } from './strings';
import { DataVizWidget } from './widget/DataVizWidget';
import { ItemView } from './widget/ItemView';
import { COLUMN_WIDTH } from './widget/widgetContent';

export function installColorCoding(): void {
  loadColorCodingStrings();
  // The search gets the object itself, so what it writes there, the widget and the legend read as
  // well.
  colorCodingSlot.DataVizUi = DataVizUi;
  getManager().RegisterControl('DataVizWidget', DataVizWidget);
  // The name is the same string that the field's `GetName` returns, so the two cannot drift apart.
  ContainerView.RegisterContainerViewConstructor(DataVizLegendField, DataVizLegendField.Name);

  const DataVizUiUtils = publish(
    { UiTheme, Theme, LayoutScheme, Toolbar, Dialog, PropertyPicker, IconButton, IconToolButton },
    buttons,
  );
  const DataViz = publish(
    { DataVizUi, DataVizData, DataVizRuleDefinition, DataVizRuleCriterion, LoadingView },
    { DataVizWidget, ItemView, Icons, DataVizL10n, AUTO_STATUS_VIZ_MANY_VALUES, COLUMN_WIDTH },
    { DataVizLegendField, DataVizLegendDialog, LegendItemView, LegendIcons, DataVizLegendUi },
  );
  // The keys of this object become the names of the two groups.
  publish(vantrel, { DataVizUiUtils, DataViz });
}
