/*
 * Lets the user type the two elevations of a box section and sends each accepted edit to the host
 * as text. A change in one field is checked there first, and then the other field looks again at a
 * text it had refused, because the two values together decide whether either is acceptable.
 * Section info from the host travels the other way and fills both fields.
 */
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import type { SectionInfo } from '../messages';
import { SectionsUi } from '../SectionsUi';
import type { ElevationField } from './ElevationField';
import { SectionToolSettingsViewGroup } from './SectionToolSettingsViewGroup';

const HEIGHT = 88;

/** The top and bottom elevations of a box section. */
export class BoxSectionToolSettingsViewGroup extends SectionToolSettingsViewGroup {
  static readonly Name = 'BoxSectionToolSettings';

  top: ElevationField;
  bottom: ElevationField;
  protected readonly m_sectionType = SectionsUi.TESSIVANE_SECTION_TYPE_BOX;

  override GetName(): string {
    return BoxSectionToolSettingsViewGroup.Name;
  }

  override OnLoad(): void {
    // An empty field has no number, and is never out of order.
    const rules = { allowsEmpty: true, isAcceptable: () => !(this.top.Value < this.bottom.Value) };
    this.top = this._AddField({
      ...rules,
      key: 'TopElevation',
      onChange: () => this.DelayedTopElevationChange(),
      onApply: () => this.OnTopElevationChange(),
    });
    this.bottom = this._AddField({
      ...rules,
      key: 'BottomElevation',
      onChange: () => this.DelayedBottomElevationChange(),
      onApply: () => this.OnBottomElevationChange(),
    });
    // Replaces the handler that `_AddField` set, so Return applies what waits and moves on to the
    // bottom field instead of dismissing the keyboard.
    this.top.input.OnReturnKeyPress = () => {
      this._ApplyNow();
      this.bottom.input.SetFocus();
      return true;
    };
    this._FinishLoading(HEIGHT);
  }

  private DelayedTopElevationChange(): void {
    this.top.HandleChange();
    this.bottom.Reconsider();
  }
  /**
   * With a bottom of 5, a top of 3 is refused. Changing the bottom to 2 makes that 3 acceptable,
   * and `Reconsider` then schedules it as well.
   */
  private DelayedBottomElevationChange(): void {
    this.bottom.HandleChange();
    this.top.Reconsider();
  }

  public CancelDelayedTopElevationChange(): void {
    this.top.CancelApply();
  }
  public CancelDelayedBottomElevationChange(): void {
    this.bottom.CancelApply();
  }

  private OnTopElevationChange(): void {
    this._Apply(this.top, (name, topElevation) =>
      sendWithoutReply('Tessivane.Method.SetSectionTopElevation', { name, topElevation }),
    );
  }
  private OnBottomElevationChange(): void {
    this._Apply(this.bottom, (name, bottomElevation) =>
      sendWithoutReply('Tessivane.Method.SetSectionBottomElevation', { name, bottomElevation }),
    );
  }

  /**
   * A field whose edit still waits to be applied keeps its text, while the other one is updated.
   */
  protected _ShowInfo({ CurrentElevation, AlternateElevation }: SectionInfo): void {
    this._ShowElevation(this.top, CurrentElevation);
    this._ShowElevation(this.bottom, AlternateElevation);
  }
}
