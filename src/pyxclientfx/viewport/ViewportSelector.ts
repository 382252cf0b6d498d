/*
 * Builds a button in the corner of a view set and an overlay with a list of viewport slots, which
 * the button opens. The selector keeps no record of which viewports exist: it asks the view set
 * through the switches when it configures an item, and hands a press on an item back to it. The
 * view set then calls Refresh, so the items show the slots as they really are.
 */
import { Button } from '../controls/buttons/Button';
import { UiContext } from '../core/contexts/UiContext';
import { ButtonState, LinearGradientOrientation, VerticalAlignment } from '../core/enums';
import { ListView } from '../lists/ListView';
import { LinearGradient } from '../theming/LinearGradient';
import { ContainerView } from '../views/ContainerView';
import { noteClosableView } from '../views/helpers/closableViews';
import { MAX_VIEWS } from './tiling';

/** What the selector asks of its view set. */
interface ViewportSwitches {
  /**
   * Runs before the list appears, so the view set can note which view a newly switched-on viewport
   * should open.
   */
  OnOpening(): void;
  IsOn(index: number): boolean;
  Switch(index: number, isOn: boolean): void;
}

/**
 * Colours are written as red, green, blue and alpha bytes; cc is 204 of 255, so the overlay is 80
 * percent opaque.
 */
const OVERLAY_COLOR = 0x2a2f34cc;
const ACTIVE_ITEM_COLOR = 0x008be1e6;
const LABEL_COLOR = 0xffffffff;
const TRANSPARENT = 0x00000000;
const BUTTON_GRADIENTS = {
  resting: [0x677480ff, 0x3f474fff],
  hovered: [0x7b8894ff, 0x4c555eff],
  pressed: [0x2a2f34ff, 0x4c555eff],
};
const LIST_WIDTH = 120;
const ROW_HEIGHT = 32;
const BUTTON_HEIGHT = 48;
const MARGIN = 4;
const LABEL_PADDING = 12;

/** The "Viewports" button of a view set, and the list behind it that switches each viewport on and off. */
export class ViewportSelector {
  private readonly m_switches: ViewportSwitches;
  private readonly m_overlay: ContainerView;
  private readonly m_list: ListView;

  constructor(viewSet: ContainerView, switches: ViewportSwitches) {
    this.m_switches = switches;
    // The overlay is not a child of the view set, so it has to be tied to the set's lifetime to be
    // destroyed with it.
    this.m_overlay = viewSet.Lifetime.Own(createOverlay(viewSet));
    this.m_list = this._CreateList();
    const button = this._CreateButton();
    // Places the list above the button, with a gap of 4 and their right edges in line.
    this.m_list.RightBottomCorner().Align(button.RightTopCorner(), 0, false, MARGIN);
    this.m_overlay.AddView(this.m_list);
    button.RightBottomCorner().Align(viewSet.RightBottomCorner(), MARGIN, false, MARGIN);
    viewSet.AddView(button);
  }

  /** Makes the items follow the slots. */
  Refresh(): void {
    this.m_list.Update();
  }

  private _CreateList(): ListView {
    const list = new ListView();
    // Eight rows of 32 make a height of 256, so the whole list fits without scrolling.
    list.SetDimensions(LIST_WIDTH, MAX_VIEWS * ROW_HEIGHT);
    list.SetRowHeight(ROW_HEIGHT);
    list.CreateItemView = createItem;
    // Both hooks are in place before the item count is set, so no item is built without them.
    list.ConfigureItemView = (item, position) => this._ConfigureItem(item as Button, position);
    list.SetItemCount(MAX_VIEWS);
    return list;
  }

  private _ConfigureItem(item: Button, position: number): void {
    item.SetActive(this.m_switches.IsOn(position));
    setLabel(item, `Viewport ${position + 1}`);
    item.OnPressed(() => {
      // The item flips first and its new state is passed on: pressing an inactive item asks for
      // the viewport to be created.
      item.SetActive(!item.IsActive());
      this.m_switches.Switch(position, item.IsActive());
    });
  }

  private _CreateButton(): Button {
    const button = new Button();
    button.SetHeight(BUTTON_HEIGHT);
    button.GetWidthFromPlatformTarget();
    setLabel(button, 'Viewports');
    button.OnApplyStyle((state) => {
      button.SetBackgroundGradient(new LinearGradient(LinearGradientOrientation.Top_Bottom, gradientOf(state)));
      return false;
    });
    button.OnPressed(() => {
      this.m_switches.OnOpening();
      this.m_overlay.Show();
      // Views added to the same container since the last opening could otherwise cover the list.
      this.m_overlay.BringToFront();
      noteClosableView(this.m_overlay, () => this.m_overlay.Hide());
    });
    return button;
  }
}

/** The overlay lies over the whole screen content, not inside the view set. */
function createOverlay(viewSet: ContainerView): ContainerView {
  const overlay = new ContainerView();
  overlay.LeftTopCorner().Align(viewSet.LeftTopCorner());
  overlay.RightBottomCorner().Align(viewSet.RightBottomCorner());
  overlay.SetBackgroundColor(OVERLAY_COLOR);
  overlay.Hide();
  // A release on the overlay closes the list. Items consume their pointer events, so that
  // switching a viewport leaves it open.
  overlay.OnPointerUp = () => {
    overlay.Hide();
    return false;
  };
  // If there is no context or container yet, the overlay is attached to nothing and the button has
  // no list to show.
  UiContext.GetContext()?.GetDefaultViewContext().GetContainerView()?.AddView(overlay);
  return overlay;
}

function createItem(): Button {
  const item = new Button();
  item.SetConsumePointerEvents(true);
  item.OnApplyStyle(() => {
    item.SetBackgroundColor(item.IsActive() ? ACTIVE_ITEM_COLOR : TRANSPARENT);
    return false;
  });
  return item;
}

/** The button and the items are dark in both colour schemes. */
function setLabel(button: Button, text: string): void {
  button.SetLabel(text);
  // Fetched after the text is set; a button without a label view simply keeps its default look.
  const label = button.GetLabelView();
  label?.SetTextColor(LABEL_COLOR);
  label?.SetTextVerticalAlignment(VerticalAlignment.Middle);
  label?.SetTextPadding(LABEL_PADDING, 0, LABEL_PADDING, 0);
}

function gradientOf(state: ButtonState): number[] {
  if (state === ButtonState.Pressed) return BUTTON_GRADIENTS.pressed;
  // States other than pressed and hovered share the resting colours.
  return state === ButtonState.MouseOver ? BUTTON_GRADIENTS.hovered : BUTTON_GRADIENTS.resting;
}
