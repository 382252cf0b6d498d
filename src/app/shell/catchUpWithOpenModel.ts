import type { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { TessivaneUi } from './TessivaneUi';

/** An opened model is announced just after its view has opened. */
const ANNOUNCEMENT_MS = 100;

/**
 * A widget that is built when the user returns to the model has missed the message that announced the model. This calls
 * `load` once the view is open again, unless that message arrives first.
 */
export function catchUpWithOpenModel(owner: Lifetime, load: () => void): void {
  const waiting = owner.CreateChild();
  const checkSoon = () =>
    waiting.Delay(ANNOUNCEMENT_MS, () => {
      if (!TessivaneUi.GetPyxViewport()?.IsOpen()) return;
      waiting.End();
      load();
    });
  waiting.OnMessage('Tessivane.FrontStage.Message.ModelOpened', () => waiting.End());
  waiting.OnMessage('PyxClientFx.Message.ViewOpened', () => void checkSoon());
  checkSoon();
}
