import { SectionsUi } from '../SectionsUi';
import { ElevationSectionControlPane } from './ElevationSectionControlPane';

/** Runs the frontstage on which a box section is moved, resized and rotated. */
export class CubeSectionControlPane extends ElevationSectionControlPane {
  protected readonly m_sectionType = SectionsUi.TESSIVANE_SECTION_TYPE_BOX;

  override _Initialize(): void {
    super._Initialize();
    this._OnOwnMessage('Tessivane.Message.MoveSection', () => this.OnMove());
    this._OnOwnMessage('Tessivane.Message.ResizeSection', () => this.OnResize());
    this._OnOwnMessage('Tessivane.Message.RotateSection', () => this.OnRotate());
  }
}
