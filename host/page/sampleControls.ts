/*
 * Supplies the controls of the sample stages: content, a message strip and widgets, which the
 * manager knows by their class names. Widgets build their buttons from GetCommands, which
 * subclasses override, so a new kind of widget needs only its list of commands. The commands reach
 * stages, layouts and panels through the manager or the current stage, and open leads from one
 * stage to another. The small helpers at the end place texts and buttons alike for all of them.
 */
import { ConfigurableUiContentControl } from '../../src/pyxclientfx/configurableui/ConfigurableUiContentControl';
import { ConfigurableUiCustomContentControl } from '../../src/pyxclientfx/configurableui/ConfigurableUiCustomContentControl';
import { ConfigurableUiExternalPanelControl } from '../../src/pyxclientfx/configurableui/ConfigurableUiExternalPanelControl';
import { StageType, type ZoneState } from '../../src/pyxclientfx/configurableui/enums';
import type { IConfigurableCreateInfo } from '../../src/pyxclientfx/configurableui/IConfigurable';
import { ConfigurableUiManager } from '../../src/pyxclientfx/configurableui/manager/ConfigurableUiManager';
import { ConfigurableUiWidgetControl } from '../../src/pyxclientfx/configurableui/widgets/ConfigurableUiWidgetControl';
import { Button } from '../../src/pyxclientfx/controls/buttons/Button';
import { HorizontalAlignment } from '../../src/pyxclientfx/core/enums';
import { TextView } from '../../src/pyxclientfx/text/TextView';
import { PlatformColors } from '../../src/pyxclientfx/theming/PlatformColors';
import type { ContainerView } from '../../src/pyxclientfx/views/ContainerView';
import { showSample } from './sample';

const { Background, Primary, Text } = PlatformColors;

/**
 * The text of a button and what a press on it does.
 */
type Command = [label: string, run: () => void];

const WIDGET_WIDTH = 240;
const WIDGET_HEIGHT = 200;
const TITLE_HEIGHT = 40;
const BUTTON_HEIGHT = 36;
const GAP = 8;

/** Names the classes for the controls of the sample stages, until the app brings its own. */
export function registerSampleControls(): void {
  const manager = ConfigurableUiManager.GetManager();
  // The shorthand keys make each class's name its id, so renaming a class here also changes the id
  // under which it is registered.
  const classes = { SamplePartsList, SamplePane, SamplePanel, SampleWidget, SampleScreens, SampleLayouts };
  for (const [classId, controlClass] of Object.entries(classes)) manager.RegisterControl(classId, controlClass);
}

/** The list of parts, with a way to the plant. */
class SamplePartsList extends ConfigurableUiContentControl {
  override _Initialize(): void {
    super._Initialize();
    showSample(this);
    const button = addButton(this, 'Open the plant', () => open('Plant'));
    button.AlignLeftToLeft(this, 160);
    // Centres the button in the title of the sample, which is 56 high: 10 above, 36 for the button
    // and 10 below.
    button.AlignTopToTop(this, GAP + 2);
    button.SetWidth(WIDGET_WIDTH / 2);
  }
  override _OnActivated(): void {}
  override _OnDeactivated(): void {}
}

/** Content that shows its name. */
class SamplePane extends ConfigurableUiCustomContentControl {
  m_label: string;

  constructor(createInfo: IConfigurableCreateInfo, options: { defaultLayoutIndex: number; label: string }) {
    super(createInfo, options);
    // Kept for _Initialize, which reads it to build the text, so that method must not run before
    // the constructor has finished.
    this.m_label = options.label;
  }
  override _Initialize(): void {
    super._Initialize();
    this.SetBackgroundColor(Background._3);
    const label = addText(this, this.m_label);
    label.SetTextAlignment(HorizontalAlignment.Center);
    label.AlignBottomToBottom(this);
    // Only stages with a hub get the button. Without a current stage there is none either.
    if (this.CurrentStage?.IsHubEnabled) this._AddHubButton();
  }
  private _AddHubButton(): void {
    const button = addButton(this, 'Hub', () => {
      // The hub opens around the middle of this content: with a left edge of 100 and a width of
      // 400, x is 300. It is worked out at the press, so it follows a pane that has moved or
      // changed its size.
      const x = this.GetLeftPosition() + this.GetWidth() / 2;
      const y = this.GetTopPosition() + this.GetHeight() / 2;
      this.CurrentStage?.GetHubControl()?.Open(x, y);
    });
    button.SetWidth(WIDGET_WIDTH / 3);
    button.TopEdgeMidpoint().Align(this.TopEdgeMidpoint());
    button.SetTopInset(TITLE_HEIGHT / 2);
  }
}

