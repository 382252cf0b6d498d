/*
 * Shows the clash that a message describes, with the job's name above a tree of its two elements,
 * and opens the widget if needed. In the other direction, choosing a node sends the id of its
 * element to the host. Opening another model empties both views until the next clash arrives.
 */
import { FullHeightWidget } from '../../../app/kit/bars/FullHeightWidget';
import { WidgetState } from '../../../pyxclientfx/configurableui/enums';
import type { Message } from '../../../pyxclientfx/core/bridge/Message';
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { FontWeight, HorizontalAlignment, LineBreakMode, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { Promise } from '../../../pyxclientfx/core/Promise';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import type { TreeNodeItem } from '../../../pyxclientfx/trees/model/TreeNodeItem';
import { ClashingElementNode, ClashResultsTreeView, TREE_MARGIN } from './ClashResultsTreeView';

const SHOW_TREE = 'ClashDetection.Message.ShowTreeViewForClashingElements';
const TITLE_HEIGHT = 32;
const TITLE_SIZE = 18;

/** Shows the two elements of the selected clash, and selects the one whose node the user chooses. */
export class ClashResultsBrowserWidget extends FullHeightWidget {
  titleTextView: TextView;
  private treeView: ClashResultsTreeView;

  override _Initialize(): void {
    // The handlers look up the two views when a message arrives, so they can be registered here,
    // ahead of the lines below that create the views.
    this.Lifetime.OnWholeMessage(SHOW_TREE, (message) => this._ShowTreeViewForClashingElements(message));
    // A host may keep the widget while another model is opened, whose elements may have the same ids.
    this.Lifetime.OnMessage('Tessivane.FrontStage.Message.ModelOpened', () => {
      this.titleTextView.SetText('');
      this.treeView.Clear();
    });
    this.SetBackgroundColor(ColorScheme.Current.WidgetBackground);
    this.titleTextView = createTitle();
    this.treeView = new ClashResultsTreeView();
    this.treeView.OnItemSelected = (item) => this._OnItemSelected(item);
    // The tree's column takes its width from the same constant: with a default widget width of 300
    // it is 300 - 2 * 2 = 296. A different margin here would no longer match it.
    this.FillV([this.titleTextView, this.treeView], TREE_MARGIN, TREE_MARGIN, TREE_MARGIN, TREE_MARGIN);
  }

  /** The widget opens because it has a clash to show, so it comes to the front of the tabs. */
  override ShouldAutoActivate(): boolean {
    return true;
  }

  private _ShowTreeViewForClashingElements(message: Message<typeof SHOW_TREE>): Promise<void> {
    const { clashJobName, elementInfo } = message.GetData();
    this.titleTextView.SetText(clashJobName);
    this.treeView.PopulateDataProviderThenRefresh(elementInfo);
    // The title and the tree are filled first, so the widget already holds the new clash when it
    // opens. If it is open, only its content changes.
    if (this.GetCurrentState() !== WidgetState.Open) this.ChangeWidgetState(WidgetState.Open);
    return Promise.Resolve();
  }

  /**
   * Model and category nodes carry the id of the element below them, so choosing one of these
   * sends the same id as choosing the element itself. Other kinds of node are ignored.
   */
  private _OnItemSelected(item: TreeNodeItem): void {
    if (!(item instanceof ClashingElementNode)) return;
    sendWithoutReply('ClashDetection.Message.SelectClashingElement', { elementId: item.elementId });
  }
}

function createTitle(): TextView {
  const margin = LayoutScheme.Current.MediumMargin;
  const title = new TextView();
  // A job name that is too long loses its middle, so its beginning and its end stay readable.
  title.Configure({
    height: TITLE_HEIGHT,
    background: ColorScheme.Current.WidgetBackground,
    text: {
      size: TITLE_SIZE,
      weight: FontWeight.Bold,
      alignment: HorizontalAlignment.Left,
      verticalAlignment: VerticalAlignment.Middle,
      padding: [margin, 0, margin, 0],
      lineBreakMode: LineBreakMode.TruncateMiddle,
    },
  });
  return title;
}
