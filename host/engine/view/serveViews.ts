/*
 * Connects bridge messages to the active view: opening views, turning the camera, the compass and
 * the display style. Handlers look the view up when a request arrives, so they act on whichever is
 * active then. In the other direction, the viewports' events drive the messages that report the
 * view's name and the compass angle.
 */
import { sprintf } from 'sprintf-js';
import type { SelectedContentInfo } from '../../../src/pyxclientfx/statusbar/composition/messages';
import type { Bridge } from '../../bridge/Bridge';
import { asSentence } from '../../language/sentences';
import { orientationOf, RADIANS_PER_DEGREE, turnTo } from './camera';
import { withSetting } from './displayStyle';
import { viewTexts } from './strings';
import type { Viewports } from './Viewports';
import { togglePerspective, viewCommands } from './viewCommands';

/** Serves the requests that change the active view as a whole. */
export function serveViews(bridge: Bridge, viewports: Viewports): void {
  bridge.onWork('Tessivane.Command.OpenView', ({ viewInfo, cameraOnly }) => {
    try {
      const view = viewports.requireView();
      if (viewInfo) viewports.applySavedView(String(viewInfo.id), view, Boolean(cameraOnly));
      else view.fit();
      // Subscribers read the active view's name at once, so this must follow the change of view.
      viewports.activeViewChanged.emit();
      bridge.send('Tessivane.Message.OnViewOpened', {});
    } catch (error) {
      // If no view could be opened at all, the user has been told already.
      if (!viewports.activeView) throw error;
      // The scripts ignore a refusal of this request.
      const body = asSentence((error as Error).message);
      bridge.send('Tessivane.Message.AlertDialog', { title: viewTexts.viewCannotBeOpened, body });
      viewports.openFailed.emit(sprintf(viewTexts.viewCannotBeOpenedBecause, body));
      // The request still fails for its caller, after the user has been told.
      throw error;
    } finally {
      viewports.reportUpdate(viewports.active);
    }
  });

  bridge.onWork('Tessivane.Command.SetCamera', (request) => {
    const view = viewports.requireView();
    // Only the presence of the key counts, so a value of false toggles too.
    if ('ToggleOnOff' in request) togglePerspective(view);
    else viewCommands.ApplyStandardViewRotation(view, { orientation: request.Orientation });
  });

  serveCompass(bridge, viewports);
  serveComposition(bridge, viewports);
}

function serveCompass(bridge: Bridge, viewports: Viewports): void {
  let lastAngle: number | null = null;
  viewports.activeViewChanged.subscribe(() => {
    // Null equals no angle, so the next camera report is sent even if the new view has the same
    // bearing.
    lastAngle = null;
  });
  viewports.activeCameraChanged.subscribe(({ bearing }) => {
    // The angle by which an upright arrow is turned clockwise to point north.
    const angle = (Math.round(-bearing / RADIANS_PER_DEGREE) + 720) % 360;
    // A bearing of 90 degrees gives -90 + 720 = 630, and so 270. Adding 720 keeps the remainder
    // from turning negative. Camera moves that leave the rounded angle as it was send nothing.
    if (angle !== lastAngle) bridge.send('Yarrow.Message.CompassAngle', { angle });
    lastAngle = angle;
  });
  bridge.onWork('Yarrow.Message.CompassItemTap', () => {
    const view = viewports.requireView();
    // Only the heading is replaced; the rest of the orientation stays as the user left it.
    view.update({ camera: turnTo(view.camera, { ...orientationOf(view.camera), heading: view.north }) });
  });
}

/** The name and the display style of the active view. */
function serveComposition(bridge: Bridge, viewports: Viewports): void {
  const contentInfo = (): SelectedContentInfo => ({ isPyxView: true, name: viewports.activeView?.state.name ?? '' });
  viewports.activeViewChanged.subscribe(() =>
    bridge.send('PyxClientFx.Message.OnSelectedViewPortChanged', contentInfo()),
  );
  bridge.onWork('PyxClientFx.Message.RequestSelectedContentInfo', contentInfo);

  bridge.onWork('PyxClientFx.Message.RequestDisplayStyleInfo', () => {
    const { state, camera } = viewports.requireView();
    // Sky and ground are reported under the environment, and every other setting, the render mode
    // included, among the flags.
    const { sky, ground, ...flags } = state.style;
    const env = { display: true, sky: { display: sky }, ground: { display: ground } };
    return { isSpatialView: true, isCameraView: camera.isPerspective, flags, env };
  });

  bridge.onWork('PyxClientFx.Message.ApplyViewSetting', ({ propertyName, propertyValue }) => {
    const view = viewports.requireView();
    // A setting that is refused throws before the update, so the view keeps its style.
    view.update({ style: withSetting(view.state.style, propertyName, propertyValue) });
  });
}
