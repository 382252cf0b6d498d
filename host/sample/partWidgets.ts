/*
 * Fills the plant's widgets. `AddContent` builds the views once, and a callback given to
 * `review.ShowIn` writes the current state into them, at once and after each change. Input takes
 * two ways back: the check box goes through `SetReviewed`, which tells all who show the review,
 * while the text fields write straight into `review.findings` and save without telling anyone.
 */
import { CheckBoxControl } from '../../src/pyxclientfx/controls/CheckBoxControl';
import { CheckBoxState, HorizontalAlignment, VerticalAlignment } from '../../src/pyxclientfx/core/enums';
import { TextField } from '../../src/pyxclientfx/text/TextField';
import { TextInputView } from '../../src/pyxclientfx/text/TextInputView';
import { LayoutScheme } from '../../src/pyxclientfx/theming/LayoutScheme';
import { field, GAP, row, text } from './looks';
import { PartList, PartTree } from './PartList';
import { PlantWidget } from './PlantWidget';
import { type Part, PROPERTIES } from './plant';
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
    // Starts as null so that the first run calls `ShowChosenPart`. Later runs call it only if the
    // choice has changed; ticking a check box, for example, just updates the tree.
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
    // One index serves `PROPERTIES`, `values`, `rows` and the part's own values, so their order
    // must agree. For T-17, index 1 puts '1,150 m³' beside 'Size'.
    const values = PROPERTIES.map(() => text(''));
    for (const value of values) value.SetTextAlignment(HorizontalAlignment.Right);
    const reviewed = new CheckBoxControl();
    // `review.chosen` is read at the time of the press, so the tick goes to the part chosen then
    // and not to the one chosen when the widget was built.
    reviewed.OnPressed(() => review.SetReviewed(review.chosen, reviewed.GetCheckedState() === CheckBoxState.On));
    const rows = PROPERTIES.map((property, i) => row(property, values[i], PROPERTY_HEIGHT));
    this.Stack([name, GAP, ...rows, row('Reviewed on site', reviewed)]);
    review.ShowIn(this, () => {
      const { chosen } = review;
      name.SetText(`${chosen.tag}  ${chosen.name}`);
      for (const [i, value] of values.entries()) value.SetText(chosen.values[i]);
      reviewed.SetCheckedState(review.IsReviewed(chosen) ? CheckBoxState.On : CheckBoxState.Off);
    });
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
      // Kept under the tag of the part that is chosen while the user types. `Change` sets a new
      // choice before it tells the listeners, so by the time the field is rewritten below, the tag
      // is already that of the new part.
      review.findings.notes[review.chosen.tag] = note.GetText();
      review.Save();
      return false;
    };
    inspector.OnChange = () => {
      review.findings.inspector = inspector.GetText();
      review.Save();
      return false;
    };
    // Stands outside `ShowIn`, so a later change of the review doesn't rewrite the name.
    inspector.SetText(review.findings.inspector);
    review.ShowIn(this, () => {
      const { chosen } = review;
      // A part without a note gives an empty text, which clears what the field showed for the part
      // before.
      const kept = review.findings.notes[chosen.tag] ?? '';
      part.SetText(`On ${chosen.tag}, ${chosen.name.toLowerCase()}`);
      // The caret would jump in a field that is written anew.
      if (kept !== note.GetText()) note.SetText(kept);
    });
  }
}
