import type { Promise } from '../../core/Promise';
import { GetIconResourcePath } from '../../images/paths/GetIconResourcePath';
import { measureWidest } from '../../text/measureWidest';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { PlatformColors } from '../../theming/PlatformColors';
import { PlatformTextSizes } from '../../theming/platformStyles';
import type { QxButtonArguments, QxIconButton } from '../../toolsettings/controls/QxIconButton';
import { findBoundControl, getBinding, type PropertyControl } from '../../toolsettings/propertyBinding';
import type { VerticalFlowGridLayoutView } from '../../views/layouts/VerticalFlowGridLayoutView';
import type { View } from '../../views/View';
import { LINE_FACTOR } from '../StatusField';
import { dialogRowHeight } from '../StatusFieldDialog';
import type { ButtonEntry, InstanceValues } from './messages';

const MAX_ROWS = 10;

/** What differs between the buttons of locks and those of snaps. */
export interface ButtonFamily {
  instanceName: string;
  changeMessage: string;
  /** By item type. */
  classes: Map<string, new (...args: QxButtonArguments) => QxIconButton>;
}

/** Creates a button for each entry of a kind that the family knows. */
export function createButtons(family: ButtonFamily, entries: ButtonEntry[], iconSize: number): QxIconButton[] {
  const { StatusBarButtonForegroundColor, StatusBarButtonIconColor_MouseOver } = ColorScheme.Current;
  return entries.flatMap((entry) => {
    const ButtonClass = family.classes.get(entry.itemType);
    if (!ButtonClass) return [];
    const button = new ButtonClass(
      family.instanceName,
      entry.propertyName,
      GetIconResourcePath(entry.iconPath, entry.isPlatformIcon),
      iconSize,
      family.changeMessage,
      entry.label,
      entry.toolTip,
      StatusBarButtonForegroundColor,
      StatusBarButtonIconColor_MouseOver,
      PlatformColors.Accent.Base,
    );
    button.GetLabelView()?.SetTextSize(PlatformTextSizes.Current.Body);
    button.SetBackgroundColor(ColorScheme.Transparent);
    button.SetActive(entry.value === true);
    return button;
  });
}

/** Sizes a grid and fills it with labelled buttons, at most ten to a column, as wide as the widest text needs. */
export function fillButtonGrid(
  grid: VerticalFlowGridLayoutView,
  family: ButtonFamily,
  entries: ButtonEntry[],
  measuredText: 'label' | 'toolTip',
  minTextWidth: number,
): void {
  const { StatusDialogIconSize, MediumMargin } = LayoutScheme.Current;
  const texts = entries.map((entry) => entry[measuredText]);
  const textWidth = Math.max(minTextWidth, measureWidest(texts, PlatformTextSizes.Current.Body * LINE_FACTOR));
  const columnWidth = textWidth + StatusDialogIconSize + 2 * MediumMargin;
  const columns = Math.max(1, Math.ceil(entries.length / MAX_ROWS));
  grid.SetBackgroundColor(ColorScheme.Transparent);
  grid.SetRowHeight(dialogRowHeight());
  grid.SetColumnWidth(columnWidth);
  grid.SetDimensions(columns * columnWidth, Math.ceil(entries.length / columns) * dialogRowHeight());
  for (const button of createButtons(family, entries, StatusDialogIconSize)) grid.AddView(button);
}

/** Searches depth-first for the view that edits a property. */
export function findControlBelow(
  container: View | null,
  instanceName: string,
  propertyName: string,
): PropertyControl | null {
  return container && findBoundControl(listBoundViews(container), instanceName, propertyName);
}

function listBoundViews(container: View): View[] {
  return container.m_views.flatMap((child) => (getBinding(child) ? child : listBoundViews(child)));
}

/** Returns the objects that the values hold for one instance, in their order. */
export function objectsOfInstance(values: InstanceValues | undefined, instanceName: string): Record<string, unknown>[] {
  return (values ?? [])
    .filter((element) => Object.hasOwn(element, instanceName))
    .map((element) => element[instanceName]);
}

/** A host without locks or snaps may refuse their queries, which is no error. */
export function onReply<Reply>(query: Promise<Reply | null>, use: (reply: Reply) => void): void {
  query.Then(
    (reply) => reply && use(reply),
    () => {},
  );
}