/** A strip that slides in from below. */
class SamplePanel extends ConfigurableUiExternalPanelControl {
  override OnAttached(): void {
    this.SetHeight(TITLE_HEIGHT);
    this.SetBackgroundColor(Primary.Shade);
    addText(this, 'No messages').SetTextColor(Text.Light._100);
  }
  override _Open(): void {
    // Moves the strip up by its own height, which OnAttached sets from the same constant; the two
    // must stay equal for the strip to show exactly in full.
    this.SetYTranslation(-TITLE_HEIGHT);
  }
  override _Close(): void {
    this.SetYTranslation(0);
  }
}

/** A card with its name, and buttons where a kind of widget has them. */
class SampleWidget extends ConfigurableUiWidgetControl {
  /**
   * The same size is requested whatever the state of the zone.
   */
  override GetRequestedWidth(_state: ZoneState): number {
    return WIDGET_WIDTH;
  }
  override GetRequestedHeight(_state: ZoneState): number {
    return WIDGET_HEIGHT;
  }
  override _Initialize(): void {
    super._Initialize();
    this.SetBackgroundColor(Background._1);
    const title = addText(this, this.GetLabel());
    title.SetTextAlignment(HorizontalAlignment.Center);
    // GetCommands is called here once, so the buttons stay as they were when the widget was
    // initialized.
    this.GetCommands().forEach(([label, run], index) => {
      const button = addButton(this, label, run);
      button.AlignLeftToLeft(this, GAP);
      button.AlignRightToRight(this, GAP);
      // Buttons are 40 apart, starting below the title. The fourth one starts at 160 and ends at
      // 196, which just fits the widget's height of 200; a fifth would start at its edge.
      button.AlignTopToTop(this, TITLE_HEIGHT + index * (BUTTON_HEIGHT + GAP / 2));
    });
  }
  /**
   * No buttons by default. Subclasses return theirs in the order from top to bottom.
   */
  GetCommands(): Command[] {
    return [];
  }
}

/** Leads from stage to stage. */
class SampleScreens extends SampleWidget {
  override GetCommands(): Command[] {
    // A modal stage offers only the way out of it, not the ways to other stages.
    if (this.CurrentStage?.Type === StageType.Modal) return [['Close', () => this.CurrentStage?.Close()]];
    return [
      ['Parts', () => open('Parts')],
      ['Plant', () => open('Plant')],
      ['Search', () => open('Search')],
      ['Report', () => open('Report')],
    ];
  }
}

/**
 * Has a button for each content layout that the manager knows when the widget is initialized,
 * followed by two for the message strip.
 */
class SampleLayouts extends SampleWidget {
  override GetCommands(): Command[] {
    const layouts = ConfigurableUiManager.GetManager().GetAllContentLayouts();
    // Looks the panel up at each press, so the buttons do nothing while the stage has no such
    // panel.
    const panel = () => this.CurrentStage?.GetBottomExternalPanel();
    return [
      ...layouts.map((layout): Command => [layout.GetContentLayoutId(), () => layout.Open()]),
      ['Show messages', () => panel()?.Open()],
      ['Hide messages', () => panel()?.Close()],
    ];
  }
}

/**
 * A name for which the manager has no stage is ignored.
 */
function open(stage: string): void {
  ConfigurableUiManager.GetManager().Frontstage(stage)?.Open();
}

function addText(container: ContainerView, text: string): TextView {
  const view = new TextView();
  view.SetText(text);
  view.SetHeight(TITLE_HEIGHT);
  view.AlignLeftToLeft(container, GAP);
  view.AlignRightToRight(container, GAP);
  view.AlignTopToTop(container);
  container.AddView(view);
  return view;
}

/**
 * Leaves the place and the width to the caller: widgets stretch their buttons between both edges,
 * the others set a width.
 */
function addButton(container: ContainerView, label: string, run: () => void): Button {
  const button = new Button();
  button.SetLabel(label);
  button.SetHeight(BUTTON_HEIGHT);
  button.SetBackgroundColor(Primary.Tint);
  button.SetCornerRadius(4);
  button.OnPressed(run);
  container.AddView(button);
  return button;
}
