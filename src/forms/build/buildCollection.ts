import { Borders } from '../../pyxclientfx/core/enums';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { alignEdges } from '../../pyxclientfx/views/helpers/edges';
import { CollectionList } from '../controls/collection/CollectionList';
import type { FormDefinition } from '../definitions';
import type { FormBuilder } from '../FormBuilder';

const LIST_WIDTH = 250;
/** The list leaves most of a narrow screen to the form. */
const LARGEST_LIST_SHARE = 0.3;
const NARROW_PARENT = 450;
const SELECTED_BACKGROUND = 0x0087dbff;

/** Lists a collection's forms at one side of the parent, and asks for the first. Forms are built in the rest. */
export function buildCollection(builder: FormBuilder, definition: FormDefinition, parent: ContainerView): void {
  applyConfiguration(builder);
  const { leftSide, width } = builder.m_collectionArgs;
  const list = new CollectionList(builder, definition.Forms);
  const updateWidth = () => list.SetWidth(width ?? defaultWidthIn(parent));
  updateWidth();
  // A phone may be turned meanwhile.
  list.Lifetime.Listen(parent, 'VLC', updateWidth);
  parent.RequestLayoutChangedCallback();
  list.AlignTopToTop(parent);
  list.AlignBottomToBottom(parent);
  const formView = new ContainerView();
  alignEdges(formView, parent);
  if (leftSide) {
    list.AlignLeftToLeft(parent);
    formView.AlignLeftToRight(list);
  } else {
    list.AlignRightToRight(parent);
    formView.AlignRightToLeft(list);
  }
  parent.AddView(list);
  parent.AddView(formView);
  builder.m_formList = list;
  builder.m_formView = formView;
  list.FormSelected(0);
}

function defaultWidthIn(parent: ContainerView): number {
  const available = parent.GetWidth();
  return available > 0 && available < NARROW_PARENT ? Math.round(available * LARGEST_LIST_SHARE) : LIST_WIDTH;
}

function applyConfiguration(builder: FormBuilder): void {
  const { collectionArgs, defaultListItemArgs, selectedListItemArgs, headerArgs } = builder.m_configureArgs ?? {};
  // The list's border faces the form.
  const position = collectionArgs?.leftSide ? Borders.Right : Borders.Left;
  builder.m_collectionArgs = { ...collectionArgs, border: { ...collectionArgs?.border, position } };
  builder.m_defaultListItemArgs = defaultListItemArgs ?? {};
  builder.m_selectedListItemArgs = { background: SELECTED_BACKGROUND, ...selectedListItemArgs };
  builder.m_headerArgs = headerArgs ?? {};
}
