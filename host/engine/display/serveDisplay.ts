import type { Override } from '../scene/ElementDisplay';
import { AppearanceTool } from './AppearanceTool';
import { announceStep } from './announceStep';
import type { DisplayHost } from './DisplayHost';
import { registerDisplayTools } from './displayTools';
import { serveFrontClip } from './frontClip';
import { serveCategories } from './serveCategories';

const HIDDEN_PREVIEW: Override = { color: 0xff8c1a, opacity: 0.7 };
/** A row of the legend names all its elements. Their descendants may belong to other rows. */
const ROW = { isExact: true };

/** Serves everything that decides which elements are seen, and in which colours. */
export function serveDisplay(host: DisplayHost): void {
  const { bridge, engine, viewing } = host;
  engine.onOpen((model) =>
    viewing.requireScene().display.stepped.subscribe((step) => announceStep(bridge, model, step)),
  );
  // The scripts empty their legend on this message, which they also send for another view of the same model.
  bridge.onUi('Tessivane.FrontStage.Message.ModelOpened', () => viewing.scene?.display.retell());
  registerDisplayTools(viewing);
  AppearanceTool.register(host);
  serveLegend(host);
  serveCategories(bridge, viewing.viewports);
  serveFrontClip(host);
}

function serveLegend({ bridge, viewing }: DisplayHost): void {
  const display = () => viewing.requireScene().display;
  const find = (ids: string[]) => viewing.requireScene().elementsOf(ids);
  bridge.onWork('Tessivane.Method.UnhideElements', ({ elementIds }) => display().unhide(find(elementIds), ROW));
  bridge.onWork('Tessivane.Method.UnisolateElements', ({ elementIds }) => display().unisolate(find(elementIds)));
  bridge.onWork('Tessivane.Method.RemoveGrayout', () => display().removeGrayOut());
  bridge.onWork('Tessivane.Command.ClearElementAppearance', ({ elementIds }) =>
    display().clearOverrides(find(elementIds), ROW),
  );
  bridge.onWork('Tessivane.Command.ClearAllAppearanceOverrides', () => display().clearOverrides());
  bridge.onWork('Tessivane.Command.PreviewHiddenElements', ({ elementIds }) =>
    display().preview(find(elementIds), HIDDEN_PREVIEW, ROW),
  );
  bridge.onWork('Tessivane.Command.ClearPreviewHiddenElements', () => viewing.scene?.display.endPreview());
}
