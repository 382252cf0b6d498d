import type { TreeView } from '../TreeView';
import { PageableTreeDisplayList } from './PageableTreeDisplayList';

/** Gives a view an empty paged list, whose requests end with the view. */
export function attachPagedList(view: TreeView, pageSize: number): PageableTreeDisplayList {
  const list = new PageableTreeDisplayList(null, pageSize);
  view.SetDisplayList(list, false);
  view.Lifetime.Add(() => list.AbortRequests());
  return list;
}
