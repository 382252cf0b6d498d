/*
 * Wires up the view layer at start-up. installViews fills the slots in viewFactory and
 * themedViewClasses, then hands the view classes, shared view state and entry points to publish
 * for three targets: shared, ui and the host's global object. createUiContext comes last: it
 * builds the UI context, chooses desktop or mobile sizes from its device idiom, and publishes the
 * context on the global object.
 */
import { UiContext } from '../core/contexts/UiContext';
import { DeviceIdiom } from '../core/enums';
import { host } from '../core/hostFunctions';
import { publish, ui } from '../core/publishing/namespaces';
import { shared } from '../core/shared';
import { viewFactory } from '../core/viewTypes';
import { LayoutScheme } from '../theming/LayoutScheme';
import { PlatformTextSizes, PlatformTextStyles } from '../theming/platformStyles';
import { themedViewClasses } from '../theming/themes/themedViewClasses';
import { ContainerView, createContextContainerView } from './ContainerView';
import { Control } from './Control';
import { DraggableControl } from './dragging/DraggableControl';
import { DraggablePositionControl } from './dragging/DraggablePositionControl';
import { MouseEvent } from './events/MouseEvent';
import { pointerEntryPoints } from './events/pointerEntryPoints';
import { TouchEvent } from './events/TouchEvent';
import { UiEvent } from './events/UiEvent';
import { UiPoint } from './events/UiPoint';
import { UiPointerEvent } from './events/UiPointerEvent';
import { HeaderedView } from './HeaderedView';
import { ColumnLayoutView } from './layouts/ColumnLayoutView';
import { HorizontalFlowGridLayoutView } from './layouts/HorizontalFlowGridLayoutView';
import { RowLayoutView } from './layouts/RowLayoutView';
import { VerticalFlowGridLayoutView } from './layouts/VerticalFlowGridLayoutView';
import { optionalEntryPoints } from './optionalEntryPoints';
import { declareHorizontalScrollViewFunctions, HorizontalScrollView } from './scrolling/HorizontalScrollView';
import { declareVerticalScrollViewFunctions, VerticalScrollView } from './scrolling/VerticalScrollView';
import { View } from './View';
import { ViewGroup } from './ViewGroup';
import { VirtualView } from './VirtualView';
import { ViewLayoutFeature } from './view/flags';
import { declareViewFunctions } from './viewMethods';
import { createViewState } from './viewState';
import { WebViewContainer } from './WebViewContainer';

/** Installs the views and creates the UI context. Views can be created from then on. */
export function installViews(): void {
  declareHorizontalScrollViewFunctions();
  declareVerticalScrollViewFunctions();
  declareViewFunctions();
  // These two slots belong to objects in the core and theming modules, so code that goes through
  // them gets the view implementations only once this function has run.
  viewFactory.createContextContainerView = createContextContainerView;
  themedViewClasses.View = View;
  publish(shared, createViewState(), { createContextContainerView });
  // The shorthand keys are the import names, so renaming an import here also renames the key that
  // is handed to publish.
  publish(ui, {
    ColumnLayoutView,
    ContainerView,
    Control,
    createContextContainerView,
    DraggableControl,
    DraggablePositionControl,
    HeaderedView,
    HorizontalFlowGridLayoutView,
    HorizontalScrollView,
    MouseEvent,
    RowLayoutView,
    TouchEvent,
    UiEvent,
    UiPoint,
    UiPointerEvent,
    VerticalFlowGridLayoutView,
    VerticalScrollView,
    View,
    ViewGroup,
    ViewLayoutFeature,
    VirtualView,
    WebViewContainer,
  });
  publish(host.__global__, pointerEntryPoints, optionalEntryPoints);
  createUiContext();
}

/**
 * The context has to exist first, because it is what reports the device idiom that decides the
 * variant.
 */
function createUiContext(): void {
  const context = new UiContext();
  // Sizes and text styles have a desktop and a mobile variant. The choice is made once, at start-up.
  const variant = context.GetDeviceIdiom() === DeviceIdiom.Desktop ? 'Desktop' : 'Mobile';
  // All three must switch together, or sizes and text styles would come from different variants.
  // Each needs both a Desktop and a Mobile member, and any idiom other than Desktop gets Mobile.
  LayoutScheme.Current = LayoutScheme[variant];
  PlatformTextSizes.Current = PlatformTextSizes[variant];
  PlatformTextStyles.Current = PlatformTextStyles[variant];
  // Published after the Current values are set, so code that finds the context here also finds the
  // chosen variant.
  publish(host.__global__, { __s_activePyxClientFxJsUiContext: context });
}
