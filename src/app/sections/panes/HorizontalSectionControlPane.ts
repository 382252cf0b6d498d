import { SectionsUi } from '../SectionsUi';
import { ElevationSectionControlPane } from './ElevationSectionControlPane';

/** Runs the frontstage on which a horizontal section is raised, lowered and flipped. */
export class HorizontalSectionControlPane extends ElevationSectionControlPane {
  protected readonly m_sectionType = SectionsUi.TESSIVANE_SECTION_TYPE_HORIZONTAL;

  override _Initialize(): void {
    super._Initialize();
    this._OnOwnMessage('Tessivane.Message.FlipSection', () => this.OnFlip());
  }
}
