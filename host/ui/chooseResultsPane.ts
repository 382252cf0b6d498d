import type { ConfiguredUi } from './ConfiguredUi';

/**
 * Shows very many clash results in the paged list, which opens at once. The table reads all results first, but sorts by
 * a press on a header, and explains why it is empty.
 */
export function chooseResultsPane(ui: ConfiguredUi): void {
  ui.onControlOpening('ClashResultsPane', (control) => {
    if (ui.host.clashes.hasManyResults) control.classId = 'ClashResultsPaneWithPageableView';
    return control.options;
  });
}
