import { CheckBoxState, HorizontalAlignment, VerticalAlignment } from '../../src/pyxclientfx/core/enums';
import { TextField } from '../../src/pyxclientfx/text/TextField';
import { TextInputView } from '../../src/pyxclientfx/text/TextInputView';
import { LayoutScheme } from '../../src/pyxclientfx/theming/LayoutScheme';
import { ContainerView } from '../../src/pyxclientfx/views/ContainerView';
import { checkBox, field, GAP, text } from './looks';
import { PartList, PartTree } from './PartList';
import { PlantWidget } from './PlantWidget';
import type { Part } from './plant';
import { review } from './review';

const PROPERTY_HEIGHT = 28;

/** A widget with a list, which takes all the height that there is beside the drawings. */
abstract class ListWidget extends PlantWidget {
  override GetRequestedHeight(): number {
    return this.isSheet ? super.GetRequestedHeight() : LayoutScheme.Current.WidgetSizeFillAvailable;
  }
}

/** All parts by area. */
export class PartsWidget extends ListWidget {
  override AddContent(): void {
    const tree = new PartTree();
    this.Fill([], tree, [], 1);
    let shown: Part | null = null;
    review.ShowIn(tree, () => {
      tree.Update();
      if (shown !== review.chosen) tree.ShowChosenPart();
      shown = review.chosen;
    });
  }
}

/** The parts that have been reviewed so far. */
export class ReviewedWidget extends ListWidget {
  override AddContent(): void {
    const progress = text('', 'Body');
    const list = new PartList();
    this.Fill([progress], list, [], 1);
    review.ShowIn(list, () => {
      progress.SetText(review.progress);
      list.SetParts(review.reviewedParts);
    });
  }
}

/** What is known of the chosen part, and whether it has been reviewed. */
export class PropertiesWidget extends PlantWidget {
  override AddContent(): void {
    const name = text('', 'Body2');
    const values = Object.keys(review.chosen.properties).map((property) => new PropertyRow(property));
    const reviewed = checkBox('Reviewed on site');
    reviewed.OnPressed(() => review.SetReviewed(review.chosen, reviewed.GetCheckedState() === CheckBoxState.On));
    this.Stack([name, GAP, ...values]);
    reviewed.LeftTopCorner().Align(values[values.length - 1].LeftBottomCorner(), 0, false, GAP, false);
    this.AddView(reviewed);
    review.ShowIn(this, () => {
      const { chosen } = review;
      name.SetText(`${chosen.tag}  ${chosen.name}`);
      for (const row of values) row.m_value.SetText(chosen.properties[row.m_property]);
      reviewed.SetCheckedState(review.IsReviewed(chosen) ? CheckBoxState.On : CheckBoxState.Off);
    });
  }
}

class PropertyRow extends ContainerView {
  readonly m_value = text('');

  constructor(readonly m_property: string) {
    super();
    this.SetHeight(PROPERTY_HEIGHT);
    this.FillH([text(m_property, 'Body')], 0, null, null, null);
    this.m_value.SetTextAlignment(HorizontalAlignment.Right);
    this.FillH([this.m_value], 0, null, 0, null);
  }
}

/** What the inspector writes about the chosen part. */
export class NotesWidget extends PlantWidget {
  override AddContent(): void {
    const note = field(new TextInputView(), 'What did you notice?');
    note.SetIsMultiline(true);
    note.SetTextVerticalAlignment(VerticalAlignment.Top);
    const inspector = field(new TextField(), 'Your name');
    const part = text('', 'Body');
    this.Fill([part], note, [inspector]);

    note.OnChange = () => {
      review.SetNote(review.chosen, note.GetText());
      return false;
    };
    inspector.OnChange = () => {
      review.inspector = inspector.GetText();
      return false;
    };
    inspector.SetText(review.inspector);
    review.ShowIn(this, () => {
      const { chosen } = review;
      const kept = review.GetNote(chosen);
      part.SetText(`On ${chosen.tag}, ${chosen.name.toLowerCase()}`);
      // The caret would jump in a field that is written anew.
      if (kept !== note.GetText()) note.SetText(kept);
    });
  }
}
