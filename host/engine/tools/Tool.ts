import type { Point } from '../model/types';
import type { ViewPoint } from '../view/camera';
import type { ModelView } from '../view/ModelView';
import type { ToolSettings } from './ToolSettings';

/** An exact point of the world: snapped to a corner, or given by typed values. */
export interface DataPoint {
  point: Point;
  /** The element on which the point was found. A typed point has none. */
  element?: number;
}

/** A finger or the mouse at a point of a view. */
export interface ToolPointer extends ViewPoint {
  view: ModelView;
  isTouch: boolean;
  /** Whether Control or Command is held. */
  isToggling: boolean;
  /** Set by the virtual mouse. A tool that needs a point takes this one instead of picking. */
  dataPoint?: DataPoint;
}

/** Follows one drag to its end. */
export interface Drag {
  move(to: ViewPoint): void;
  /** A drag is cancelled when a second finger arrives, the system takes the pointer or the tool ends. */
  end?(isCancelled: boolean): void;
}

/** A tool that stays active until another one starts. */
export interface InteractiveTool {
  /** Tells the user what to do. */
  prompt: string;
  /** Settings that the scripts show in their generic settings strip. */
  settings?: ToolSettings;
  /** The name of the scripts' view group that shows the tool's settings instead of that strip. */
  settingsViewGroup?: string;
  /** The tool is of no use without its settings, so they open even where they would wait behind a tab. */
  opensSettings?: boolean;
  /** The point from which the tool measures the next one, or null if that is a first point. */
  readonly measuresFrom?: Point | null;
  /** Whether the tool only moves the camera. */
  isViewTool?: boolean;
  onStart?(): void;
  onEnd?(): void;
  onTap?(pointer: ToolPointer): void;
  /** The mouse moves with no button held. */
  onHover?(pointer: ToolPointer): void;
  /** The virtual mouse has gone, and with it the point that it showed. */
  onLeave?(): void;
  /** Gets the point at which the press began. If the tool returns nothing, the drag orbits the camera. */
  onDrag?(pointer: ToolPointer): Drag | undefined;
}

/** A tool that does its work at once and leaves the active tool alone. */
interface OneShotTool {
  run(): void;
}

export type Tool = InteractiveTool | OneShotTool;
