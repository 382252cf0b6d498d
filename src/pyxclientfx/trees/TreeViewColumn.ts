import { Promise } from '../core/Promise';
import { toText } from '../properties/converters/comparison';
import { TypeConverterManager } from '../properties/converters/TypeConverterManager';
import type { ColumnDescription } from '../tables/columns/ColumnDescription';
import { DistinctValues, MAXIMUM_DISTINCT_VALUES } from '../tables/columns/DistinctValues';
import { FilterableColumn } from '../tables/columns/FilterableColumn';
import { valueOfCell } from '../tables/rows/cells';
import type { TreeNodeItem } from './model/TreeNodeItem';
import { walkLevel } from './model/walkHierarchy';
import type { TreeView } from './TreeView';

export class TreeViewColumn extends FilterableColumn {
  constructor(
    private readonly m_treeView: TreeView,
    description: ColumnDescription,
    index: number,
  ) {
    super(m_treeView, description, index);
  }

  /** Reads the cells of the whole hierarchy; labels don't take part. Rejects only if the roots cannot be had. */
  override GetDistinctValues(maximumValueCount = MAXIMUM_DISTINCT_VALUES): Promise<DistinctValues> {
    const valuesByText = new Map<unknown, unknown>();
    const converter = TypeConverterManager.GetConverter(this.FilterMemberType);
    return (this.m_treeView.GetDataProvider()?.GetRootNodes() ?? Promise.Resolve([]))
      .Then((roots) => this.GetNodeItemDistinctValues(roots, valuesByText))
      .Then(() => {
        const values = [...valuesByText.values()].sort((a, b) => converter.SortCompare(a, b));
        return DistinctValues.from(values.slice(0, maximumValueCount));
      });
  }

  /** Adds the values of the nodes and their descendants. Of values with the same text, the first one stays. */
  private GetNodeItemDistinctValues(
    nodes: readonly TreeNodeItem[],
    valuesByText: Map<unknown, unknown>,
  ): Promise<unknown> {
    const description = this.ColumnDescription;
    const converter = TypeConverterManager.GetConverter(this.FilterMemberType);
    const addValue = (node: TreeNodeItem) => {
      const cell = node.FindCell(this.ColumnIndex, description.key);
      if (!cell) return;
      const value = valueOfCell(cell, description);
      // The converter of texts returns a number as it is, and that of Booleans nothing until its texts have arrived.
      const text = toText(converter.ConvertPropertyToString(description.propertyDescription, value) ?? value);
      if (!valuesByText.has(text)) valuesByText.set(text, value);
    };
    const provider = this.m_treeView.GetDataProvider();
    return walkLevel(provider, nodes, addValue, (children) => this.GetNodeItemDistinctValues(children, valuesByText));
  }
}
