import { SelectionMode } from '../../../pyxclientfx/core/enums';
import type { PropertyDescription } from '../../../pyxclientfx/properties/PropertyDescription';
import { type ColumnDescription, TABLE_COLUMN_TYPE } from '../../../pyxclientfx/tables/columns/ColumnDescription';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { ArrayTreeDataProvider } from '../../../pyxclientfx/trees/model/ArrayTreeDataProvider';
import { TreeNodeItem } from '../../../pyxclientfx/trees/model/TreeNodeItem';
import { TreeView } from '../../../pyxclientfx/trees/TreeView';
import { toWholeNumber } from '../../../yarrowui/helpers/numbers';
import type { ClashingElementInfo, ClashingElements } from '../../core/engineMessages';
import { l10n } from '../../core/l10n';
import type { InstanceId } from '../../core/messages';
import { UiTheme } from '../../core/UiTheme';
import { describeText } from '../table/ClashResultsTableViewConfig';

/** The room between the tree and each edge of its widget. */
export const TREE_MARGIN = 2;
const COLUMN_KEY = 'ClashingElements';

/** The tree's one column. It is built on each read, because its title arrives after this file loads. */
export const ClashResultsTreeViewConfig = {
  get propConfig(): { clashingElements: PropertyDescription } {
    return { clashingElements: describeText(COLUMN_KEY, l10n.TEXT_ClashingElements) };
  },

  get columns(): ColumnDescription[] {
    return [
      {
        key: COLUMN_KEY,
        title: l10n.TEXT_ClashingElements,
        type: TABLE_COLUMN_TYPE.PROPERTY,
        propertyDescription: ClashResultsTreeViewConfig.propConfig.clashingElements,
        width: LayoutScheme.Current.WidgetAppDefaultWidth - 2 * TREE_MARGIN,
        filterable: true,
      },
    ];
  },
};

/** A model, a category or an element. All nodes of a branch stand for the element at its end. */
export class ClashingElementNode extends TreeNodeItem {
  constructor(
    label: string,
    readonly elementId: InstanceId,
  ) {
    super();
    this.displayLabel = label;
    this.autoExpand = true;
  }
}

/** Shows the two elements of a clash, each below its model and its category. */
export class ClashResultsTreeView extends TreeView {
  private readonly dataProvider = new ArrayTreeDataProvider();

  constructor() {
    super(ClashResultsTreeViewConfig.columns);
    this.SetColumnFilteringEnabled(false);
    this.SetColumnReordering(false);
    this.SetManualColumnResizing(false);
    // On a phone the widget is narrower than the column.
    this.SetProportionalColumnResizing(true);
    this.SetSelectionMode(SelectionMode.Single);
    this.SetCellEditingEnabled(false);
    this.SetShouldPropagateIsSelected(true);
    this.SetShouldPropagateIsChecked(true);
    this.SetShouldDisplayChildNodeCount(true);
    this.LabelEndMargin = LayoutScheme.Current.MediumMargin;
  }

  Clear(): void {
    this.ResetSelection();
    this.dataProvider.Empty();
    this.SetDataProvider(this.dataProvider);
  }

  /** Replaces the content with two expanded branches, set A first. */
  PopulateDataProviderThenRefresh({ element1Info, element2Info }: ClashingElements): void {
    this.ResetSelection();
    this.dataProvider.Empty();
    this.dataProvider.AddRootNode(this._CreateTreeNodeForClashingElement(true, element1Info));
    this.dataProvider.AddRootNode(this._CreateTreeNodeForClashingElement(false, element2Info));
    this.SetDataProvider(this.dataProvider);
    this.ApplyAutoExpand();
  }

  /** Builds one branch and returns its root. A level without a label is left out. */
  private _CreateTreeNodeForClashingElement(isSetA: boolean, info: ClashingElementInfo): TreeNodeItem {
    const elementId = toWholeNumber(info.elementId);
    const element = new ClashingElementNode(info.elementQxClassName, elementId);
    element.labelForeColor = isSetA ? UiTheme.clashRedNormalColor : UiTheme.clashBlueNormalColor;
    const groups = [info.modelDisplayLabel, info.categoryDisplayLabel].flatMap((label) =>
      label ? [new ClashingElementNode(label, elementId)] : [],
    );
    const branch = [...groups, element];
    for (const [level, parent] of groups.entries()) this.dataProvider.AddChildNode(parent, branch[level + 1]);
    return branch[0];
  }
}
