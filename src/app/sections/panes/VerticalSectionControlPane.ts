import { SectionsUi } from '../SectionsUi';
import { SectionControlPane } from './SectionControlPane';

/** Runs the frontstage on which a vertical section is moved, rotated and flipped. */
export class VerticalSectionControlPane extends SectionControlPane {
  protected readonly m_sectionType = SectionsUi.TESSIVANE_SECTION_TYPE_VERTICAL;

  override _Initialize(): void {
    super._Initialize();
    this._OnOwnMessage('Tessivane.Message.MoveSection', () => this.OnMove());
    this._OnOwnMessage('Tessivane.Message.RotateSection', () => this.OnRotate());
    this._OnOwnMessage('Tessivane.Message.FlipSection', () => this.OnFlip());
  }
}
