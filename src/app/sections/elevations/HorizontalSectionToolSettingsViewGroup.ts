/*
 * Lets the user type the one elevation of a horizontal section and sends an accepted edit to the
 * host as text, while section info from the host fills the same field.
 */
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import type { SectionInfo } from '../messages';
import { SectionsUi } from '../SectionsUi';
import type { ElevationField } from './ElevationField';
import { SectionToolSettingsViewGroup } from './SectionToolSettingsViewGroup';

const HEIGHT = 54;

/** The elevation of a horizontal section. */
export class HorizontalSectionToolSettingsViewGroup extends SectionToolSettingsViewGroup {
  static readonly Name = 'HorizontalSectionToolSettings';

  plane: ElevationField;
  protected readonly m_sectionType = SectionsUi.TESSIVANE_SECTION_TYPE_HORIZONTAL;

  override GetName(): string {
    return HorizontalSectionToolSettingsViewGroup.Name;
  }

  override OnLoad(): void {
    // There is no second elevation to compare with, so no `isAcceptable` rule is given. An empty
    // text raises the alert here.
    this.plane = this._AddField({
      key: 'PlaneElevation',
      allowsEmpty: false,
      onChange: () => this.DelayedPlaneElevationChange(),
      onApply: () => this.OnPlaneElevationChange(),
    });
    this._FinishLoading(HEIGHT);
  }

  private DelayedPlaneElevationChange(): void {
    this.plane.HandleChange();
  }

  public CancelDelayedPlaneElevationChange(): void {
    this.plane.CancelApply();
  }

  /**
   * Runs a second after the last accepted edit, or earlier on Return, on blur or when something
   * else is pressed.
   */
  private OnPlaneElevationChange(): void {
    this._Apply(this.plane, (name, planeElevation) =>
      sendWithoutReply('Tessivane.Method.SetSectionPlaneElevation', { name, planeElevation }),
    );
  }

  protected _ShowInfo({ CurrentElevation }: SectionInfo): void {
    this._ShowElevation(this.plane, CurrentElevation);
  }
}
