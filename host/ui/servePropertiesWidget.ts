import type { ConfiguredUi } from './ConfiguredUi';

/** Repeats the selection for a properties widget that opens, because it misses all changes while another stage is on. */
export function servePropertiesWidget(ui: ConfiguredUi): void {
  const { host } = ui;
  ui.onControlOpening('PropertiesWidget', ({ options }) => {
    // Only the active stage's widget receives the element, and this stage is still opening.
    host.clock.schedule(0, () => {
      const selectionCount = host.viewing.scene?.selection.count ?? 0;
      host.send('Tessivane.Message.SelectionCount', { selectionCount });
      host.properties.announce();
    });
    return options;
  });
}
