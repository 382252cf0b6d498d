import type { LineWeightChoicesAlignment } from '../core/enums';
import type { PropertyDescription } from './PropertyDescription';

/** One value of a property. The record belongs to the host's data; editors keep a reference and may write to it. */
export interface PropertyRecord {
  Value?: unknown;
  /** The text to show, even if it is empty. Without it, the type converter formats `Value`. */
  DisplayValue?: string;
  /** The tooltip. */
  Description?: string;
  Unit?: string;
  IsReadonly?: boolean;
  Property?: PropertyDescription;

  // For the slider editors
  minValue?: number;
  maxValue?: number;
  /** Whether the popup has `numButtons` buttons that jump to evenly spaced values. */
  intervals?: boolean;
  numButtons?: number;
  vertical?: boolean;

  // For the line weight editor
  WeightCount?: number;
  Alignment?: LineWeightChoicesAlignment;

  // For the colour editor, which keeps these channels in step with `Value`
  Red?: number;
  Green?: number;
  Blue?: number;
  Alpha?: number;
}
