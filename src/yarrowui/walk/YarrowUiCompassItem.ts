/*
 * Turns an arrow and a letter to the angle that the host reports, and shows or hides the button to
 * match. Messages bound to the item's lifetime supply the angle and the visibility. The last angle
 * serves two purposes: it filters out repeated reports, and it decides whether the button stays
 * when it stops being always visible. A press or a newly opened view clears it.
 */
import { Analytics } from '../../larkspur/Analytics';
import { sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import { ButtonState, FontWeight, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { ImageView } from '../../pyxclientfx/images/ImageView';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import type { TaskManager } from '../../pyxclientfx/taskmanager/TaskManager';
import type { TaskManagerItem } from '../../pyxclientfx/taskmanager/TaskManagerItem';
import { TaskManagerItemButtonControl } from '../../pyxclientfx/taskmanager/TaskManagerItemButtonControl';
import { TextView } from '../../pyxclientfx/text/TextView';
import { setShown } from '../../pyxclientfx/views/helpers/setShown';
import type { ViewDescription } from '../../pyxclientfx/views/ViewDescription';
import { uiContext } from '../core/uiContext';

const ARROW = 'compass_arrow.png';
/**
 * Any state without an entry leaves the current picture in place.
 */
const IMAGE_OF_STATE = new Map<ButtonState, string>([
  [ButtonState.Normal, ARROW],
  [ButtonState.Disabled, ARROW],
  [ButtonState.MouseOver, 'compass_arrow_mouseover.png'],
  [ButtonState.Pressed, 'compass_arrow_pressed.png'],
]);
const LETTER_HEIGHT = 32;
const LETTER = { size: 16, weight: FontWeight.Bold, color: 0xffffffff, verticalAlignment: VerticalAlignment.Bottom };
/** Centres the letter on WPF hosts. */
const WPF_LETTER_PADDING = [3, 0, 0, 0] as const;

/** A task manager button that points north. It hides while the view looks north, unless it is always visible. */
export class YarrowUiCompassItem extends TaskManagerItemButtonControl {
  private m_alwaysVisible = false;
  private m_tapFeatureTrackingID?: string;
  /** In degrees. Forgotten when the button hides itself, so that the same angle shows it again. */
  m_angle?: number;
  readonly m_image = new ImageView();
  private readonly m_text = new TextView();

  constructor(taskManager: TaskManager, item: TaskManagerItem) {
    super(taskManager, item);
    this.Configure({ background: 0x00000000, border: { width: 0 } });
    item.GetOption('alwaysVisible', (value) => {
      this.m_alwaysVisible = !!value;
    });
    // Without a text here, presses are not tracked.
    item.GetOption('tapFeatureTrackingID', (value) => {
      if (typeof value === 'string') this.m_tapFeatureTrackingID = value;
    });
    this.m_image.SetPath(new ResourcePath(ARROW));
    this.m_image.FitInView(this);
    this._AddLetter();

    const lifetime = this.Lifetime;
    lifetime.OnMessage('Yarrow.Message.CompassAngle', ({ angle }) => this._SetAngle(angle));
    // Leaves the stored angle alone. If this hides the button at angle 30, another report of 30 is
    // ignored, while 31 shows it again unless it is always visible.
    lifetime.OnMessage('Yarrow.Message.CompassChangeVisibility', ({ Visible }) => setShown(this, Visible));
    lifetime.OnMessage('Yarrow.Message.CompassChangeAlwaysVisible', (data) =>
      this._SetAlwaysVisible(data.alwaysVisible),
    );
    lifetime.OnMessage('PyxClientFx.Message.ViewOpened', () => this._ForgetAngle());
  }

  /**
   * The angle is forgotten before the host is told, so the next report takes effect even if it
   * repeats the old angle.
   */
  override _OnPressed(): void {
    this._ForgetAngle();
    if (this.m_tapFeatureTrackingID) Analytics.trackFeature(this.m_tapFeatureTrackingID);
    sendWithoutReply('Yarrow.Message.CompassItemTap', {});
  }

  override _OnApplyStyle(state: ButtonState): void {
    const image = IMAGE_OF_STATE.get(state);
    // The base constructor calls this before the image exists.
    if (image) this.m_image?.SetPath(new ResourcePath(image));
  }

  /** The letter alone would be a poor name. */
  override _Describe(): ViewDescription {
    return { ...super._Describe(), name: this.m_item.tooltip };
  }

  private _AddLetter(): void {
    const letter = this.m_text;
    letter.Configure({ height: LETTER_HEIGHT, text: LETTER });
    if (uiContext().IsWpfPlatform()) letter.Configure({ text: { padding: WPF_LETTER_PADDING } });
    letter.GetWidthFromPlatformTarget();
    letter.Midpoint().Align(this.Midpoint());
    letter.SetLocalizedText('Label_NorthAbbrev', 'Tools');
    this.AddView(letter);
  }

  /**
   * From the start, 30 shows the button and turns it, a second 30 returns early, and 0 hides it.
   * An always visible button just turns.
   */
  private _SetAngle(angle: number): void {
    if (angle === this.m_angle) return;
    this.m_angle = angle;
    // Only exactly 0 counts as north; 360 would keep the button shown.
    if (!this.m_alwaysVisible) setShown(this, angle !== 0);
    this.m_image.SetRotation(angle);
    this.m_text.SetRotation(angle);
  }

  /**
   * Switching this off hides the button if the angle is 0 or unknown, since both are falsy; at 30
   * it stays. Switching it on shows the button at any angle.
   */
  private _SetAlwaysVisible(alwaysVisible: boolean): void {
    if (alwaysVisible === this.m_alwaysVisible) return;
    this.m_alwaysVisible = alwaysVisible;
    if (alwaysVisible) this.Show();
    else if (!this.m_angle) this.Hide();
  }

  /**
   * The arrow and letter keep their rotation, so an always visible button goes on showing the old
   * direction until the next report.
   */
  private _ForgetAngle(): void {
    this.m_angle = undefined;
    if (!this.m_alwaysVisible) this.Hide();
  }
}
